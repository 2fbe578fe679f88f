namespace Game;

/// <summary>Punches its target as often as its owner strikes in one attack. All blows land together.</summary>
public sealed class BulletGoblinDoubleBlast : BulletBase
{
    private readonly List<DamageStruct> m_blows = [];

    public override void Attack(IDamageable target)
    {
        m_unit.StrikeRepeatedly(target, m_blows);
        OnDead();
    }
}
