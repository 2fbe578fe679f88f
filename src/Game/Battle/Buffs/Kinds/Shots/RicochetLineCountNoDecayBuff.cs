/*
 * Turns three optional values into extra jump counts and a damage factor, and switches decay off
 * through both interfaces: a flag in one, a step of zero in the other.
 */
namespace Game;

/// <summary>Shots jump on without getting weaker: how often more (3), how often more on side lines (2), and the factor on their damage (1).</summary>
public sealed class RicochetLineCountNoDecayBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRicochetLineRuleModifier, IRicochetDamageDecayStepModifier
{
    /// <summary>
    /// A missing, zero or negative value gives 3. Ties round to the even number, so 2.5 gives 2,
    /// while 0.4 passes the test and rounds to 0.
    /// </summary>
    private readonly int _additionalMainRicochetCount = floats is [> 0 and var count, ..] ? (int)MathF.Round(count) : 3;
    private readonly int _additionalSecondaryRicochetCount = floats is [_, > 0 and var count, ..] ? (int)MathF.Round(count) : 2;
    private readonly float _fixedDamageBaseMultiplier = floats is [_, _, > 0 and var factor, ..] ? factor : 1;

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int GetAdditionalMainRicochetCount() => _additionalMainRicochetCount;

    public int GetAdditionalSecondaryRicochetCount() => _additionalSecondaryRicochetCount;

    public bool DisableDamageDecay() => true;

    public float GetFixedDamageBaseMultiplier() => _fixedDamageBaseMultiplier;

    public float GetFixedSecondaryDamageMultiplier() => _fixedDamageBaseMultiplier;

    public float GetDamageDecayStep() => 0;
}
