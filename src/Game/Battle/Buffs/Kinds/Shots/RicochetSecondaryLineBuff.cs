namespace Game;

/// <summary>Shots that jump send out side lines: the percent of the damage (70), and how many monsters one reaches (3).</summary>
public sealed class RicochetSecondaryLineBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IRicochetSecondaryLineModifier
{
    private readonly float _damageMultiplier = floats is [> 0 and var percent, ..] ? NormalizePercent(percent) : 0.7f;
    private readonly int _maxRicochetCount = floats is [_, > 0 and var count, ..] ? (int)MathF.Round(count) : 3;

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int GetSecondaryMaxTargetCount() => _maxRicochetCount;

    public float GetSecondaryDamageMultiplier() => _damageMultiplier;
}
