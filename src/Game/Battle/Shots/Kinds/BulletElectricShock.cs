using System.Numerics;

namespace Game;

/// <summary>A crackle around somebody who was hit, for a part of the damage.</summary>
public sealed class BulletElectricShock : BoostShot
{
    private float _extraDamagePercent;

    /// <param name="floats">The part; it counts after everything else, so a hit may be very small.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        _extraDamagePercent = floats is [var part, ..] ? part : 1;
    }

    protected override void BulletDotMove() => AttackAoe(OverlapCircle());

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender)
    {
        var damage = m_unit.CalculateDamage(defender, AbnormalState.None);
        damage.Amount *= _extraDamagePercent * Math.Max(0, 1 + m_aoeDamageBonus);
        damage.ImpactDirection = BuffImpactUtils.ResolveImpactDirection(m_unit, defender);
        m_unit.OnHit(m_unit, defender, ref damage);
        monster.TakeDamage(m_unit, damage);
    }
}
