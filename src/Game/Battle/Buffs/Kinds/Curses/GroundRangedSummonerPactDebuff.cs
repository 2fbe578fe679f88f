namespace Game;

/// <summary>The card of the camp that sends walkers who shoot.</summary>
public sealed class GroundRangedSummonerPactDebuff(string explain, BuffTargetType targetType, float[] floats)
    : CampCardDebuff(explain, targetType, floats, TowerType.GroundRangedSummoner);
