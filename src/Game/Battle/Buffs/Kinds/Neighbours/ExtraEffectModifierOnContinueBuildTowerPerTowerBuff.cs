namespace Game;

/// <summary>The same in groups of any size: the points of percent.</summary>
public sealed class ExtraEffectModifierOnContinueBuildTowerPerTowerBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExtraEffectModifierOnContinueBuildTowerBuff(explain, targetType, [floats[0]]);
