namespace Game;

/// <summary>
/// The cards that the player holds in a battle, in the order in which they lie before him. Screens show them and bots play them; this file
/// keeps them, the others say what brings cards, what changes them and what playing them does.
/// </summary>
public sealed partial class Hand
{
    private const int NoLimit = -1;

    private readonly GameManager m_battle;
    private readonly List<HandCard> m_cards = [];

    // Kinds keep their places in the hand also when their last card is gone.
    private readonly Dictionary<TowerType, int> m_arrivalOfType = [];
    private int m_lastArrival;
    private Routine? m_towerCardsNotice;

    public Hand(GameManager battle, EventManager.EventHandlerList events)
    {
        m_battle = battle;
        ListenForCards(events);
    }

    /// <summary>Cards have come or gone, or lie elsewhere.</summary>
    public event Action? Changed;

    /// <summary>A card has come into this stack.</summary>
    public event Action<HandCard>? Grown;

    /// <summary>All pickaxes have become spades.</summary>
    public event Action? ToolsImproved;

    public IReadOnlyList<HandCard> Cards => m_cards;

    // In the order in which the stacks came.
    private IEnumerable<TowerCard> Towers => m_cards.OfType<TowerCard>().OrderBy(static card => card.Arrival);

    /// <summary>How many cards of an item wait here.</summary>
    public int CountOf(ActiveItemID item)
    {
        var count = 0;
        foreach (var card in m_cards)
        {
            count += card is ItemCard { HasDuration: false } held && held.Item == item ? held.Count : 0;
        }
        return count;
    }

    /// <returns>False when there is no such tower.</returns>
    public bool AddTower(int towerID, int cardID = 0)
    {
        if (TowerManager.Instance.GetTowerConfigByID(towerID) is not { } row)
        {
            ZyLog.LogError(LogModule.Tower, $"[TowerCard]:add tower config not found towerID={towerID}");
            return false;
        }
        if (FindTower(towerID) is { } stack)
        {
            stack.Add(cardID);
        }
        else
        {
            stack = new TowerCard(towerID, row, GroupOf((TowerType)row.TowerType), cardID);
            Register(stack);
            m_arrivalOfType.TryAdd(stack.Type, stack.Arrival);
        }
        Sort();
        Grown?.Invoke(stack);
        return true;
    }

    /// <param name="duration">Seconds after which the card is gone; 0 for one that waits.</param>
    /// <param name="isPaid">What the player has paid for comes beyond all limits.</param>
    /// <returns>False when the hand takes no more of them.</returns>
    public bool AddActiveItem(ActiveItemID item, float[] values, int duration = 0, int cardID = 0, bool isPaid = false)
    {
        var row = CsvConfigManager.GetConfig<CsvActiveItem>((int)item);
        var stack = duration > 0 ? null : FindItem(item);
        if (duration <= 0 && !isPaid && row is { MaxCount: not NoLimit } && (stack?.Count ?? 0) >= row.MaxCount)
        {
            return false;
        }
        if (stack == null)
        {
            stack = new ItemCard(item, values, duration, row is { IsDebuffCard: true } ? HandCardGroup.DebuffCard : HandCardGroup.ActiveItem, cardID);
            Register(stack);
            if (stack.HasDuration)
            {
                m_battle.StartRoutine(Expire(stack));
            }
        }
        else if (IsSame(stack.Values, values))
        {
            stack.Add(cardID);
        }
        else
        {
            return false;
        }
        Sort();
        Grown?.Invoke(stack);
        EventManager.sendEvent(EventName.Game_Add_Active_Item_Complete, item);
        return true;
    }

    /// <param name="cardID">A curse card is looked for in all stacks; 0 stands for the oldest card of the named one.</param>
    public void RemoveTower(int towerID, int cardID)
    {
        var stack = FindTower(towerID);
        if (stack?.Take(cardID) != true)
        {
            stack = cardID == 0 ? null : Towers.FirstOrDefault(other => other.Take(cardID));
            if (stack == null)
            {
                ZyLog.LogWarning(LogModule.Tower, $"[TowerCard]:remove cardID failed towerID={towerID}, cardID={cardID}");
                return;
            }
        }
        DropIfEmpty(stack);
    }

    public void RemoveActiveItem(ActiveItemID item, int cardID)
    {
        if (FindItem(item) is not { } stack)
        {
            return;
        }
        if (!stack.Take(cardID))
        {
            ZyLog.LogWarning(LogModule.Tower, $"[ActiveItem]:remove cardID failed activeItemID={item}, cardID={cardID}");
            stack.TakeNewest();
        }
        DropIfEmpty(stack);
    }

    /// <summary>At the end of the battle.</summary>
    public void Clear()
    {
        m_towerCardsNotice?.Stop();
        m_cards.Clear();
        Changed?.Invoke();
    }

    private static HandCardGroup GroupOf(TowerType type) => GameData.TowerIsDebuffTower(type) ? HandCardGroup.DebuffTower
        : GameData.Instance.GetUseTowers().Contains(type) ? HandCardGroup.EquippedTower
        : HandCardGroup.SpecialTower;

    private static bool IsSame(float[] held, float[] values)
    {
        if (held.Length != values.Length)
        {
            ZyLog.LogError(LogModule.Tower, "[ActiveItem]:参数长度不一致");
            return false;
        }
        for (var i = 0; i < held.Length; i++)
        {
            if (held[i] != values[i])
            {
                ZyLog.LogError(LogModule.Tower, $"[ActiveItem]:参数不一致:{values[i]}--{held[i]}");
                return false;
            }
        }
        return true;
    }

    private TowerCard? FindTower(int towerID) => m_cards.Find(card => card is TowerCard tower && tower.TowerID == towerID) as TowerCard;

    private ItemCard? FindItem(ActiveItemID item) => m_cards.Find(card => card is ItemCard { HasDuration: false } held && held.Item == item) as ItemCard;

    private void Register(HandCard card)
    {
        card.Arrival = ++m_lastArrival;
        m_cards.Add(card);
    }

    private void DropIfEmpty(HandCard card)
    {
        if (card.Count == 0)
        {
            m_cards.Remove(card);
        }
        Changed?.Invoke();
    }

    private void Sort()
    {
        m_cards.Sort((one, other) => Place(one).CompareTo(Place(other)));
        Changed?.Invoke();
    }

    // Kinds that the player has brought lie in the order of their first cards, each from its lowest level on; all others as they came.
    private (HandCardGroup Group, int Kind, int Level, int Arrival) Place(HandCard card) =>
        card is TowerCard { Group: HandCardGroup.EquippedTower } tower
            ? (card.Group, m_arrivalOfType[tower.Type], tower.Level, card.Arrival)
            : (card.Group, card.Arrival, 0, card.Arrival);

    private IEnumerator<Wait> Expire(ItemCard card)
    {
        while (!card.IsExpired)
        {
            yield return Wait.Frame;
            card.Age(m_battle.Clock.Step);
        }
        if (m_cards.Contains(card))
        {
            // The player may hold this very card.
            EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
            m_cards.Remove(card);
            Changed?.Invoke();
        }
    }
}
