namespace Game;

/// <summary>
/// The hand at the lower edge of the battle. While a card is held, time runs slowly, the field shows its cells, and in place of the hand
/// lies the edge where a card can be put back.
/// </summary>
public sealed class UiTowerScrollView : Component
{
    [Authored] private SceneObject m_itemGrid;
    [Authored] private SceneObject m_activeItem;
    [Authored] private SceneObject m_cancelPanel;
    [Authored] private ScrollView m_scrollRect;

    private readonly List<UiHandCard> m_cards = [];
    private Hand? m_hand;
    private UiHandCard? m_held;

    public ScrollView ScrollRect => m_scrollRect;

    private SceneObject Content => m_scrollRect.Content!.Object;

    /// <summary>Shows the cards of a battle, until the next one.</summary>
    public void Show(Hand hand)
    {
        if (m_hand != null)
        {
            m_hand.Changed -= Refresh;
            m_hand.Grown -= Flash;
        }
        m_hand = hand;
        hand.Changed += Refresh;
        hand.Grown += Flash;
        Refresh();
    }

    /// <returns>False while another card is held.</returns>
    public bool TryLift(UiHandCard card)
    {
        if (m_held != null)
        {
            return false;
        }
        m_held = card;
        card.Object.SetParent(Object, keepWorldPlace: true);
        if (card.Card is TowerCard tower)
        {
            TellGuide(EventName.Guide_TowerCard_Drag_Start, tower);
            EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, (int)tower.Type);
        }
        card.Lift();
        GlobalData.Instance.SetSlowSpeed();
        m_cancelPanel.SetActive(true);
        m_cancelPanel.MoveToFront();
        m_scrollRect.Object.SetActive(false);
        return true;
    }

    public void Drop(UiHandCard card)
    {
        PutBackHeld();
        if (card.TryPlay(m_hand!))
        {
            return;
        }
        if (card.Card is TowerCard tower)
        {
            AudioManager.Instance?.PlaySound("tower_put_error");
            TellGuide(EventName.Guide_TowerCard_Drag_End, tower);
        }
    }

    /// <summary>Somebody else needs the player's attention.</summary>
    public void PutBack()
    {
        if (PutBackHeld()?.Card is TowerCard tower)
        {
            TellGuide(EventName.Guide_TowerCard_Drag_Interrupted, tower);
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
        // Whatever else has changed the speed meanwhile stays.
        GlobalData.Instance.Resume((int)GlobalData.SpeedState.Slow);
        m_cancelPanel.SetActive(false);
        m_scrollRect.Object.SetActive(true);
        card.Object.SetParent(Content);
        card.PutBack();
        Refresh();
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

    private void Flash(HandCard card) => Find(card)?.PlayWhiteFlash();

    private static void TellGuide(EventName name, TowerCard card)
    {
        if (EventManager.hasEvent(name))
        {
            TowerManager.Instance.TryGetFirstUpgradeableTowerIndex(card.Type, card.Size, out var towerIndex);
            EventManager.sendEvent(name, card.TowerID, (int)card.Type, towerIndex);
        }
    }
}
