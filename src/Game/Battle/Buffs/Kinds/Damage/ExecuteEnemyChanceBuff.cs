namespace Game;

/// <summary>Sends monsters home at once, however well they are, but no leaders: the chance in percent.</summary>
public sealed class ExecuteEnemyChanceBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExecuteOnLowHealthBuff(explain, targetType, [floats[0], AnyHealth])
{
    private const float AnyHealth = 100;
}
