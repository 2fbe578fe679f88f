/*
 * Holds one percent, normalized when built, which needs at least one value in floats. A positive
 * number means a shorter nap, so the caller must subtract it.
 */
namespace Game;

/// <summary>A hen naps shorter, in percent.</summary>
public sealed class GoldSummonerCooldownReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGoldSummonerCooldownDurationModifier
{
    private readonly float _reductionPercent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyCooldownDurationPercent() => _reductionPercent;
}
