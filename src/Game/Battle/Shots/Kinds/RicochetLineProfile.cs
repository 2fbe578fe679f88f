namespace Game;

/// <summary>The rules of one line of a shot that jumps on.</summary>
/// <param name="MaxTargetCount">With the first target.</param>
/// <param name="DamageBaseMultiplier">What its hits count.</param>
/// <param name="KillDamageBaseMultiplier">The same after one that has beaten somebody.</param>
/// <param name="DamageDecayStep">How much less each hit counts than the one before.</param>
public readonly record struct RicochetLineProfile(
    int MaxTargetCount, float DamageBaseMultiplier, float KillDamageBaseMultiplier, float DamageDecayStep);
