/*
 * Boosts the towers around its own while the number of linked towers of its type is odd, and the
 * hero near it while the number is even. Refresh counts anew when its tower is placed and when one
 * of its type is built or removed, and deals with the towers at once. The hero moves, so Update
 * checks his distance again and again.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// While an odd number of its kind hangs together, towers near its own hit harder, and the hero when the number is even: both in percent.
/// </summary>
public sealed class OddNumberAroundTower_evenNumberAroundRole_AtkModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : TowerGivingBuff<AttackBoostBuff>(explain, targetType, floats), ITowerDestroyAfterComplete
{
    private const float _radius = 2;
    private const float checkInterval = 0.05f;

    private readonly float[] _atkAroundTowerModifier = [floats[0]];
    private readonly float[] _atkAroundRoleModifier = [floats[1]];
    private int _adjacentCount;
    private float _timer;

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.SpecialMechanic;

    protected override ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.GeminiSpecialMechanic;

    private bool IsOdd => _adjacentCount % 2 != 0;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _timer -= deltaTime;
        // The timer starts again only after a check of the hero, so it is already due when the
        // count has been odd for longer than one interval.
        if (_timer > 0 || TowerIndex < 0 || IsOdd || _atkAroundTowerModifier[0] <= 0)
        {
            return;
        }
        _timer = checkInterval;
        var hero = RoleManager.Instance;
        if (_atkAroundRoleModifier[0] > 0 && Vector2.Distance(hero.GetRolePosition(UnitType.Tower), Center) <= _radius)
        {
            Give(hero.m_unit, BuffTargetType.RoleAndTower, _atkAroundRoleModifier);
        }
        else
        {
            TakeBack(hero.m_unit);
        }
    }

    public void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        if (TowerIndex > 0 && TowerManager.TypeOf(towerID) == m_towerType)
        {
            Refresh();
        }
    }

    protected override void OnPlaced() => Refresh();

    protected override void OnBuilt(TowerBase tower)
    {
        if (tower.m_towerType == m_towerType)
        {
            // This also covers its own build, which comes after the first count in OnPlaced.
            Refresh();
        }
        else if (IsOdd && Vector2.Distance(tower.Object.WorldPosition, Center) <= _radius)
        {
            GiveTo(tower);
        }
    }

    private void Refresh()
    {
        _adjacentCount = TowerManager.Instance.GetLinkedTowerCount(TowerIndex);
        ZyLog.Log(LogModule.Tmp, $"更新链接数：{_adjacentCount}");
        if (IsOdd)
        {
            // Update leaves the hero alone while the count is odd, so a gift from an even count
            // has to be taken back here.
            TakeBack(RoleManager.Instance.m_unit);
            TowerManager.Instance.GetTowerListWithinRange(Center, _radius).ForEach(GiveTo);
        }
        else
        {
            // The hero gets nothing here: the next due check in Update decides by his distance.
            TakeBackFromTowers();
        }
    }

    private void GiveTo(TowerBase tower)
    {
        if (_atkAroundTowerModifier[0] > 0)
        {
            Give(tower.m_unit, BuffTargetType.RoleAndTower, _atkAroundTowerModifier);
        }
    }
}
