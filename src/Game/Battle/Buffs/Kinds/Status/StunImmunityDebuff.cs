namespace Game;

/// <summary>Keeps stuns up to a priority away for a moment, so that they don't chain.</summary>
public sealed class StunImmunityDebuff : BuffBase, IStunImmunityEffect
{
    public StunImmunityDebuff(float duration, int priority) : base("", BuffTargetType.Enemy, []) => Refresh(duration, priority);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int ImmunityPriority { get; private set; }

    public bool IsStunImmune() => true;

    public void Refresh(float duration, int priority)
    {
        ImmunityPriority = Math.Max(priority, 0);
        SetDuration(duration);
    }
}
