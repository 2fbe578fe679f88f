namespace Game;

/// <summary>All stoves bake more.</summary>
public sealed class TowerStoveMaxProduceCountBuff(string explain, BuffTargetType targetType, float[] floats)
    : StoveBoostBuff(explain, targetType, floats, boost: 10901);
