namespace Game;

/// <summary>More attack with every so many waves.</summary>
public sealed class AttackBoostOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : BoostOnWaveEndBuff(explain, targetType, floats), IAttackModifier
{
    public float ModifyAttack() => Bonus;
}
