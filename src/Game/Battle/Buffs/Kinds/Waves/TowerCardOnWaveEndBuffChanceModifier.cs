namespace Game;

/// <summary>
/// Cards that come after waves by <see cref="TowerCardOnWaveEndBuff"/>, from skills and gear, come more often, in points of percent.
/// </summary>
public sealed class TowerCardOnWaveEndBuffChanceModifier(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IConditionalModifier<TowerCardOnWaveEndBuff>
{
    private readonly float _chanceModifier = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    // Cards that come for certain are not made surer.
    public bool IsActive(float value) => RandomProc(Math.Min(value + _chanceModifier, 1));
}
