using System.Numerics;

namespace Game;

/// <summary>Towers and the hero hit harder near its tower: how far in cells, and the percent.</summary>
public sealed class UpgradeNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : TowerGivingBuff<AttackBoostBuff>(explain, targetType, floats)
{
    private const float checkInterval = 0.05f;

    private readonly float _radius = floats[0];
    private readonly float[] _upgradePercent = [ValueAt(floats, 1)];
    private float _timer;

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.TowerAura;

    private bool IsActive => TowerIndex > 0 && _radius > 0 && _upgradePercent[0] > 0;

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _timer -= deltaTime;
        if (_timer <= 0 && IsActive)
        {
            _timer = checkInterval;
            var hero = RoleManager.Instance;
            Apply(hero.m_unit, hero.GetRolePosition(UnitType.Tower));
        }
    }

    protected override void OnPlaced()
    {
        foreach (var tower in TowerManager.Instance.GetTowerListWithinRange(Center, _radius))
        {
            OnBuilt(tower);
        }
    }

    protected override void OnBuilt(TowerBase tower)
    {
        if (IsActive)
        {
            Apply(tower.m_unit, tower.Object.WorldPosition);
        }
    }

    private void Apply(UnitAttributes? unit, Vector2 place)
    {
        if (Vector2.Distance(place, Center) <= _radius)
        {
            Give(unit, BuffTargetType.RoleAndTower, _upgradePercent);
        }
        else
        {
            TakeBack(unit);
        }
    }
}
