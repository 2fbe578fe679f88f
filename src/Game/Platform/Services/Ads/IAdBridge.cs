namespace Game;

/// <summary>Plays advertisements that are rewarded.</summary>
public interface IAdBridge
{
    void Init();

    bool IsRewardedReady(string placement);

    /// <param name="onOpened">Gets the name of the network that the advertisement comes from; it may be empty.</param>
    /// <param name="onCompleted">The reward is earned. Either this or <paramref name="onFailed"/> comes, once.</param>
    void ShowRewarded(string placement, Action? onLoaded, Action<string>? onOpened, Action? onCompleted, Action<AdFailureReason>? onFailed);

    /// <summary>Gives up a request that is still loading: none of its callbacks comes.</summary>
    void CancelRewarded();
}
