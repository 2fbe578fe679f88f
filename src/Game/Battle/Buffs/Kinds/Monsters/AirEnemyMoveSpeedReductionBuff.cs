namespace Game;

/// <summary>Flying monsters are slower, in percent.</summary>
public sealed class AirEnemyMoveSpeedReductionBuff(string explain, BuffTargetType targetType, float[] floats)
    : MoveSpeedReductionBuff(explain, targetType, floats), IFlyingEnemyOnlyBuff;
