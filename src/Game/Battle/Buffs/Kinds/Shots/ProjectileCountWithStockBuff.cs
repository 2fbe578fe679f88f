namespace Game;

/// <summary>The same from a stock, which never runs out: how many more, and a value that is not used.</summary>
public sealed class ProjectileCountWithStockBuff(string explain, BuffTargetType targetType, float[] floats)
    : ProjectileCountBuff(explain, targetType, floats);
