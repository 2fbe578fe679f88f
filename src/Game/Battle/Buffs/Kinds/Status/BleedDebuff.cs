/*
 * Holds a damage increase on a victim together with the unit that caused it. It is created empty
 * and gets its strength, source and time from Begin, which must run before the debuff is added.
 */
namespace Game;

/// <summary>Its victim takes more damage from everybody.</summary>
public sealed class BleedDebuff : BuffBase, IDamageModifier, IPassingState, IStateFromUnit
{
    private float m_damageIncreasePercent;
    private UnitAttributes? m_sourceUnit;

    public BleedDebuff() : base("", BuffTargetType.Enemy, [])
    {
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <param name="duration">0 or less lasts until it is taken off.</param>
    public BleedDebuff Begin(
        float percent, float duration, int sourceBuffID, UnitAttributes? sourceUnit, ModifierSourceGroup group = ModifierSourceGroup.None)
    {
        (m_damageIncreasePercent, m_sourceUnit) = (NormalizePercent(percent), sourceUnit);
        OverrideSourceGroup(group);
        // BleedOnAttackBuff looks for a running bleed by this id, to replace its own.
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
        return this;
    }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    public float ModifyDamage() => m_damageIncreasePercent;
}
