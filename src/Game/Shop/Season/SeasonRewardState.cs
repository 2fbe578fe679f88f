namespace Game;

/// <summary>What has become of a reward of the season pass.</summary>
public enum SeasonRewardState
{
    Lock = 0,
    CanReceive = 1,
    Received = 2,
}
