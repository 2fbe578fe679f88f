namespace Game;

/// <summary>Threads between towers hit harder, in points of percent of the towers' attack.</summary>
public sealed class ConnectionCoefBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IConnectionCoefModifier
{
    private readonly float _coefBonus = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    public float ModifyConnectionCoef() => _coefBonus;
}
