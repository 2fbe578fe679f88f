namespace Game;

/// <summary>A wave up the board. Buffs can make it stronger with each cell that it has come; nothing else changes its hits.</summary>
public sealed class BulletBillow : BulletRollingLog
{
    private readonly DamageCalcContext m_context = new();

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender)
    {
        m_context.DamageMultiplier = 1;
        foreach (var buff in m_unit.GetBuffController().With<IAttackBoostModifierByProjectileDistance>())
        {
            m_context.DamageMultiplier += buff.GetAtkBoostByDistanceModifier(m_movedDistance);
        }
        Strike(monster, defender, m_context);
    }

    protected override void OnAoeHit(List<UnitAttributes> targets)
    {
    }
}
