namespace Game;

/// <summary>Bowling towers join in more often, in points of percent.</summary>
public sealed class CooperativeChanceBonusBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICooperativeChanceModifier
{
    private readonly float _chanceBonus = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float GetCooperativeChanceBonus() => _chanceBonus;
}
