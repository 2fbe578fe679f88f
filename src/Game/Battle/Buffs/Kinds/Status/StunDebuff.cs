/*
 * Carries one stun with its source, its priority and the immunity that follows. Begin sets all of
 * these anew, so nothing of an earlier use remains, whereas Refresh touches the duration alone.
 */
namespace Game;

/// <summary>Its victim neither walks nor attacks.</summary>
public sealed class StunDebuff : BuffBase, IStunEffect, IPassingState, IStateFromUnit
{
    private UnitAttributes? m_sourceUnit;

    public StunDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Stun);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>Only a higher one replaces it.</summary>
    public int Priority { get; private set; }

    /// <summary>Seconds without stuns after it has run out.</summary>
    public float ImmunityDuration { get; private set; }

    public StunDebuff Begin(float duration, int sourceBuffID, UnitAttributes? sourceUnit, int priority, float immunityDuration)
    {
        m_sourceUnit = sourceUnit;
        // Negative input counts as 0, here and for the immunity.
        Priority = Math.Max(priority, 0);
        ImmunityDuration = Math.Max(immunityDuration, 0);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
        return this;
    }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    public bool IsStunned() => true;

    /// <summary>
    /// Source, priority and immunity stay those of the last Begin, whoever causes the refresh.
    /// </summary>
    public void Refresh(float duration) => SetDuration(duration);
}
