namespace Game;

/// <summary>Takes a part of its victim's speed for as long as it is near the tower that gives it.</summary>
public sealed class SlowNearbyUnitsDebuff : BuffBase, IMoveSpeedModifier, IPassingState
{
    private float m_slowPercent;

    public SlowNearbyUnitsDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Slow);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    public SlowNearbyUnitsDebuff Begin(float slowPercent, int sourceBuffID)
    {
        m_slowPercent = NormalizePercent(slowPercent);
        SetSourceBuffID(sourceBuffID);
        return this;
    }

    public float ModifyMoveSpeed() => m_slowPercent;
}
