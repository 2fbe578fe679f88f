namespace Game;

/// <summary>More attacks for each other tower of its kind that hangs together with its own.</summary>
public sealed class AdjacentAttackSpeedBuff(string explain, BuffTargetType targetType, float[] floats)
    : LinkedTowersBuff(explain, targetType, floats), IAttackSpeedModifier
{
    public float ModifyAttackSpeed() => Bonus;
}
