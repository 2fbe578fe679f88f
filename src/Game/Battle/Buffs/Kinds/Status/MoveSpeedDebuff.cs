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
        m_slowPercent = slowRate;
        SetDuration(duration);
    }

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>Slows somebody as much as the attacker can. One with the same key begins anew, also when it becomes weaker.</summary>
    public static void Apply(UnitAttributes target, UnitAttributes attacker, float slowRate, float duration, int key)
    {
        var own = attacker.GetBuffController();
        (slowRate, duration) = (own.GetSlowModifier(slowRate), own.GetSlowDurationModifier(duration));
        if (target.GetDebuffController().FindBuffBySourceId<MoveSpeedDebuff>(key) is { } running)
        {
            running.m_slowPercent = slowRate;
            running.SetDuration(duration);
        }
        else
        {
            target.AddDebuff(new MoveSpeedDebuff(slowRate, duration, key));
        }
    }

    public float ModifyMoveSpeed() => m_slowPercent;
}
