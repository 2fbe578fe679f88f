namespace Game;

/// <summary>Costs its victim a part of the attacker's attack each second; the last second is free.</summary>
public sealed class BurnDebuff : BuffBase, IDamageOverTime, IPassingState, IStateFromUnit
{
    private float m_tickTimer;

    public BurnDebuff() : base("", BuffTargetType.Enemy, []) => SetAbnormalState(AbnormalState.Burn);

    public override BuffEffectType EffectType => BuffEffectType.Debuff;

    /// <summary>A fraction of the attacker's attack.</summary>
    public float AttackPercentPerSecond { get; private set; }

    public UnitAttributes? Attacker { get; private set; }

    public UnitAttributes? GetSourceUnit() => Attacker;

    /// <param name="attackRatePerSecond">A fraction of the attack.</param>
    public BurnDebuff Begin(float attackRatePerSecond, float duration, UnitAttributes? sourceUnit, int sourceBuffID)
    {
        (AttackPercentPerSecond, Attacker, m_tickTimer) = (0, null, 0);
        RefreshRate(attackRatePerSecond, duration, sourceUnit, sourceBuffID);
        return this;
    }

    /// <summary>Lasts anew; the stronger rate holds. The second that runs goes on, or fast attackers would never see it pay.</summary>
    public void RefreshRate(float attackRatePerSecond, float duration, UnitAttributes? sourceUnit, int sourceBuffID)
    {
        AttackPercentPerSecond = Math.Max(AttackPercentPerSecond, attackRatePerSecond);
        Attacker = sourceUnit ?? Attacker;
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

    public BigNumber GetDamagePerSecond(UnitAttributes? target) => Attacker == null
        ? BigNumber.Zero
        : BigNumber.Max(Attacker.Attack * AttackPercentPerSecond, BigNumber.FromDouble(1));
}
