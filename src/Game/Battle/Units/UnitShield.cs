namespace Game;

/// <summary>An amount of damage that one unit takes off another, for a time or until it is used up.</summary>
public sealed class UnitShield
{
    private static int s_nextRuntimeId = 1;

    public UnitShield(UnitAttributes? sourceUnit, BigNumber amount, float durationSeconds)
    {
        RuntimeId = s_nextRuntimeId++;
        SourceUnit = sourceUnit;
        Refresh(amount, durationSeconds);
    }

    public int RuntimeId { get; }

    public UnitAttributes? SourceUnit { get; }

    /// <summary>The amount when it was given or last refreshed.</summary>
    public BigNumber InitialAmount { get; private set; }

    public BigNumber CurrentAmount { get; private set; }

    /// <summary>Seconds; 0 has no limit.</summary>
    public float Duration { get; private set; }

    public float RemainingDuration { get; set; }

    public bool HasDuration => Duration > 0;

    public bool IsExpired => HasDuration && RemainingDuration <= 0;

    public bool IsDepleted => CurrentAmount.IsZero;

    public bool IsActive => !IsExpired && !IsDepleted;

    /// <summary>Fills it up again in its place among the others.</summary>
    public void Refresh(BigNumber amount, float durationSeconds)
    {
        InitialAmount = CurrentAmount = amount.FloorNormal();
        Duration = RemainingDuration = Math.Max(durationSeconds, 0);
    }

    public void Update(float deltaTime)
    {
        if (HasDuration)
        {
            RemainingDuration = Math.Max(RemainingDuration - deltaTime, 0);
        }
    }

    /// <summary>Takes up to the amount out of the shield and tells how much it was.</summary>
    public BigNumber Consume(BigNumber amount)
    {
        var taken = BigNumber.Min(amount, CurrentAmount);
        CurrentAmount = (CurrentAmount - taken).FloorNormal();
        return taken;
    }
}
