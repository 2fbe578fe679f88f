using System.Numerics;

namespace Game;

// How towers go: the shovel takes one back into the hand, the pickaxe clears it away, and the map replaces its obstacles.
public sealed partial class TowerManager
{
    private const int RemovedSource = 1;
    private const int ClearedSource = 2;

    // What towers that are gone have done, by their kinds.
    private readonly Dictionary<TowerType, BattleScoreboard> m_dicRemovedTower = [];

    /// <summary>Camps and chests never come back as a card.</summary>
    public bool IsOnlyClearTower(Vector2 point) =>
        GetTowerByIndex(TileMapHelper.Instance.GetTileGridStruct(point).TowerIndex) is { } tower && GameData.TowerOnlyAllowClear(tower.m_towerType);

    public bool CanActiveItemDestroyTower(int towerIndex) => GetTowerByIndex(towerIndex) is { IsDestroying: false };

    private void ListenForRemovals()
    {
        const string NothingToClear = "tower clear get value is error";
        EventManager.addEvent<Vector2>(EventName.Tower_Remove,
            point => RemoveTower(point, comesBack: true, TowerDestroyReason.Remove, NothingToClear), m_eventList);
        EventManager.addEvent<Vector2>(EventName.Tower_Clear,
            point => RemoveTower(point, comesBack: false, TowerDestroyReason.Clear, NothingToClear), m_eventList);
        EventManager.addEvent<Vector2>(EventName.Tower_Clear_ByActiveItem, point => RemoveTower(point, comesBack: false,
            TowerDestroyReason.ActiveItemClear, "tower clear by active item get value is error"), m_eventList);
        EventManager.addEvent<Vector2>(EventName.Tower_Remove_ByActiveItem, point => RemoveTower(point, comesBack: !IsOnlyClearTower(point),
            IsOnlyClearTower(point) ? TowerDestroyReason.ActiveItemClear : TowerDestroyReason.ActiveItemRemove,
            "tower remove by active item get value is error"), m_eventList);
    }

    /// <param name="point">Lies on any of its cells.</param>
    /// <param name="comesBack">As a card in the hand.</param>
    /// <param name="problem">What to log where no tower stands.</param>
    private void RemoveTower(Vector2 point, bool comesBack, TowerDestroyReason reason, string problem)
    {
        var cell = TileMapHelper.Instance.GetTileGridStruct(point);
        if (GetTowerByIndex(cell.TowerIndex) is not { } tower)
        {
            ZyLog.LogError(LogModule.Tower, $"{problem}({point.X:F2}, {point.Y:F2}, 0.00)");
            return;
        }
        if (tower.IsDestroying)
        {
            return;
        }
        var id = tower.GetTowerID();
        var source = comesBack ? RemovedSource : ClearedSource;
        EventManager.sendEvent(EventName.Tower_Destroy_Before, id, point, tower.m_towerIndex, source);
        // While it vanishes it neither gives nor gets anything.
        tower.GetBuffController().TakeBackGifts();
        tower.m_unit.RemoveEventList();
        Track(comesBack ? "tower_remove" : "tower_clear", tower.m_towerType, cell);
        Remember(m_dicRemovedTower, tower.m_towerType, tower.m_unit.TotalDamageDealt, tower.m_unit.KillNumber);
        if (reason is TowerDestroyReason.ActiveItemClear or TowerDestroyReason.ActiveItemRemove)
        {
            tower.PlayActiveDestroyAnimation(reason, Finish);
            AudioManager.Instance?.PlaySound("tower_remove");
        }
        else
        {
            Finish();
        }

        void Finish()
        {
            EventManager.sendEvent(comesBack ? EventName.Tower_Remove_Comlete : EventName.Tower_Clear_Comlete, id, point, tower.m_towerIndex);
            if (comesBack && !tower.m_towerType.IsObstacle())
            {
                EventManager.sendEvent(EventName.Buff_AddTower, id);
            }
            m_dicTower.Remove(tower.m_towerIndex);
            tower.NotifyTowerDestroyed(reason);
            tower.Object.Destroy();
            EventManager.sendEvent(EventName.Tower_Destroy_After, id, point, tower.m_towerIndex, source);
        }
    }

    /// <summary>
    /// What each kind has done in this battle: first those that stand, then those of which none is left. Only what the player has built
    /// counts, be it a stove.
    /// </summary>
    public Dictionary<int, BattleScoreboard> GetBattleData()
    {
        Dictionary<TowerType, BattleScoreboard> totals = [];
        foreach (var tower in m_dicTower.Values)
        {
            // What those on their way out have done is written down already.
            if (!tower.IsDestroying)
            {
                Remember(totals, tower.m_towerType, tower.m_unit.TotalDamageDealt, tower.m_unit.KillNumber);
            }
        }
        foreach (var (type, removed) in m_dicRemovedTower)
        {
            Remember(totals, type, removed.TotalDamageDealt, removed.TotleKillNumber);
        }
        return totals.Where(static entry => entry.Key.IsBuiltByPlayer()).ToDictionary(static entry => (int)entry.Key, static entry => entry.Value);
    }

    private static void Remember(Dictionary<TowerType, BattleScoreboard> totals, TowerType type, BigNumber damage, int kills)
    {
        var before = totals.GetValueOrDefault(type);
        totals[type] = new BattleScoreboard(before.TotalDamageDealt + damage, before.TotleKillNumber + kills);
    }
}
