namespace Game;

/// <summary>
/// Cards that come after waves by <see cref="TowerCardOnWaveEndBuff"/>, from skills and gear, come always, and sometimes there are more of
/// them: the chance in percent (70) of many, how many (2), a value that is not used, and how many else (1).
/// </summary>
public sealed class TowerCardOnWaveEndBuffChanceAndCardCountModifier(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), ICardCountModifier
{
    private readonly float _twoCardsChance = floats is [> 0 and var percent, ..] ? NormalizePercent(percent) : 0.7f;
    private readonly int _twoCardsCount = floats is [_, > 0 and var count, ..] ? (int)count : 2;
    private readonly int _oneCardCount = floats is [_, _, _, > 0 and var count, ..] ? (int)count : 1;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int GetCardCount() => RandomProc(_twoCardsChance) ? _twoCardsCount : _oneCardCount;
}
