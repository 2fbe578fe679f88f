namespace Game;

/// <summary>Takes a part of its victim's speed.</summary>
public sealed class MoveSpeedDebuff : BuffBase, IMoveSpeedModifier
{
    private float m_slowPercent;

    /// <param name="slowRate">A fraction.</param>
    /// <param name="duration">0 or less lasts until it is taken off.</param>
    public MoveSpeedDebuff(float slowRate, float duration, int sourceBuffID) : base("", BuffTargetType.Enemy, [])
    {
        SetSourceBuffID(sourceBuffID);
        SetAbnormalState(AbnormalState.Slow);
        Refresh(slowRate, duration);
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>The new rate holds, also when it is weaker.</summary>
    public void Refresh(float slowRate, float duration)
    {
        m_slowPercent = slowRate;
        if (duration > 0)
        {
            SetDuration(duration);
        }
    }

    public float ModifyMoveSpeed() => m_slowPercent;
}
