namespace Game;

/// <summary>Its victim neither walks nor attacks.</summary>
public sealed class StunDebuff : BuffBase, IStunEffect
{
    private readonly UnitAttributes? m_sourceUnit;

    public StunDebuff(float duration, int sourceBuffID, UnitAttributes? sourceUnit, int priority, float immunityDuration)
        : base("", BuffTargetType.Enemy, [])
    {
        m_sourceUnit = sourceUnit;
        Priority = Math.Max(priority, 0);
        ImmunityDuration = Math.Max(immunityDuration, 0);
        SetSourceBuffID(sourceBuffID);
        SetAbnormalState(AbnormalState.Stun);
        SetDuration(duration);
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>Only a higher one replaces it.</summary>
    public int Priority { get; }

    /// <summary>Seconds without stuns after it has run out.</summary>
    public float ImmunityDuration { get; }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    public bool IsStunned() => true;

    public void Refresh(float duration) => SetDuration(duration);
}
