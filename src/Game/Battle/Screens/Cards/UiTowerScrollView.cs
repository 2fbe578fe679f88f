using System.Numerics;

namespace Game;

/// <summary>
/// The hand at the lower edge of the battle. While a card is held, time runs slowly, the field shows its cells, and in place of the hand
/// lies the edge where a card can be put back.
/// </summary>
public sealed class UiTowerScrollView : Component
{
    private const float InvitationSeconds = 3;

    [Authored] private SceneObject m_itemGrid;
    [Authored] private SceneObject m_activeItem;
    [Authored] private Box m_cancelPanel;
    [Authored] private ScrollView m_scrollRect;

    // How high the panel is. A finger has to get lower than its card to reach the lowest cells; for the mouse the whole hand takes cards back.
    [Authored] private float m_cancelHeight;
    [Authored] private float m_cancelHeightOfMouse;

    private readonly List<UiHandCard> m_cards = [];
    private Hand? m_hand;
    private UiHandCard? m_held;
    private bool m_hasLifted;

    /// <summary>Let go now, the held card would stay in the hand.</summary>
    private bool m_isKept;

    /// <summary>Other cards lie in the hand, or the same in another order.</summary>
    public event Action? Changed;

    public ScrollView ScrollRect => m_scrollRect;

    /// <summary>The only cells that take new towers while a lesson asks for one there.</summary>
    public Rect? AskedCells { get; set; }

    private SceneObject Content => m_scrollRect.Content!.Object;

    /// <summary>Shows the cards of a battle, until the next one.</summary>
    public void Show(Hand hand)
    {
        if (m_hand != null)
        {
            m_hand.Changed -= Refresh;
            m_hand.Grown -= OnGrown;
        }
        m_hand = hand;
        hand.Changed += Refresh;
        hand.Grown += OnGrown;
        Refresh();
    }

    /// <summary>The first tower of some kind in the hand; null without one.</summary>
    public UiItemTowerGrid? FindFirst(Func<TowerCard, bool> isWanted) =>
        m_hand?.Cards.OfType<TowerCard>().FirstOrDefault(isWanted) is { } card ? Find(card) as UiItemTowerGrid : null;

    /// <summary>The first tower card, for guides that point at it.</summary>
    public bool TryGetFirstTowerCardTarget(out Box? target)
    {
        var card = FindFirst(static _ => true);
        target = card?.Box;
        if (card == null)
        {
            ZyLog.LogWarning(LogModule.Tower, "[BattleTowerGuide] TryGetFirstTowerCardTarget failed: no active UiItemTowerGrid. "
                + $"contentChildCount={m_cards.Count}.");
            return false;
        }
        ZyLog.Log(LogModule.Tower, $"[BattleTowerGuide] First tower card target selected: index={card.Object.SiblingIndex}, "
            + $"child={card.Object.Name}, towerType={((TowerCard)card.Card).Type}, target={card.Object.Name}, targetPath={card.Object.Path}.");
        return true;
    }

    /// <summary>A card that would make a tower on the field stronger, and that tower.</summary>
    public bool TryGetFirstUpgradeableTowerCard(out UiItemTowerGrid? card, out int upgradeTowerIndex)
    {
        var index = 0;
        card = FindFirst(tower => TowerManager.Instance.TryGetFirstUpgradeableTowerIndex(tower.Type, tower.Size, out index));
        upgradeTowerIndex = index;
        return card != null;
    }

    /// <returns>False while another card is held.</returns>
    public bool TryLift(UiHandCard card, bool byMouse)
    {
        if (m_held != null)
        {
            return false;
        }
        m_held = card;
        m_hasLifted = m_isKept = true;
        World.Tweens.Kill(card.Object);
        card.Object.SetParent(Object, keepWorldPlace: true);
        if (card.Card is TowerCard tower)
        {
            TellGuide(EventName.Guide_TowerCard_Drag_Start, tower);
            EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, (int)tower.Type);
        }
        GlobalData.Instance.SetSlowSpeed(this);
        m_cancelPanel.Object.SetActive(true);
        m_cancelPanel.Size = m_cancelPanel.Size with { Y = byMouse ? m_cancelHeightOfMouse : m_cancelHeight };
        m_scrollRect.Object.SetActive(false);
        return true;
    }

    /// <summary>The held card shows what it would do on the field; where it would be put back, it is a card again.</summary>
    /// <param name="finger">An interface position, as the other one.</param>
    /// <param name="point">Where the card is held.</param>
    public void MoveHeld(Vector2 finger, Vector2 point)
    {
        if (m_held is not { } card)
        {
            return;
        }
        var isKept = m_cancelPanel.Object.ToLocal(finger).Y < m_cancelPanel.Rect.Max.Y;
        if (isKept && !m_isKept)
        {
            card.PutBack();
            card.Object.MoveToFront();
        }
        else if (!isKept && m_isKept)
        {
            card.Lift();
            m_cancelPanel.Object.MoveToFront();
        }
        m_isKept = isKept;
        if (isKept)
        {
            card.Object.WorldPosition = point;
        }
        else
        {
            card.MoveTo(point);
        }
    }

    public void Drop(UiHandCard card)
    {
        PutBackHeld();
        Refresh();
        // Items come back without a sound.
        if (!m_isKept && card.TryPlay(m_hand!) || card.Card is not TowerCard tower)
        {
            return;
        }
        if (!m_isKept)
        {
            AudioManager.Instance?.PlaySound("tower_put_error");
        }
        TellGuide(EventName.Guide_TowerCard_Drag_End, tower);
    }

    /// <summary>Somebody else needs the player's attention.</summary>
    public void PutBack()
    {
        var card = PutBackHeld();
        Refresh();
        if (card?.Card is TowerCard tower)
        {
            TellGuide(EventName.Guide_TowerCard_Drag_Interrupted, tower);
        }
    }

    protected override void Enabled() => StartRoutine(Invite());

    /// <summary>Until the player has lifted a card, one hops now and then.</summary>
    private IEnumerator<Wait> Invite()
    {
        while (!m_hasLifted)
        {
            yield return Wait.RealSeconds(InvitationSeconds);
            if (m_cards.Count > 0 && !m_hasLifted)
            {
                m_cards[0].Hop();
            }
        }
    }

    private UiHandCard? PutBackHeld()
    {
        if (m_held is not { } card)
        {
            return null;
        }
        m_held = null;
        EventManager.sendEvent(EventName.Map_Set_Mask_Visible, false);
        EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, 0);
        GlobalData.Instance.Resume(this);
        m_cancelPanel.Object.SetActive(false);
        m_scrollRect.Object.SetActive(true);
        card.Object.SetParent(Content);
        card.PutBack();
        return card;
    }

    private void Refresh()
    {
        var cards = m_hand!.Cards;
        Object.SetActive(cards.Count > 0);
        for (var i = m_cards.Count - 1; i >= 0; i--)
        {
            if (!cards.Contains(m_cards[i].Card))
            {
                Remove(m_cards[i]);
            }
        }
        var place = 0;
        foreach (var card in cards)
        {
            var shown = Find(card) ?? Make(card);
            if (shown != m_held)
            {
                shown.ShowCount();
                shown.Object.SiblingIndex = place++;
            }
        }
        Changed?.Invoke();
    }

    private UiHandCard? Find(HandCard card) => m_cards.Find(shown => shown.Card == card);

    private UiHandCard Make(HandCard card)
    {
        var made = SceneCopy.Make(card is TowerCard ? m_itemGrid : m_activeItem, Content, active: true).Get<UiHandCard>()!;
        (made as UiItemTowerGrid)?.Init((TowerCard)card);
        (made as UiActiveItemGird)?.Init((ItemCard)card);
        m_cards.Add(made);
        return made;
    }

    private void Remove(UiHandCard card)
    {
        m_cards.Remove(card);
        if (m_held == card)
        {
            PutBackHeld();
        }
        card.Object.Destroy();
    }

    private void OnGrown(HandCard card)
    {
        Find(card)?.PlayWhiteFlash();
        if (card is TowerCard && EventManager.hasEvent(EventName.Guide_TowerCard_Upgradeable)
            && TryGetFirstUpgradeableTowerCard(out var found, out var towerIndex))
        {
            var tower = (TowerCard)found!.Card;
            EventManager.sendEvent(EventName.Guide_TowerCard_Upgradeable, tower.TowerID, (int)tower.Type, towerIndex, found.Box!);
        }
    }

    private static void TellGuide(EventName name, TowerCard card)
    {
        if (EventManager.hasEvent(name))
        {
            TowerManager.Instance.TryGetFirstUpgradeableTowerIndex(card.Type, card.Size, out var towerIndex);
            EventManager.sendEvent(name, card.TowerID, (int)card.Type, towerIndex);
        }
    }
}
