/*
 * Keeps the attack gifts of one tower in step with how many towers of its type are linked to it.
 * Builds, removals and upgrades of that type, and picks of a boost with an extra percent, lead to
 * Refresh, which counts the links, takes back the old gifts and gives new ones. An odd count
 * serves the towers, an even one the hero. A new tower of another type leaves the count alone, so
 * OnBuilt only hands it the amount kept from the last odd refresh.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// While an odd number of its kind hangs together, all towers hit harder, and the hero when the number is even: both in percent, to
/// which other buffs of its tower add.
/// </summary>
public sealed class OddNumberAllTower_evenNumberRole_AtkModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : TowerGivingBuff<AttackBoostBuff>(explain, targetType, floats), ITowerDestroyAfterComplete, ITowerUpgradeComplete, IGameSelectBuffComplete
{
    private readonly float _baseTowerAtkModifier = floats[0];
    private readonly float _baseRoleAtkModifier = floats[1];
    private int _adjacentCount;
    /// <summary>
    /// Set in an odd refresh and read only while the count is odd, so late towers get the same
    /// percent as the others.
    /// </summary>
    private float _lastTotalTowerAtkModifier;

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.SpecialMechanic;

    protected override ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.GeminiSpecialMechanic;

    private bool IsOdd => _adjacentCount % 2 != 0;

    public void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        if (IsOfItsKind(TowerManager.TypeOf(towerID)))
        {
            Refresh($"拆除同类塔后刷新 源塔Index={TowerIndex} 被拆塔Index={towerIndex}");
        }
    }

    public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel)
    {
        if (IsOfItsKind(TowerManager.Instance.GetTowerTypeByIndex(towerIndex)))
        {
            Refresh($"同类塔升级触发刷新 源塔Index={TowerIndex} 升级塔Index={towerIndex} {previousLevel}->{newLevel}");
        }
    }

    public void OnGameSelectBuffComplete(BuffBase buff)
    {
        // Only these boosts can change the extra that Refresh adds, so other picks need no new
        // count. An index of -1 means that its tower does not stand yet.
        if (TowerIndex > 0 && buff is IExtraAttributePercent)
        {
            Refresh($"选择额外加成buff触发刷新 源塔Index={TowerIndex} buffCsvID={(int)buff.CsvID}");
        }
    }

    // A new tower is told of its own build, which counts it for the first time.
    protected override void OnPlaced()
    {
    }

    protected override void OnBuilt(TowerBase tower)
    {
        if (IsOfItsKind(tower.m_towerType))
        {
            Refresh($"放置同类塔触发刷新 源塔Index={TowerIndex} 新建塔Index={tower.m_towerIndex}");
        }
        else if (IsOdd)
        {
            Give(tower.m_unit, BuffTargetType.Tower, [_lastTotalTowerAtkModifier]);
            Log($"源塔Index={TowerIndex} 新建非同类塔Index={tower.m_towerIndex} 补挂AttackBoostBuff(+{_lastTotalTowerAtkModifier}%) 受影响塔数=1");
        }
    }

    private static void Log(string text) => ZyLog.Log(LogModule.Tower, "[双子神像] " + text, "yellow");

    /// <summary>
    /// Also false until the tower has its index, which keeps the build, removal and upgrade
    /// handlers from counting links for no tower.
    /// </summary>
    private bool IsOfItsKind(TowerType type) => TowerIndex > 0 && type == m_towerType;

    private void Refresh(string reason)
    {
        Log(reason);
        // Without its tower, the count and the gifts stay as they were.
        if (TowerManager.Instance.GetTowerByIndex(TowerIndex) is not { } own)
        {
            return;
        }
        _adjacentCount = TowerManager.Instance.GetLinkedTowerCount(TowerIndex);
        EventManager.sendEvent(EventName.Game_TowerGemini_AdjacentCountChanged, TowerIndex, _adjacentCount);
        ZyLog.Log(LogModule.Tmp, $"更新链接数：{_adjacentCount}");
        // The old gifts must go before the new ones come, or a change from odd to even would leave
        // the towers boosted beside the hero. With a tower base of 10, a hero base of 20 and an
        // extra of 5, three links give each tower 15; a fourth takes that away and gives the hero
        // 25.
        TakeBackAll();
        var extra = own.GetBuffController().With<IExtraAttributePercent>().Sum(buff => buff.ExtraModifier(TowerIndex));
        if (IsOdd)
        {
            _lastTotalTowerAtkModifier = _baseTowerAtkModifier + extra;
            var towers = TowerManager.Instance.GetAllTower();
            towers.ForEach(tower => Give(tower.m_unit, BuffTargetType.Tower, [_lastTotalTowerAtkModifier]));
            // Only for the log: the gifts above go to the whole list, whatever the type.
            var count = towers.Count(static tower => tower.m_towerType < TowerType.Obstacles);
            Log($"源塔Index={TowerIndex} 连接数={_adjacentCount}(奇) 给所有塔挂AttackBoostBuff(+{_lastTotalTowerAtkModifier}%) 受影响塔数={count}");
        }
        else
        {
            var total = _baseRoleAtkModifier + extra;
            Give(RoleManager.Instance.m_unit, BuffTargetType.Role, [total]);
            Log($"源塔Index={TowerIndex} 连接数={_adjacentCount}(偶) 给英雄挂AttackBoostBuff(+{total}%) 受影响英雄数=1");
        }
    }
}
