/*
 * Adds fixed seconds, at least 0, to the running duration that PillHeroShieldPeriodicBuff passes
 * along its modifiers, whatever the base duration or the towers are.
 */
namespace Game;

/// <summary>The hero's pill shields last longer, in seconds.</summary>
public sealed class PillShieldDurationBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IPillShieldDurationModifier
{
    private readonly float _extraDuration = Math.Max(ValueAt(floats, 0), 0);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyPillShieldDuration(float currentDuration, float baseDuration, IReadOnlyList<TowerBase> pillTowers) =>
        currentDuration + _extraDuration;
}
