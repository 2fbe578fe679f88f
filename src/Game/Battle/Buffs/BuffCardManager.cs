namespace Game;

/// <summary>
/// The curse cards in the player's hand. While he holds one, new monsters are stronger; to get rid of it he has to play it, which has its
/// own price.
/// </summary>
public sealed class BuffCardManager : Manager<BuffCardManager>
{
    // In the order in which they came.
    private readonly OrderedDictionary<int, BuffBase> m_cardList = [];
    private BuffController m_buffController = null!;
    private int _cardID;

    public override void Init()
    {
        base.Init();
        m_buffController = new BuffController(BuffTargetType.Other, listenToEvents: false);
        _cardID = 1;
        EventManager.addEvent<int>(EventName.Game_Debuff_Card_Granted, Grant, m_eventList);
        EventManager.addEvent<int>(EventName.Ui_CardScrollView_UseCard, Use, m_eventList);
    }

    public override void Destroy()
    {
        base.Destroy();
        m_cardList.Clear();
        m_buffController?.Clear();
    }

    public BuffBase? GetCard(int cardID) => m_cardList.GetValueOrDefault(cardID);

    /// <summary>One of the cards held, each as likely as the others. The card that copies is never copied itself.</summary>
    public bool TryGetRandomCopyableDebuffCardBuffId(out int buffId)
    {
        List<BuffBase> copyable = [.. m_cardList.Values.Where(IsCopyable)];
        buffId = copyable.Count == 0 ? 0 : (int)Chance.Rules.OneOf(copyable).CsvID;
        return copyable.Count > 0;
    }

    /// <summary>Takes cards away without their price and tells how many it were.</summary>
    public int RemoveRandomCards(int count)
    {
        var removed = 0;
        while (removed < count && m_cardList.Count > 0)
        {
            (var cardID, var buff) = m_cardList.GetAt(Chance.Rules.Below(m_cardList.Count));
            TakeOut(cardID, buff);
            (var towerID, var itemID) = buff.GetTowerType() != TowerType.Empty ? ((int)buff.GetTowerType() + 1, 0) : (0, (int)buff.CsvID);
            EventManager.sendEvent(EventName.Buff_RemoveCard, towerID, itemID, cardID);
            removed++;
        }
        return removed;
    }

    private static bool IsCopyable(BuffBase buff)
    {
        if ((int)buff.CsvID == (int)ActiveItemID.CopyCurseDebuffCard)
        {
            return false;
        }
        return buff.GetTowerType() != TowerType.Empty
            ? GameData.TowerIsDebuffTower(buff.GetTowerType())
            : CsvConfigManager.GetConfig<CsvActiveItem>((int)buff.CsvID) is { IsDebuffCard: true };
    }

    private void Grant(int csvBuffId)
    {
        // The factory has told of a row that is missing.
        if (BuffManager.CsvIdToBuff(csvBuffId) is not { } buff)
        {
            return;
        }
        m_buffController.AddBuffCard(buff);
        var cardID = _cardID++;
        m_cardList.Add(cardID, buff);
        EventManager.sendEvent(EventName.Ui_CardScrollView_ShowCard, cardID);
    }

    private void Use(int cardID)
    {
        if (m_cardList.TryGetValue(cardID, out var buff))
        {
            TakeOut(cardID, buff);
        }
    }

    private void TakeOut(int cardID, BuffBase buff)
    {
        m_cardList.Remove(cardID);
        m_buffController.RemoveBuffCard(buff);
    }
}
