/*
 * Gives an attack boost to the towers and the hero within a radius of its own tower. Towers are
 * tested when its tower is placed and when one is built, the hero at short intervals in Update,
 * and Apply gives or takes back by distance.
 */
using System.Numerics;

namespace Game;

/// <summary>Towers and the hero hit harder near its tower: how far in cells, and the percent.</summary>
public class UpgradeNearbyUnitsBuff(string explain, BuffTargetType targetType, float[] floats)
    : TowerGivingBuff<AttackBoostBuff>(explain, targetType, floats)
{
    private const float checkInterval = 0.05f;

    private readonly float[] _upgradePercent = [ValueAt(floats, 1)];
    private float _timer;

    public float Radius { get; } = floats[0];

    protected override ModifierSourceGroup GiftGroup => ModifierSourceGroup.TowerAura;

    /// <summary>
    /// Before its tower is placed, Center is still the zero point, so the index check keeps the
    /// boost from being given around that. A negative percent counts as active too.
    /// </summary>
    private bool IsActive => TowerIndex > 0 && Radius > 0 && _upgradePercent[0] != 0;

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
        foreach (var tower in TowerManager.Instance.GetTowerListWithinRange(Center, Radius))
        {
            // The index and the centre are set before OnPlaced runs, so towers that stand already
            // can take the same way as new ones.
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
        if (Vector2.Distance(place, Center) <= Radius)
        {
            Give(unit, BuffTargetType.RoleAndTower, _upgradePercent);
        }
        else
        {
            // This ends the boost when the hero walks out of range; the border itself still counts
            // as inside.
            TakeBack(unit);
        }
    }
}
