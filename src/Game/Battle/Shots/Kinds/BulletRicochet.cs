/*
 * Flies at one monster, then lets one or two lines leap on from it. Init works out the rules of
 * the main line; Attack makes the first hit, hides the body and starts the lines, and from then on
 * Update drives them and not the flight. The lines take their victims through TakeNextTarget and
 * hurt them through ApplyDamage, so both share one record of monsters already taken. A kill may
 * also splash those near it. The shot ends once both lines are over.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Hits a monster and leaps on from one to the next, each time weaker, until one is beaten: that gives it new strength. Buffs of its
/// owner, as they are when it is fired, decide how far it goes, whether a second line leaps too, and whether the beaten splash others.
/// </summary>
public sealed class BulletRicochet : BulletBase
{
    private const int m_maxTargetCount = 6;
    private const float m_minRicochetRange = 1;
    private const float m_maxRicochetRange = 3;
    private const float m_damageBaseMultiplier = 1;
    private const float m_killDamageBaseMultiplier = 1.2f;
    private const float m_damageDecayStep = 0.1f;
    private const float m_secondaryDamageFactor = 0.7f;

    [Authored] private LineRenderer m_mainLineRenderer;
    [Authored] private LineRenderer m_secondaryLineRenderer;

    /// <summary>
    /// One object serves all hits of this shot; ApplyDamage sets its multiplier anew before each
    /// reckoning.
    /// </summary>
    private readonly DamageCalcContext m_context = new();
    private RicochetLine m_main = null!;
    private RicochetLine m_secondary = null!;
    private RicochetLog m_log = null!;
    private RicochetLineProfile m_profile;
    private float m_nearest;
    private float m_farthest;

    // The body has hit; from now on only its lines leap.
    private bool m_isPlayingChainFx;

    /// <summary>Null unless somebody reads it.</summary>
    internal RicochetLog? Log => ZyLog.IsModuleEnabled(LogModule.Tower) ? m_log : null;

    /// <param name="floats">In place of the usual: farthest and nearest leap in cells, loss of each hit, number of targets.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_autoDestroy = m_isPlayingChainFx = false;
        m_main.Clear();
        m_secondary.Clear();
        m_farthest = floats is [> 0 and var farthest, ..] ? farthest : m_maxRicochetRange;
        // The nearest leap is held at or below the farthest. With a farthest of 0.5 and no nearest
        // given, the usual 1 becomes 0.5.
        m_nearest = Math.Min(floats is [_, >= 0 and var nearest, ..] ? nearest : m_minRicochetRange, m_farthest);
        var decay = floats is [_, _, >= 0 and var step, ..] ? step : m_damageDecayStep;
        var count = floats is [_, _, _, > 0 and var targets, ..] ? (int)MathF.Round(targets) : m_maxTargetCount;
        // At least one target remains even when the given number rounds to 0, as 0.4 does.
        m_profile = ReadRules(new(Math.Max(1, count), m_damageBaseMultiplier, m_killDamageBaseMultiplier, decay));
    }

    /// <summary>The first hit.</summary>
    public override void Attack(IDamageable target)
    {
        if (target is not MonsterBase monster || monster.IsDead())
        {
            Log?.AttackSkip(target as MonsterBase);
            OnDead();
            return;
        }
        // Kept before the damage, so the lines start from where the monster stood when hit,
        // whatever its death does to it.
        var place = monster.Object.WorldPosition;
        // Marks the first victim as taken, so that neither line leaps back to it.
        TryResolveTarget(monster);
        Log?.FirstHit(monster, m_profile);
        // Step 0 means no decay: the first hit gets the full base multiplier.
        var hasKilled = ApplyDamage(monster, 0, m_profile.DamageBaseMultiplier, m_profile.DamageDecayStep);
        // The buffs are read here, after the first hit has landed, and not in Init. Without a buff
        // that grants targets there is no second line.
        var secondary = FindSecondaryLine();
        Log?.StartFx(hasKilled, secondary != null);
        m_isPlayingChainFx = true;
        m_body?.SetActive(false);
        m_main.Begin(place, m_profile, hasKilled, damageStep: 1);
        if (secondary is { } profile)
        {
            m_secondary.Begin(place, profile, hasKilled, damageStep: 0);
        }
    }

    /// <summary>Somebody in reach whom this shot has not hit and no other line is on its way to. By luck, and then it is taken.</summary>
    internal MonsterBase? TakeNextTarget(Vector2 origin)
    {
        var candidates = FindMonsters(Shape.Circle(origin, m_farthest));
        var found = candidates.Count;
        // Backwards, because RemoveAt shifts the later entries.
        for (var i = found - 1; i >= 0; i--)
        {
            var distance = Vector2.DistanceSquared(candidates[i].Object.WorldPosition, origin);
            // Squared distances are compared with squared limits, which saves the root. Both
            // limits are inclusive, and the distance is taken to the monster's position.
            if (IsProjectileTargetResolved(candidates[i]) || distance < m_nearest * m_nearest || distance > m_farthest * m_farthest)
            {
                candidates.RemoveAt(i);
            }
        }
        if (candidates.Count == 0)
        {
            Log?.NobodyNear(origin, found, m_nearest, m_farthest);
            return null;
        }
        var next = Chance.Rules.OneOf(candidates);
        Log?.Selected(origin, candidates.Count, next);
        // Marked as soon as it is chosen and not when it is hit, so the other line cannot choose
        // it meanwhile.
        TryResolveTarget(next);
        return next;
    }

    /// <returns>Whether that was its end.</returns>
    internal bool ApplyDamage(MonsterBase target, int stepIndex, float baseMultiplier, float decayStep)
    {
        // With a base of 1 and a decay of 0.1, step 3 gives 0.7; from step 10 on it stays at 0 and
        // does not turn negative.
        m_context.DamageMultiplier = Math.Max(0, baseMultiplier - decayStep * stepIndex);
        var damage = Reckon(target.GetUnit(), m_context);
        Log?.Damage(target, stepIndex, baseMultiplier, decayStep, m_context.DamageMultiplier, damage.Amount);
        Land(target, target.GetUnit(), ref damage);
        Log?.Damaged(target);
        if (!target.IsDead())
        {
            return false;
        }
        // Land takes the damage by reference, so the splash works with the amount as Land leaves
        // it.
        DoRicochetKillSplash(target, damage);
        return true;
    }

    protected override void Created()
    {
        base.Created();
        m_log = new RicochetLog(this);
        m_main = new RicochetLine(this, m_mainLineRenderer, "main");
        m_secondary = new RicochetLine(this, m_secondaryLineRenderer, "secondary");
    }

    protected override void Update()
    {
        // Once the lines run, the base update is left out, and with it the flight.
        if (IsDead || !m_isPlayingChainFx)
        {
            base.Update();
            return;
        }
        m_main.Update(Clock.Step);
        m_secondary.Update(Clock.Step);
        // A second line that was never begun must count as over after Clear, or the shot would not
        // end.
        if (m_main.IsOver && m_secondary.IsOver)
        {
            OnDead();
        }
    }

    /// <summary>It has eyes for its target only.</summary>
    protected override void BulletMove()
    {
        // A target lost in flight ends the shot without a hit, and no line starts.
        if (!CheckTarget(m_targetMonster))
        {
            OnDead();
        }
        else if (FlyTo(m_targetMonster.Object.WorldPosition))
        {
            Attack(m_targetMonster);
        }
    }

    private RicochetLineProfile ReadRules(RicochetLineProfile rules)
    {
        var buffs = m_unit.GetBuffController();
        foreach (var buff in buffs.With<IRicochetDamageDecayStepModifier>())
        {
            // The smallest step wins and negative ones are ignored: from 0.1, buffs of 0.05 and
            // 0.2 give 0.05.
            if (buff.GetDamageDecayStep() is >= 0 and var step && step < rules.DamageDecayStep)
            {
                rules = rules with { DamageDecayStep = step };
            }
        }
        foreach (var buff in buffs.With<IRicochetLineRuleModifier>())
        {
            var least = buff.GetFixedDamageBaseMultiplier();
            // Extra targets add up over the buffs, while multipliers only rise to the highest: a
            // fixed 1.5 lifts both 1 and 1.2 to 1.5. One buff that disables decay is enough, since
            // the 0 is carried on.
            rules = new(
                rules.MaxTargetCount + Math.Max(0, buff.GetAdditionalMainRicochetCount()),
                Math.Max(rules.DamageBaseMultiplier, least),
                Math.Max(rules.KillDamageBaseMultiplier, least),
                buff.DisableDamageDecay() ? 0 : rules.DamageDecayStep);
        }
        return rules;
    }

    private RicochetLineProfile? FindSecondaryLine()
    {
        var (count, factor) = (0, 0f);
        var buffs = m_unit.GetBuffController();
        foreach (var buff in buffs.With<IRicochetSecondaryLineModifier>())
        {
            count = Math.Max(count, buff.GetSecondaryMaxTargetCount());
            factor = Math.Max(factor, buff.GetSecondaryDamageMultiplier());
        }
        // These add to the greatest count found above, and can open a second line by themselves.
        // Counts of 1 and 2 with an addition of 1 make 3.
        foreach (var buff in buffs.With<IRicochetLineRuleModifier>())
        {
            count += Math.Max(0, buff.GetAdditionalSecondaryRicochetCount());
            factor = Math.Max(factor, buff.GetFixedSecondaryDamageMultiplier());
        }
        if (count <= 0)
        {
            return null;
        }
        // The usual factor of 0.7 steps in only if no buff gives one. It turns bases of 1 and 1.2
        // into 0.7 and 0.84; the decay stays that of the main line.
        factor = factor > 0 ? factor : m_secondaryDamageFactor;
        return m_profile with
        {
            MaxTargetCount = count + 1,
            DamageBaseMultiplier = m_profile.DamageBaseMultiplier * factor,
            KillDamageBaseMultiplier = m_profile.KillDamageBaseMultiplier * factor,
        };
    }

    /// <summary>Those around somebody who was beaten get a part of what beat it.</summary>
    private void DoRicochetKillSplash(MonsterBase killed, DamageStruct source)
    {
        // Read anew at each kill. Range and multiplier are the highest of each, so they may come
        // from different buffs.
        var (range, multiplier) = (0f, 0f);
        foreach (var buff in m_unit.GetBuffController().With<IRicochetKillSplashModifier>())
        {
            range = Math.Max(range, buff.GetKillSplashRange());
            multiplier = Math.Max(multiplier, buff.GetKillSplashDamageMultiplier());
        }
        if (range <= 0 || multiplier <= 0)
        {
            Log?.NoKillSplash(killed, range, multiplier);
            return;
        }
        var amount = source.Amount * multiplier;
        if (amount <= BigNumber.Zero)
        {
            Log?.EmptyKillSplash(killed, source.Amount, multiplier);
            return;
        }
        Log?.KillSplash(killed, range, multiplier, amount);
        var near = FindMonsters(Shape.Circle(killed.Object.WorldPosition, range));
        if (near.Count == 0)
        {
            Log?.LonelyKillSplash(killed);
        }
        foreach (var monster in near)
        {
            Log?.KillSplashDamage(killed, monster, amount);
            // Goes straight to TakeDamage and not through ApplyDamage, so a splash that kills
            // starts no further splash, and those it hurts can still be leapt to.
            monster.TakeDamage(m_unit, new DamageStruct(amount, source.IsCritical, source.DamageSource, AbnormalState.None, SplashDirection(monster, source)));
        }
    }
}
