/*
 * Raises attack speed for a limited time.
 */
namespace Game;

/// <summary>More attacks for a while: the percent and the seconds.</summary>
public sealed class DurationAttackSpeedBuff : BuffBase, IAttackSpeedModifier
{
    private readonly float modify;

    public DurationAttackSpeedBuff(string explain, BuffTargetType targetType, float[] floats) : base(explain, targetType, floats)
    {
        modify = NormalizePercent(floats[0]);
        // The time belongs to the base class, hence a constructor body here; the seconds are
        // required, and an array of one throws.
        SetDuration(floats[1]);
    }

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyAttackSpeed() => modify;
}
