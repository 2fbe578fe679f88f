namespace Game;

/// <summary>Its victim takes more damage from everybody.</summary>
public sealed class BleedDebuff : BuffBase, IDamageModifier
{
    private readonly float m_damageIncreasePercent;

    /// <param name="duration">0 or less lasts until it is taken off.</param>
    public BleedDebuff(float percent, float duration, int sourceBuffID) : base("", BuffTargetType.Enemy, [])
    {
        m_damageIncreasePercent = NormalizePercent(percent);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    public float ModifyDamage() => m_damageIncreasePercent;
}
