namespace Game;

/// <summary>Costs its victim a part of his full health each second, the last one included.</summary>
public sealed class PoisonDebuff : BuffBase, IDamageOverTime, IPassingState, IStateFromUnit
{
    private UnitAttributes? m_sourceUnit;
    private float m_damagePercentPerSecond;
    private float m_tickTimer;

    public PoisonDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Poison);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    /// <param name="ratePerSecond">A fraction of the full health.</param>
    public PoisonDebuff Begin(float ratePerSecond, float duration, int sourceBuffID, UnitAttributes? source)
    {
        (m_damagePercentPerSecond, m_tickTimer, m_sourceUnit) = (ratePerSecond, 0, source);
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
        return this;
    }

    /// <summary>Lasts anew; the stronger rate holds, and the second that runs goes on.</summary>
    public void Refresh(float ratePerSecond, float duration)
    {
        m_damagePercentPerSecond = Math.Max(m_damagePercentPerSecond, ratePerSecond);
        SetDuration(duration);
    }

    public override void Update(float deltaTime)
    {
        if (deltaTime > 0 && !IsExpired)
        {
            m_tickTimer += deltaTime;
            base.Update(deltaTime);
        }
    }

    public bool ShouldTick() => m_tickTimer >= 1;

    public void ConsumeTick() => m_tickTimer = Math.Max(m_tickTimer - 1, 0);

    public BigNumber GetDamagePerSecond(UnitAttributes? target) => target == null
        ? BigNumber.Zero
        : BigNumber.Max(target.MaxHealthBig * m_damagePercentPerSecond, BigNumber.FromDouble(1));
}
