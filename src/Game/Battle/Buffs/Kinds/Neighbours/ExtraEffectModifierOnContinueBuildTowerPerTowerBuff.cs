namespace Game;

/// <summary>What its tower hands to others grows with its group, however large that is: the points of percent.</summary>
public sealed class ExtraEffectModifierOnContinueBuildTowerPerTowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExtraEffectModifierOnContinueBuildTowerBuff(explain, targetType, [floats[0]]);
