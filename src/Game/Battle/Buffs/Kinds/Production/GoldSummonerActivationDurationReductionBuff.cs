namespace Game;

/// <summary>A hen lays sooner when somebody stays with it, in percent.</summary>
public sealed class GoldSummonerActivationDurationReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGoldSummonerActivationDurationModifier
{
    private readonly float _reductionPercent = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyActivationDurationPercent() => _reductionPercent;
}
