namespace Game;

/// <summary>Strikes more monsters at a time, from a stock that never runs out: how many more, and a value that is not used.</summary>
public sealed class ProjectileCountWithStockBuff(string explain, BuffTargetType targetType, float[] floats)
    : ProjectileCountBuff(explain, targetType, floats);
