namespace Game;

/// <summary>Its victim takes more damage from the one who has marked it.</summary>
public sealed class DamageTakenIncreaseDebuff : BuffBase, IDamageModifier, ISourceRestrictedDamageModifier
{
    private readonly float m_damageIncreasePercent;
    private readonly UnitAttributes m_sourceUnit;

    /// <param name="damageIncreasePercent">A fraction.</param>
    public DamageTakenIncreaseDebuff(float damageIncreasePercent, float duration, int sourceBuffID, UnitAttributes sourceUnit)
        : base("", BuffTargetType.Enemy, [])
    {
        (m_damageIncreasePercent, m_sourceUnit) = (Math.Max(damageIncreasePercent, 0), sourceUnit);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyDamage() => m_damageIncreasePercent;

    public bool CanModifyDamage(UnitAttributes? attacker) => attacker == m_sourceUnit;
}
