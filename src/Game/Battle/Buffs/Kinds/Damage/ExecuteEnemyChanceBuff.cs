namespace Game;

/// <summary>The same however well the monster is: the chance in percent.</summary>
public sealed class ExecuteEnemyChanceBuff(string explain, BuffTargetType targetType, float[] floats)
    : ExecuteOnLowHealthBuff(explain, targetType, [floats[0], AnyHealth])
{
    private const float AnyHealth = 100;
}
