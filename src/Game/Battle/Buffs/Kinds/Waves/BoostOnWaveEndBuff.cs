namespace Game;

/// <summary>Grows after every so many waves for the rest of the battle: how many, and the percent each time.</summary>
public abstract class BoostOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)ValueAt(floats, 0))
{
    private readonly float _attributeModifier = NormalizePercent(ValueAt(floats, 1));
    private int _extraCount;

    protected float Bonus => _attributeModifier * _extraCount;

    protected sealed override void Act(int wave) => _extraCount++;
}
