namespace Game;

/// <summary>The card of the camp that sends flyers who strike from near by.</summary>
public sealed class AirMelleSummonerPactDebuff(string explain, BuffTargetType targetType, float[] floats)
    : CampCardDebuff(explain, targetType, floats, TowerType.AirMeleeSummoner);
