namespace Game;

/// <summary>Its victim takes more damage from the one who has marked it.</summary>
public sealed class DamageTakenIncreaseDebuff : BuffBase, IDamageModifier, ISourceRestrictedDamageModifier, IPassingState, IStateFromUnit
{
    private float m_damageIncreasePercent;
    private UnitAttributes? m_sourceUnit;

    public DamageTakenIncreaseDebuff() : base("", BuffTargetType.Enemy, [])
    {
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <summary>Marks somebody. A mark with the same key becomes this attacker's.</summary>
    /// <param name="damageIncrease">A fraction.</param>
    public static void Apply(UnitAttributes target, UnitAttributes attacker, float damageIncrease, float duration, int key)
    {
        var mark = target.GetDebuffController().FindBuffBySourceId<DamageTakenIncreaseDebuff>(key);
        if (mark == null)
        {
            mark = target.GetDebuffController().Spare<DamageTakenIncreaseDebuff>();
            mark.SetSourceBuffID(key);
            target.AddDebuff(mark);
        }
        (mark.m_damageIncreasePercent, mark.m_sourceUnit) = (Math.Max(damageIncrease, 0), attacker);
        mark.SetDuration(duration);
    }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    public float ModifyDamage() => m_damageIncreasePercent;

    public bool CanModifyDamage(UnitAttributes? attacker) => attacker == m_sourceUnit;
}
