namespace Game;

/// <summary>Punches its target as often as its owner strikes in one attack. All blows land together.</summary>
public sealed class BulletGoblinDoubleBlast : BulletBase
{
    private readonly List<DamageStruct> m_blows = [];

    public override void Attack(IDamageable target)
    {
        m_blows.Clear();
        var defender = target.GetUnit();
        for (var left = m_unit.AttackRepeatCount; left > 0; left--)
        {
            var damage = m_unit.CalculateDamage(defender, AbnormalState.None);
            m_unit.OnHit(m_unit, defender, ref damage);
            m_blows.Add(damage);
        }
        target.TakeDamage(m_unit, m_blows);
        OnDead();
    }
}
