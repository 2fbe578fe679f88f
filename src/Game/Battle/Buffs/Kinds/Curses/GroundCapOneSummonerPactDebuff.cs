namespace Game;

/// <summary>The card of the camp that sends one strong walker at a time.</summary>
public sealed class GroundCapOneSummonerPactDebuff(string explain, BuffTargetType targetType, float[] floats)
    : CampCardDebuff(explain, targetType, floats, TowerType.GroundCapOneSummoner);
