/*
 * Runs one falling meteorite from its animation to its end. Init stores the numbers and hooks two
 * animation events: one starts the routine that strikes, the other reports that the animation is
 * over. Each strike looks anew for enemies in the circle, works out the damage for each and lets
 * the hero's hit buffs act before it lands. The object destroys itself once both the strikes and
 * the animation are done, whichever comes last.
 */
using System.Numerics;

namespace Game;

/// <summary>Falls on a place and hits everybody around it, perhaps several times.</summary>
public sealed class ActiveItemMeteorite : Component
{
    private const float FireBallRadius = 3;
    private const float FireBall2ExtraAttackDelay = 0.2f;

    // Works on the first strike only.
    private static readonly HashSet<int> s_ignoredHitBuffs = [20021];

    [Authored] private AnimatorEventComponent m_animatorEvent;

    /// <summary>
    /// Both lists are emptied and filled again at each strike, so their contents hold for the
    /// running strike only.
    /// </summary>
    private readonly List<Collider> m_touched = [];
    private readonly List<UnitAttributes> m_struck = [];
    private UnitAttributes m_heroUnit = null!;
    private float m_damagePercent;
    private float m_stunTime;
    private float m_chance;
    private int m_attackCount;
    private bool m_attackDone;
    private bool m_animEnd;

    /// <param name="damagePercent">Of the hero's attack.</param>
    /// <param name="chance">Of all strikes after the first, as a part of 1 or in percent.</param>
    /// <param name="attackCount">All strikes together.</param>
    public void Init(UnitAttributes heroUnit, float damagePercent, float stunTime, float chance, float attackCount)
    {
        (m_heroUnit, m_damagePercent, m_stunTime, m_attackCount) = (heroUnit, damagePercent, stunTime, (int)attackCount);
        // Anything above 1 is read as percent: 30 becomes 0.3, while 1 stays 1 and means certain.
        // The strike count above loses its fraction, so 2.9 gives 2.
        m_chance = chance > 1 ? chance / 100 : chance;
        m_animatorEvent.onTowerAttackLogic = () => StartRoutine(PerformMeteoriteAttacks());
        m_animatorEvent.onTowerAttackEnd = () =>
        {
            m_animEnd = true;
            TryDestroySelf();
        };
    }

    private IEnumerator<Wait> PerformMeteoriteAttacks()
    {
        AudioManager.Instance?.PlaySound("sound_atk_boom");
        DoFireBallAttack(1);
        // One roll decides about all further strikes together. With a count of 3 and a lucky roll
        // they come 0.2 and 0.4 seconds after the first; otherwise the first stays alone.
        if (m_attackCount > 1 && Chance.Rules.Happens(m_chance))
        {
            for (var i = 2; i <= m_attackCount; i++)
            {
                yield return Wait.Seconds(FireBall2ExtraAttackDelay);
                DoFireBallAttack(i);
            }
        }
        m_attackDone = true;
        TryDestroySelf();
    }

    /// <summary>
    /// Called from both ends. Going at the first of them would cut off either the late strikes or
    /// the rest of the animation.
    /// </summary>
    private void TryDestroySelf()
    {
        if (m_attackDone && m_animEnd)
        {
            Object.Destroy();
        }
    }

    /// <param name="attackIndex">From 1 on.</param>
    private void DoFireBallAttack(int attackIndex)
    {
        m_touched.Clear();
        m_struck.Clear();
        World.Colliders.Find(Shape.Circle(Object.WorldPosition, FireBallRadius), GameData.EnemyGroundAndAirMask, m_touched);
        // The percentage is turned into an increase over plain attack, because the damage formula
        // adds 1 again. With 300 percent and a DamageIncrease of 0.2 this is 2.2, which makes a
        // factor of 3.2 before weaknesses.
        var increase = m_heroUnit.DamageIncrease + (m_damagePercent / 100 - 1);
        foreach (var collider in m_touched)
        {
            if (collider.Owner is MonsterBase monster)
            {
                Strike(monster, monster.GetUnit(), increase, attackIndex);
            }
        }
        // Comes after the single hits, when the list of those struck is complete; it is also
        // called when nobody was struck.
        m_heroUnit.OnAoeHit(m_heroUnit, m_struck);
    }

    private void Strike(MonsterBase monster, UnitAttributes defender, float increase, int attackIndex)
    {
        m_struck.Add(defender);
        var damage = CalculateSkillDamage(m_heroUnit, defender, increase);
        ZyLog.Log(LogModule.Tmp2, $"[FireBall][hit] heroAttack={m_heroUnit.Attack} totalDamageIncrease={increase} "
            + $"debuffIncrease={defender.GetDebuffController().GetDamageModifier(null)} defenderDamageReduction={defender.DamageReduction} "
            + $"defenderDodge={defender.Dodge} finalDamage={damage.Amount}");
        damage.ImpactDirection = BuffImpactUtils.ResolveImpactDirection(m_heroUnit, defender);
        if (attackIndex == 1)
        {
            // Damage goes by reference, so hit buffs can still change it. That is why it is dealt
            // only afterwards.
            m_heroUnit.OnHit(m_heroUnit, defender, ref damage);
        }
        else
        {
            // Later strikes go straight to the buff controller, which takes the set of buffs to
            // leave out.
            m_heroUnit.GetBuffController().OnHit(m_heroUnit, defender, ref damage, s_ignoredHitBuffs);
            ZyLog.Log(LogModule.Tmp2, $"[FireBall2][onhit-filter] attackIndex={attackIndex}/{m_attackCount} "
                + $"ignoredHitBuffCsvIds=[{string.Join(", ", s_ignoredHitBuffs)}]");
        }
        monster.TakeDamage(m_heroUnit, damage);
        defender.GetDebuffController().TryApplyStun(m_stunTime, 0, m_heroUnit, StunRuleConfig.DefaultPriority, StunRuleConfig.DefaultImmunityDuration);
    }

    /// <summary>Unlike other hits, a critical one counts its factor alone, and weaknesses only strengthen what the card itself strengthens.</summary>
    private static DamageStruct CalculateSkillDamage(UnitAttributes attacker, UnitAttributes defender, float totalDamageIncrease)
    {
        // Counted for each monster struck, also when it dodges.
        attacker.AttacksMade++;
        if (GlobalData.Instance.GodMode)
        {
            // Damage equals the health that is left, and neither critical hit nor dodge is rolled.
            return new DamageStruct(defender.CurHealthBig, false, attacker.Type, AbnormalState.None, Vector2.Zero);
        }
        var isCritical = Chance.Rules.Roll() < attacker.CritRate;
        if (Chance.Rules.Roll() < defender.Dodge)
        {
            // Returns before the lower limit of 1 below, so a dodged hit does 0. A critical roll
            // is not counted in CriticalHits then.
            return new DamageStruct(BigNumber.Zero, isCritical, attacker.Type, AbnormalState.None, Vector2.Zero);
        }
        var amount = attacker.Attack;
        if (isCritical)
        {
            amount *= attacker.CritDamage;
            attacker.CriticalHits++;
        }
        // At exactly 100 percent and without any DamageIncrease the sum is 0, so the weaknesses of
        // the defender are left out as well.
        if (totalDamageIncrease != 0)
        {
            amount *= totalDamageIncrease + 1 + defender.GetDebuffController().GetDamageModifier(null);
        }
        // Reduction comes last: 480 with a reduction of 0.25 leaves 360. However high the
        // reduction is, at least 1 remains.
        amount = BigNumber.Max(amount * (1 - defender.DamageReduction), BigNumber.FromDouble(1)).FloorNormal();
        return new DamageStruct(amount, isCritical, attacker.Type, AbnormalState.None, Vector2.Zero);
    }
}
