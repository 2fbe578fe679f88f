/*
 * Offers its dodge chance both as a number and as a finished roll.
 */
namespace Game;

/// <summary>Some hits miss, with a chance in percent.</summary>
public sealed class DodgeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IDodgeModifier
{
    private readonly float _chance = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetDodgeChance() => _chance;

    /// <summary>
    /// Rolls anew on each call, so ask once per hit.
    /// </summary>
    public bool TryDodge() => RandomProc(_chance);
}
