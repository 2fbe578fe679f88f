namespace Game;

/// <summary>Longer threads between towers that hit harder: the cells, and points of percent of the towers' attack.</summary>
public sealed class ConnectionAmplifyBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IConnectionRangeModifier, IConnectionCoefModifier
{
    private readonly float _rangeBonus = ValueAt(floats, 0);
    private readonly float _coefBonus = NormalizePercent(ValueAt(floats, 1));

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyConnectionRange() => _rangeBonus;

    public float ModifyConnectionCoef() => _coefBonus;
}
