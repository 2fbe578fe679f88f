namespace Game;

/// <summary>Keeps stuns up to a priority away for a moment, so that they don't chain.</summary>
public sealed class StunImmunityDebuff : BuffBase, IStunImmunityEffect, IPassingState
{
    public StunImmunityDebuff() : base("", BuffTargetType.Enemy, [])
    {
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int ImmunityPriority { get; private set; }

    public bool IsStunImmune() => true;

    public StunImmunityDebuff Begin(float duration, int priority)
    {
        ImmunityPriority = Math.Max(priority, 0);
        SetDuration(duration);
        return this;
    }
}
