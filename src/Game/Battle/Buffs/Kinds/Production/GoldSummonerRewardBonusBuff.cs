/*
 * Gives its percent, normalized once from the first value, to whoever works out the gold, and
 * needs floats not to be empty.
 */
namespace Game;

/// <summary>A hen lays more gold, in percent.</summary>
public sealed class GoldSummonerRewardBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGoldSummonerRewardModifier
{
    private readonly float _bonusPercent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyRewardPercent() => _bonusPercent;
}
