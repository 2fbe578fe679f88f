/*
 * Turns the steps of a ricochet into text for the tower log. Its methods format the values handed
 * to them, often with the state the line has at that moment, and pass the text to Write, which
 * puts the bullet's name, frame and time before it. Because that state is read live, what a
 * message shows depends on where in the line's code the call stands.
 */
using System.Numerics;

namespace Game;

/// <summary>Tells developers every step of a <see cref="BulletRicochet"/>.</summary>
internal sealed class RicochetLog(BulletRicochet shot)
{
    public void AttackSkip(MonsterBase? target) => Write("[AttackSkip] firstTarget=" + Of(target));

    public void FirstHit(MonsterBase target, RicochetLineProfile rules) => Write(
        $"[FirstHit] target={Of(target)} maxTarget={rules.MaxTargetCount} damageBase={rules.DamageBaseMultiplier:F3} "
        + $"killBase={rules.KillDamageBaseMultiplier:F3} decay={rules.DamageDecayStep:F3}", "cyan");

    public void StartFx(bool firstKilled, bool hasSecondary) => Write($"[StartFx] firstKilled={firstKilled} hasSecondary={hasSecondary}");

    /// <summary>Before the owner's buffs change it.</summary>
    public void Damage(MonsterBase target, int step, float damageBase, float decay, float multiplier, BigNumber damage) => Write(
        $"[Damage][Direct] target={Of(target)} stepIndex={step} base={damageBase:F3} decay={decay:F3} multiplier={multiplier:F3} "
        + $"damage={damage}", "green");

    /// <summary>
    /// Reads whether the target is dead at the moment of the call, so it tells the outcome only
    /// once the damage has been dealt.
    /// </summary>
    public void Damaged(MonsterBase target) => Write($"[Damage][After] target={Of(target)} killed={target.IsDead()}");

    public void Selected(Vector2 origin, int candidates, MonsterBase selected) =>
        Write($"[FindNext][Selected] origin={origin} candidates={candidates} selected={Of(selected)}");

    /// <summary>
    /// A found of 3 means that colliders were there but none could be taken, and writes NoCandidate
    /// with the count; 0 writes NoCollider.
    /// </summary>
    public void NobodyNear(Vector2 origin, int found, float nearest, float farthest) => Write(found > 0
        ? $"[FindNext][NoCandidate] origin={origin} colliderCount={found} range={nearest:F2}-{farthest:F2}"
        : $"[FindNext][NoCollider] origin={origin} range={nearest:F2}-{farthest:F2}");

    /// <summary>
    /// Needs the line's counters to be set already, as Begin does before it calls this.
    /// </summary>
    public void LineInit(RicochetLine line, Vector2 start) => Write(
        $"[LineInit] line={line.Name} start={start} consumed={line.ConsumedTargetCount}/{line.Profile.MaxTargetCount} "
        + $"damageStep={line.DamageStepIndex} damageBase={line.CurrentDamageBaseMultiplier:F3} renderer=True");

    /// <summary>
    /// The target is not counted until the line arrives, hence the added one: a line that has
    /// consumed 2 of 5 writes 3/5 here.
    /// </summary>
    public void SegmentStart(RicochetLine line, Vector2 from, Vector2 to, MonsterBase target) => Write(
        $"[SegmentStart] line={line.Name} from={from} to={to} length={Vector2.Distance(from, to):F2} target={Of(target)} "
        + $"nextConsumed={line.ConsumedTargetCount + 1}/{line.Profile.MaxTargetCount} damageStep={line.DamageStepIndex}");

    /// <summary>
    /// Comes after the count has grown but before the damage, so consumed includes this target,
    /// while step and base are those its own hit will use.
    /// </summary>
    public void Arrive(RicochetLine line, Vector2 place, MonsterBase target, bool isAlive) => Write(
        $"[Arrive] line={line.Name} pos={place} target={Of(target)} alive={isAlive} "
        + $"consumed={line.ConsumedTargetCount}/{line.Profile.MaxTargetCount} damageStep={line.DamageStepIndex} "
        + $"damageBase={line.CurrentDamageBaseMultiplier:F3}");

    /// <summary>What the next hit of the line will count.</summary>
    public void Arrived(RicochetLine line, bool wasAlive)
    {
        var (counts, step) = ($"{line.CurrentDamageBaseMultiplier:F3}", line.DamageStepIndex);
        // Has to be tested first: a dead target leaves the step untouched, so a 0 from an earlier
        // kill would otherwise be reported as a new one. For a living target a hit without a kill
        // adds one, so 0 stands for a kill.
        if (!wasAlive)
        {
            Write($"[Arrive][SkipDamage] line={line.Name} reason=targetDeadOrMissing keepDamageBase={counts} keepDamageStep={step}", "yellow");
        }
        else if (step == 0)
        {
            Write($"[Arrive][Killed] line={line.Name} nextDamageBase={counts} nextDamageStep={step}", "green");
        }
        else
        {
            Write($"[Arrive][NotKilled] line={line.Name} nextDamageBase={counts} nextDamageStep={step}");
        }
    }

    /// <summary>
    /// A count of 1 means that no leap has arrived yet, so the line is held at its start; any
    /// higher count ends a chain that had got going.
    /// </summary>
    public void NoNext(RicochetLine line, Vector2 origin) => Write(line.ConsumedTargetCount == 1
        ? $"[LineInit][NoNext] line={line.Name} holdPoint={origin}"
        : $"[LineDone][NoNext] line={line.Name} origin={origin}");

    public void MaxCount(RicochetLine line) =>
        Write($"[LineDone][MaxCount] line={line.Name} consumed={line.ConsumedTargetCount}/{line.Profile.MaxTargetCount}");

    public void NoKillSplash(MonsterBase target, float range, float multiplier) =>
        Write($"[KillSplash][Skip] target={Of(target)} range={range:F2} multiplier={multiplier:F3}");

    public void EmptyKillSplash(MonsterBase target, BigNumber sourceDamage, float multiplier) =>
        Write($"[KillSplash][SkipDamageZero] target={Of(target)} sourceDamage={sourceDamage} multiplier={multiplier:F3}");

    public void LonelyKillSplash(MonsterBase target) => Write("[KillSplash][NoCollider] target=" + Of(target));

    public void KillSplash(MonsterBase target, float range, float multiplier, BigNumber damage) =>
        Write($"[KillSplash][Start] target={Of(target)} range={range:F2} multiplier={multiplier:F3} damage={damage}", "green");

    public void KillSplashDamage(MonsterBase source, MonsterBase target, BigNumber damage) =>
        Write($"[KillSplash][Damage] source={Of(source)} target={Of(target)} damage={damage}");

    /// <summary>
    /// Accepts null, so callers need no check. Life and place are read at the call, so one monster
    /// can look different in two messages.
    /// </summary>
    private static string Of(MonsterBase? target) =>
        target is null ? "null" : $"{target.Name}#{target.RuntimeID} dead={target.IsDead()} pos={target.Object.WorldPosition}";

    private void Write(string message, string? colour = null) => ZyLog.Log(LogModule.Tower,
        $"[RicochetRealtime][bullet={shot.Name}][frame={shot.Clock.Frame}][time={shot.Clock.Time:F2}] {message}", colour);
}
