namespace Game;

/// <summary>More attacks with every so many waves.</summary>
public sealed class AttackSpeedBoostOnWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : BoostOnWaveEndBuff(explain, targetType, floats), IAttackSpeedModifier
{
    public float ModifyAttackSpeed() => Bonus;
}
