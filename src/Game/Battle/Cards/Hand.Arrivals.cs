/*
 * Turns events of the battle into cards that enter, change or leave the hand. ListenForCards ties
 * each event to a handler, and these lead to AddTower, AddActiveItem, a removal or a change of
 * cards already held. A number given to OnAddCard may be a tower type, an item or one of the
 * negative choices below, which ChooseCard turns into a further event. Paths that add a tower also
 * call AnnounceTowerCards, which gathers the news of one frame into a single event.
 */
namespace Game;

// What brings cards into the hand, and what takes them away again.
public sealed partial class Hand
{
    // What a boost can say in place of a card's number.
    public const int CardOrTower = -1;
    public const int AnyTower = -2;
    public const int AnyCard = -3;
    public const int SpadeOrPickaxe = -4;
    public const int TowerOffer = -5;

    /// <summary>
    /// Caps how many values BuildActiveItemParams takes from a row, however high the places in its
    /// text go.
    /// </summary>
    private const int MostValues = 4;

    /// <summary>
    /// The registrations go into the caller's list, so whoever owns that list decides how long the
    /// hand listens.
    /// </summary>
    private void ListenForCards(EventManager.EventHandlerList events)
    {
        EventManager.addEvent<int>(EventName.Buff_AddTower, id => AddTowers(id), events);
        EventManager.addEvent<TowerType>(EventName.Buff_Extra_Tower, type => AddTowers(TowerManager.GetTowerID(type, 1)), events);
        EventManager.addEvent<int>(EventName.Ui_CardScrollView_ShowCard, AddCard, events);
        EventManager.addEvent<int>(EventName.Buff_AddCard, OnAddCard, events);
        EventManager.addEvent<int, int, int>(EventName.Buff_RemoveCard, OnRemoveCard, events);
        EventManager.addEvent<int>(EventName.Buff_ReplaceTowerCards, count => ReplaceRandomTowerCards(count), events);
        EventManager.addEvent<int, int, Action<bool>?>(EventName.Buff_UpgradeTowerCards, OnUpgradeTowerCards, events);

        // The numbers of an event become the card's values in the same order, and Apply reads them
        // by place when the card is played: speed is value 0 and seconds value 1 for the potion. A
        // changed order here must be changed there too.
        EventManager.addEvent<ActiveItemID, float>(EventName.Game_Add_Active_Bomb, (id, attack) => AddActiveItem(id, [attack]), events);
        EventManager.addEvent<ActiveItemID, float, float>(EventName.Game_Add_Active_Madness_Potion,
            (id, speed, seconds) => AddActiveItem(id, [speed, seconds]), events);
        EventManager.addEvent(EventName.Game_Add_Active_Shovel, () => AddActiveItem(ActiveItemID.Shovel, []), events);
        EventManager.addEvent(EventName.Game_Add_Active_Pickaxe, () => AddActiveItem(ActiveItemID.Pickaxe, []), events);
        EventManager.addEvent(EventName.Game_Add_Active_Add_Tower, () => AddActiveItem(ActiveItemID.AddTower, []), events);
        EventManager.addEvent(EventName.Game_Add_Active_RandomCard, AddRandomActiveItem, events);
        EventManager.addEvent(EventName.Game_Add_Active_RandomTower, AddRandomTower, events);
        EventManager.addEvent<float, float>(EventName.Game_Add_Active_FireBall,
            (damage, seconds) => AddActiveItem(ActiveItemID.FireBall, [damage, seconds]), events);
        EventManager.addEvent<float, float, float, float>(EventName.Game_Add_Active_FireBall2,
            (damage, seconds, chance, count) => AddActiveItem(ActiveItemID.FireBall2, [damage, seconds, chance, count]), events);
        EventManager.addEvent<float, float>(EventName.Game_Add_Active_Thugs,
            (seconds, speed) => AddActiveItem(ActiveItemID.Thugs, [seconds, speed]), events);
        EventManager.addEvent(EventName.Game_Active_Pickaxe_Up_Shovel, PickaxeUpShovel, events);
    }

    /// <summary>The values of a card, as many as its description speaks of.</summary>
    public static float[] BuildActiveItemParams(CsvActiveItem? row)
    {
        // No row, or a text without places, gives an empty array. A text whose highest place is 1
        // gives a count of 2, and so the first two values.
        if (row == null || GetFormatParamCount(row.Explain_L) is not (> 0 and var count))
        {
            return [];
        }
        var values = row.GetValues()[..count];
        // Zeros are only reported; the card still gets them.
        if (Array.TrueForAll(values, static value => value == 0))
        {
            ZyLog.LogError(LogModule.Sys, $"[ActiveItem]: format has placeholders but params are all zero id={row.ID}, explain={row.Explain_L}");
        }
        return values;
    }

    /// <summary>One more than the highest place that a text leaves for a value.</summary>
    /// <param name="most">Places beyond these mean nothing.</param>
    public static int GetFormatParamCount(string? format, int most = MostValues) => TextPlaces.Count(format ?? "", most);

    private void AddTowers(int towerID, int cardID = 0)
    {
        AddTower(towerID, cardID);
        AnnounceTowerCards();
    }

    /// <summary>
    /// Neither item needs values, as Apply sends only the point for both.
    /// </summary>
    private void AddRandomActiveItem() => AddActiveItem(Chance.Rules.Roll() < 0.5f ? ActiveItemID.Shovel : ActiveItemID.Pickaxe, []);

    private void AddRandomTower()
    {
        // Null and an empty array both end in the warning; otherwise one random type comes at
        // level 1.
        if (GameData.Instance.GetUseTowers() is { Length: > 0 } towers)
        {
            AddTowers(TowerManager.GetTowerID(Chance.Rules.OneOf(towers), 1));
            return;
        }
        ZyLog.LogWarning(LogModule.Tower, "[TowerCard]:the player has no towers");
    }

    /// <summary>A curse card: a tower of the monsters' side, or an order to be played.</summary>
    private void AddCard(int cardID)
    {
        // An unknown card ends here, with nothing added and nothing announced.
        if (BuffCardManager.Instance.GetCard(cardID) is not { } buff)
        {
            return;
        }
        // Either way the card keeps the number cardID, by which OnRemoveCard can later name it.
        if (buff.GetTowerType() != TowerType.Empty)
        {
            AddTower(TowerManager.GetTowerID(buff.GetTowerType(), 1), cardID);
        }
        else
        {
            AddActiveItem((ActiveItemID)buff.CsvID, BuildActiveItemParams(CsvConfigManager.GetConfig<CsvActiveItem>((int)buff.CsvID)), cardID: cardID);
        }
        AnnounceTowerCards();
    }

    // Camps of the monsters are towers and items; as a card they are towers.
    private void OnAddCard(int id)
    {
        // Tower types are asked first, so an id defined in both enums becomes a tower and never
        // reaches the item branch.
        if (Enum.IsDefined((TowerType)id))
        {
            AddTower(TowerManager.GetTowerID((TowerType)id, 1));
        }
        else if (Enum.IsDefined((ActiveItemID)id))
        {
            var row = CsvConfigManager.GetConfig<CsvActiveItem>(id);
            // Without a row the item still comes, with no values and a duration of 0.
            AddActiveItem((ActiveItemID)id, BuildActiveItemParams(row), row?.Duration ?? 0);
        }
        else if (ChooseCard(id) is { } chosen)
        {
            // AnyTower, for instance, returns through Game_Add_Active_RandomTower to
            // AddRandomTower. An id that is no choice sends nothing.
            EventManager.sendEvent(chosen);
        }
        AnnounceTowerCards();
    }

    /// <summary>
    /// Rolls anew at each call. CardOrTower rolls twice in all: here between item and tower, then
    /// in the handler for which one.
    /// </summary>
    private static EventName? ChooseCard(int id) => id switch
    {
        TowerOffer => EventName.Game_Buff_Custom,
        SpadeOrPickaxe => Chance.Rules.Roll() <= 0.5f ? EventName.Game_Add_Active_Pickaxe : EventName.Game_Add_Active_Shovel,
        AnyCard => EventName.Game_Add_Active_RandomCard,
        AnyTower => EventName.Game_Add_Active_RandomTower,
        CardOrTower => Chance.Rules.Roll() <= 0.5f ? EventName.Game_Add_Active_RandomCard : EventName.Game_Add_Active_RandomTower,
        _ => null,
    };

    private void OnRemoveCard(int towerID, int itemID, int cardID)
    {
        // A tower id other than 0 wins and itemID is ignored; an undefined item removes nothing.
        if (towerID != 0)
        {
            RemoveTower(towerID, cardID);
        }
        else if (Enum.IsDefined((ActiveItemID)itemID))
        {
            RemoveActiveItem((ActiveItemID)itemID, cardID);
        }
    }

    private void OnUpgradeTowerCards(int typeCount, int levelStep, Action<bool>? told)
    {
        var hasChanged = UpgradeRandomTowerCardTypes(typeCount, levelStep);
        // The asker hears of a failure too, such as false for a typeCount of 0, and only after the
        // hand has changed.
        told?.Invoke(hasChanged);
    }

    /// <summary>Once in the next frame, however many cards come in this one.</summary>
    private void AnnounceTowerCards()
    {
        // A routine that still waits covers this call as well, so three cards in one frame start
        // only one.
        if (m_towerCardsNotice is not { IsRunning: true })
        {
            m_towerCardsNotice = m_battle.StartRoutine(Announce());
        }

        static IEnumerator<Wait> Announce()
        {
            // The wait lets the other cards of this frame arrive before listeners look at the
            // hand.
            yield return Wait.Frame;
            // Listeners are looked for after the wait, so one that joined meanwhile is told as
            // well.
            if (EventManager.hasEvent(EventName.Buff_TowerCardsChanged))
            {
                EventManager.sendEvent(EventName.Buff_TowerCardsChanged);
            }
        }
    }
}
