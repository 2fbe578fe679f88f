namespace Game;

/// <summary>Its victim takes more damage from everybody.</summary>
public sealed class BleedDebuff : BuffBase, IDamageModifier, IPassingState
{
    private float m_damageIncreasePercent;

    public BleedDebuff() : base("", BuffTargetType.Enemy, [])
    {
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <param name="duration">0 or less lasts until it is taken off.</param>
    public BleedDebuff Begin(float percent, float duration, int sourceBuffID, ModifierSourceGroup group = ModifierSourceGroup.None)
    {
        m_damageIncreasePercent = NormalizePercent(percent);
        OverrideSourceGroup(group);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
        return this;
    }

    public float ModifyDamage() => m_damageIncreasePercent;
}
