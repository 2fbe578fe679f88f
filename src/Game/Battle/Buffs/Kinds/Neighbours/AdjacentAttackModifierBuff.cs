namespace Game;

/// <summary>More attack for each other tower of its kind that hangs together with its own.</summary>
public sealed class AdjacentAttackModifierBuff(string explain, BuffTargetType targetType, float[] floats)
    : LinkedTowersBuff(explain, targetType, floats), IAttackModifier
{
    public float ModifyAttack() => Bonus;
}
