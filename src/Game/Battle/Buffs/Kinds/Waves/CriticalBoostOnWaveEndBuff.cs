namespace Game;

/// <summary>Likelier critical hits with every so many waves.</summary>
public sealed class CriticalBoostOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : BoostOnWaveEndBuff(explain, targetType, floats), ICriticalModifier
{
    public float ModifyCrit() => Bonus;
}
