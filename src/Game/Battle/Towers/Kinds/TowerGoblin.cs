namespace Game;

/// <summary>Always strikes twice. Its shot gives all blows at once, so it takes only one.</summary>
public sealed class TowerGoblin : ShootingTower
{
    private readonly List<DamageStruct> m_blows = [];

    protected override int StrikesPerAttack => 1;

    public override void Attack(IDamageable target) => m_unit.StrikeRepeatedly(target, m_blows);

    protected override void TowerInit() => m_unit.AddBuff(new FollowUpAttackBuff("额外攻击一次", BuffTargetType.Tower, [100, 1]));
}
