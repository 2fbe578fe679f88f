/*
 * Hands on flat health points.
 */
namespace Game;

/// <summary>Health points.</summary>
public sealed class HealthBaseBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHealthBaseStat
{
    /// <summary>
    /// The cast cuts the fraction off and does not round: 12.9 gives 12.
    /// </summary>
    private readonly int _extraHealth = (int)floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public int HealthBase() => _extraHealth;
}
