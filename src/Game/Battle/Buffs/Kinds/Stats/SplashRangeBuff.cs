namespace Game;

/// <summary>Hits splash: the percent of the damage, and how much farther in cells (1 when that is missing).</summary>
public sealed class SplashRangeBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ISplashRangeModifier, ISplashBasePercentModifier
{
    private readonly float _rangeDamage = NormalizePercent(floats[0]);
    private readonly float _rangeBonus = ValueAt(floats, 1, absent: 1);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float GetSplashRangeBonus() => _rangeBonus;

    /// <summary>The last one that was added decides.</summary>
    public float ModifySplashBasePercent(float currentPercent) => _rangeDamage;
}
