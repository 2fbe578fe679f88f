namespace Game;

/// <summary>Takes a part of its victim's speed.</summary>
public sealed class MoveSpeedDebuff : BuffBase, IMoveSpeedModifier, IPassingState, IStateFromUnit
{
    private float m_slowPercent;
    private UnitAttributes? m_sourceUnit;

    public MoveSpeedDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Slow);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>Slows somebody as much as the attacker can. One with the same key begins anew, also when it becomes weaker.</summary>
    public static void Apply(UnitAttributes target, UnitAttributes attacker, float slowRate, float duration, int key)
    {
        var own = attacker.GetBuffController();
        (slowRate, duration) = (own.GetSlowModifier(slowRate), own.GetSlowDurationModifier(duration));
        if (target.GetDebuffController().FindBuffBySourceId<MoveSpeedDebuff>(key) is { } running)
        {
            running.Begin(slowRate, duration, key, attacker);
        }
        else
        {
            target.AddDebuff(target.GetDebuffController().Spare<MoveSpeedDebuff>().Begin(slowRate, duration, key, attacker));
        }
    }

    /// <param name="slowRate">A fraction.</param>
    /// <param name="duration">0 or less lasts until it is taken off.</param>
    public MoveSpeedDebuff Begin(float slowRate, float duration, int sourceBuffID, UnitAttributes? sourceUnit = null)
    {
        (m_slowPercent, m_sourceUnit) = (slowRate, sourceUnit);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
        return this;
    }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    public float ModifyMoveSpeed() => m_slowPercent;
}
