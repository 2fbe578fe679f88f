/*
 * Hands its first value on unscaled as extra shot size. An empty array throws while the buff is
 * being built.
 */
namespace Game;

/// <summary>Bigger shots: 1 makes them twice as big.</summary>
public sealed class ProjectileSizeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IProjectileSizeModifier
{
    private readonly float _additionalSize = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyProjectileVolume() => _additionalSize;
}
