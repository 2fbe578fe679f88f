namespace Game;

/// <summary>Costs its victim a part of the attacker's attack each second; the last second is free.</summary>
public sealed class BurnDebuff : BuffBase, IDamageOverTime, IPassingState, IStateFromUnit
{
    private UnitAttributes? m_sourceUnit;
    private float m_tickTimer;

    public BurnDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Burn);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>A fraction of the attacker's attack.</summary>
    public float AttackPercentPerSecond { get; private set; }

    public UnitAttributes? GetSourceUnit() => m_sourceUnit;

    /// <param name="attackRatePerSecond">A fraction of the attack.</param>
    public BurnDebuff Begin(float attackRatePerSecond, float duration, UnitAttributes? sourceUnit, int sourceBuffID)
    {
        (AttackPercentPerSecond, m_sourceUnit, m_tickTimer) = (0, null, 0);
        RefreshRate(attackRatePerSecond, duration, sourceUnit, sourceBuffID);
        return this;
    }

    /// <summary>Lasts anew; the stronger rate holds. The second that runs goes on, or fast attackers would never see it pay.</summary>
    public void RefreshRate(float attackRatePerSecond, float duration, UnitAttributes? sourceUnit, int sourceBuffID)
    {
        AttackPercentPerSecond = Math.Max(AttackPercentPerSecond, attackRatePerSecond);
        m_sourceUnit = sourceUnit ?? m_sourceUnit;
        SetSourceBuffID(sourceBuffID);
        SetDuration(duration);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (deltaTime > 0 && !IsExpired)
        {
            m_tickTimer += deltaTime;
        }
    }

    public bool ShouldTick() => m_tickTimer >= 1;

    public void ConsumeTick() => m_tickTimer = Math.Max(m_tickTimer - 1, 0);

    public BigNumber GetDamagePerSecond(UnitAttributes? target) => m_sourceUnit == null
        ? BigNumber.Zero
        : BigNumber.Max(m_sourceUnit.Attack * AttackPercentPerSecond, BigNumber.FromDouble(1));
}
