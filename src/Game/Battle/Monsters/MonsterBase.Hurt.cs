/*
 * Turns hits into lost health, floating numbers and a change of state. The direct hits ignore a
 * monster that is dead or not acting; they apply the damage, show it, and request Knockback or
 * Hurt, from where the state plan leads on to Dead if no health is left. Debuffs and revivals go
 * through Suffer instead, which asks for no reaction and also reaches those at the Dewstone. The
 * last methods are the steps that the plan calls for Hurt and Knockback.
 */
using System.Numerics;

namespace Game;

// Hits, from towers, hero and what burns on it.
public partial class MonsterBase
{
    private const string HurtClip = "hurt";
    private static readonly BigNumber s_leastDamage = BigNumber.FromDouble(1);
    private static readonly Vector2 s_damageTextStep = new(0, 0.5f);

    /// <summary>
    /// TryRecord notes a push when the hit lands, Start begins it on entering the state, and Step
    /// moves it until IsOver lets the plan return to Walking.
    /// </summary>
    private readonly MonsterKnockback m_knockback = new();

    /// <summary>Each hit jolts it a little; only those that push back move it.</summary>
    private readonly BodyThrust m_jolt = new(distance: 0.12f, outDuration: 0.03f, backDuration: 0.12f);

    public virtual void TakeDamage(UnitAttributes? attacker, DamageStruct damage)
    {
        if (IsDead() || !IsActing)
        {
            return;
        }
        // Done before the second variable is made, so the number shown includes the bonus.
        // ApplyDamage gets the other variable by reference, and the text is given this one.
        AddLeaderBonus(attacker, ref damage, Leaders);
        var applied = damage;
        m_unit.ApplyDamage(attacker, ref applied);
        ShowHealth();
        m_jolt.Start(m_body, damage.ImpactDirection);
        EffectTextManager.Instance.ShowCommonDamageEffect(Object.WorldPosition + s_damageTextStep, damage, attacker, m_unit);
        // A deadly hit is never recorded as a push; it goes to Hurt, which leads to Dead. One that
        // is in Hurt already is not startled again, unlike in TakeOne.
        if (!m_unit.IsDead() && m_knockback.TryRecord(damage))
        {
            m_states.Request(MonsterState.Knockback);
        }
        else if (m_states.Current != MonsterState.Hurt)
        {
            m_states.Request(MonsterState.Hurt);
        }
    }

    /// <summary>Takes 1, and is startled anew by every hit.</summary>
    private protected void TakeOne(UnitAttributes? attacker, DamageStruct damage)
    {
        if (IsDead() || !IsActing)
        {
            return;
        }
        damage.Amount = s_leastDamage;
        var applied = damage;
        m_unit.ApplyDamage(attacker, ref applied);
        ShowHealth();
        EffectTextManager.Instance.ShowCommonDamageEffect(Object.WorldPosition + s_damageTextStep, damage, attacker, m_unit);
        m_states.Request(!m_unit.IsDead() && m_knockback.TryRecord(damage) ? MonsterState.Knockback : MonsterState.Hurt);
    }

    /// <summary>
    /// Hits that arrive together. What strengthens hits against leaders counts here for bosses only, and the numbers show them without it.
    /// </summary>
    public virtual void TakeDamage(UnitAttributes? attacker, List<DamageStruct> damages)
    {
        if (IsDead() || !IsActing)
        {
            return;
        }
        var isPushed = false;
        // Stops at the hit that kills, so later ones neither count nor show a number.
        for (var i = 0; i < damages.Count && !m_unit.IsDead(); i++)
        {
            var applied = damages[i];
            AddLeaderBonus(attacker, ref applied, EnemyType.Boss);
            m_unit.ApplyDamage(attacker, ref applied);
            // Once one hit has pushed, the rest are not offered to the knockback any more. If a
            // later one kills, Knockback is still requested, and the plan goes from there to Dead.
            isPushed = isPushed || (!m_unit.IsDead() && m_knockback.TryRecord(applied));
            // Each number stands half a cell above the one before: the third is at 1.5.
            EffectTextManager.Instance.ShowCommonDamageEffect(Object.WorldPosition + s_damageTextStep * (i + 1), damages[i], attacker, m_unit);
        }
        ShowHealth();
        m_states.Request(isPushed ? MonsterState.Knockback : MonsterState.Hurt);
    }

    /// <summary>A revival sweeps it away, also from the Dewstone.</summary>
    /// <returns>Whether there was something to hit.</returns>
    public bool TakeGameRevivalDamage(UnitAttributes attacker, DamageStruct damage)
    {
        if (IsDead())
        {
            return false;
        }
        // Whatever amount the caller gave, all the health that is left takes its place.
        damage.Amount = m_unit.CurHealthBig;
        Suffer(attacker, damage);
        return true;
    }

    /// <summary>Damage that neither pushes nor startles it. One that stands at the Dewstone ends at once.</summary>
    private void Suffer(UnitAttributes? attacker, DamageStruct damage)
    {
        m_unit.ApplyDamage(attacker, ref damage);
        ShowHealth();
        EffectTextManager.Instance.ShowCommonDamageEffect(Object.WorldPosition + s_damageTextStep, damage, attacker, m_unit);
        if (!m_unit.IsDead())
        {
            return;
        }
        // The states run only while it acts, so there the Dead state can play its ending. At the
        // Dewstone they stand still, and the steps below finish it without one.
        if (IsActing)
        {
            m_states.Request(MonsterState.Dead);
            return;
        }
        HideMarks();
        SendDeathEvents();
        ObjectReuse();
    }

    /// <summary>
    /// Init hands this to the debuff controller. The attacker stays null for a debuff that names no
    /// source unit, and the zero direction means there is no impact to show.
    /// </summary>
    private void OnDebuffDamage(BuffBase debuff, BigNumber amount, BuffTargetType source)
    {
        if (amount <= BigNumber.Zero || IsDead())
        {
            return;
        }
        var attacker = (debuff as IStateFromUnit)?.GetSourceUnit();
        Suffer(attacker, new DamageStruct(amount, false, source == BuffTargetType.Tower ? UnitType.Tower : UnitType.Hero, debuff.AbnormalState, Vector2.Zero));
    }

    private void AddLeaderBonus(UnitAttributes? attacker, ref DamageStruct damage, EnemyType ranks)
    {
        // Gives up when the rank does not match, there is no attacker, or the modifier is 0;
        // otherwise bonus holds the modifier.
        if ((EnemyType & ranks) == 0 || attacker?.GetBuffController().GetDamageBossModifiers() is not (not 0 and { } bonus))
        {
            return;
        }
        // A bonus of 0.5 makes 200 into 300. A negative one of -0.99 would make 50 into 0.5, which
        // is raised to 1.
        damage.Amount *= 1 + bonus;
        if (damage.Amount < s_leastDamage)
        {
            damage.Amount = s_leastDamage;
        }
    }

    private void ShowHealth()
    {
        // Ordinary monsters start with the bar hidden, so their first hit brings it up.
        m_hpProgress?.SetVisible(true);
        m_hpProgress?.UpdateProgress(m_unit.CurHealthBig);
    }

    private void Flash()
    {
        m_bodyAnimator?.Play(HurtClip);
        m_whiteFlash.Play();
    }

    private void EnterKnockback()
    {
        m_knockback.Start();
        Flash();
    }

    private void SlideBack()
    {
        if (m_knockback.Step(Object.WorldPosition, Clock.Step) is { } place)
        {
            var step = place - Object.WorldPosition;
            Object.WorldPosition = place;
            UpdateFacing(step);
        }
    }

    /// <summary>
    /// Sliding has turned it along the push. This turns it back at once, without the smoothing, to
    /// the Dewstone or its next waypoint; with no waypoint left it keeps its facing.
    /// </summary>
    private void LeaveKnockback()
    {
        if (IsFlying)
        {
            ForceFacing(TileMapHelper.Instance.GetEndPointWorldCenter() - Object.WorldPosition);
        }
        else if (m_path != null && m_pathIndex < m_path.Count)
        {
            ForceFacing(m_path[m_pathIndex] - Object.WorldPosition);
        }
    }
}
