namespace Game;

/// <summary>The card of the camp that sends flyers.</summary>
public sealed class AirSummonerPactDebuff(string explain, BuffTargetType targetType, float[] floats)
    : CampCardDebuff(explain, targetType, floats, TowerType.AirUnitSummoner);
