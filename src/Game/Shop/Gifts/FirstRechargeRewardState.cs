namespace Game;

/// <summary>What has become of a day's gift for the first payment.</summary>
public enum FirstRechargeRewardState
{
    Lock = 0,
    CanReceive = 1,
    Received = 2,
}
