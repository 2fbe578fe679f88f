using System.Numerics;

namespace Game;

// It stops for the hero when he comes near, and strikes or shoots.
public partial class MonsterBase
{
    private const string AttackClip = "attack";

    /// <summary>A short thrust towards the hero; the blow lands where it turns.</summary>
    private readonly BodyThrust m_lunge = new(distance: 0.2f, outDuration: 0.03f, backDuration: 0.1f);

    // Made once, since there are many blows.
    private readonly Action m_land;
    private float m_lastAttackTime;

    /// <summary>Monsters fight the hero alone, and on their own.</summary>
    public void Attack(IDamageable target)
    {
    }

    public bool IsAttackInterval() => m_lastAttackTime + m_unit.AttackInterval < Now;

    private static Vector2 HeroPosition => RoleManager.Instance.GetRolePosition(UnitType.Enemy);

    private bool IsHeroInRange() => Vector2.DistanceSquared(Object.WorldPosition, HeroPosition) < m_attackRange * m_attackRange;

    private void TryAttack()
    {
        if (!IsAttackInterval() || !IsHeroInRange())
        {
            return;
        }
        m_lastAttackTime = Now;
        var target = HeroPosition;
        m_bodyAnimator?.Play(AttackClip);
        if (m_bulletId > 0)
        {
            if (m_attackEffectHandler?.TryPlayAttack(this, target, true, m_land) != true)
            {
                ExecuteAttackDamage();
            }
            return;
        }
        m_attackEffectHandler?.TryPlayAttack(this, target, false, null);
        m_lunge.Start(m_body, target - Object.WorldPosition, m_land);
    }

    private void StopAttack()
    {
        m_lunge.Stop();
        m_attackEffectHandler?.ResetAttackEffect();
    }

    // The hero may have stepped back meanwhile.
    private void ExecuteAttackDamage()
    {
        if (IsDead() || !IsActing || !IsHeroInRange())
        {
            return;
        }
        var hero = RoleManager.Instance;
        if (m_bulletId <= 0)
        {
            hero.AttackRole(m_unit);
        }
        else if (hero.RoleObject is { } target && hero.m_unit?.IsDead() == false)
        {
            BulletManager.Instance.OpenFire(Object.WorldPosition, target.WorldPosition, m_bulletId, m_unit, target);
        }
    }
}
