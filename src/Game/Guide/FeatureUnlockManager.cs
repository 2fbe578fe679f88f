namespace Game;

/// <summary>Opens the parts of the hall one after another.</summary>
public sealed class FeatureUnlockManager : Manager<FeatureUnlockManager>
{
    /// <summary>News of what has opened wait until the reward of the battle was shown.</summary>
    public void NotifyStageEndRewardClaimRequested()
    {
    }
}
