/*
 * Burns an area at intervals for a short life. Each step counts a timer down; when it runs out,
 * the monsters in the circle go through StrikeInArea, which reckons the damage as a burn and lands
 * it without triggers.
 */
using System.Numerics;

namespace Game;

/// <summary>Fire on the ground: it burns everybody who stands in it, once a second. Hit triggers have no part in it.</summary>
public sealed class BulletFire : BoostShot
{
    private const float Life = 2;
    private const float attackInterval = 1;

    private float attackIntervalTimer;
    private float damagePercent;

    /// <param name="floats">A factor on the damage.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_timeLife = Life;
        m_autoDestroy = false;
        // At zero the timer runs out on the first step, so the first burn comes at once and not
        // after a second.
        attackIntervalTimer = 0;
        // A factor of 0 counts as not given and becomes 1; a negative one is kept.
        damagePercent = floats is [not 0 and var factor, ..] ? factor : 1;
    }

    protected override void BulletDotMove()
    {
        attackIntervalTimer -= Clock.Step;
        if (attackIntervalTimer <= 0)
        {
            attackIntervalTimer = attackInterval;
            AttackAoe(OverlapCircle());
        }
    }

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender)
    {
        var context = BuildAoeDamageContext(damagePercent);
        var damage = Reckon(defender, context, AbnormalState.Burn);
        ZyLog.Log(LogModule.Battle, $"[BulletFire][Damage] attacker={m_unit.Type} targetRuntimeId={monster.RuntimeID} "
            + $"damageMultiplier={context.DamageMultiplier:F4} finalDamage={damage.Amount} isCritical={damage.IsCritical} cause={damage.Cause}");
        Land(monster, defender, ref damage, withTriggers: false);
    }
}
