namespace Game;

/// <summary>Serves where there are no advertisements: the player gets the reward without one.</summary>
public sealed class DefaultAdBridge : IAdBridge
{
    public void Init() => ZyLog.Log(LogModule.Sys, "[AdBridge] Init (stub)", "yellow");

    public bool IsRewardedReady(string placement) => true;

    public void ShowRewarded(
        string placement, Action? onLoaded, Action<string>? onOpened, Action? onCompleted, Action<AdFailureReason>? onFailed)
    {
        ZyLog.Log(LogModule.Sys, $"[AdBridge] ShowRewarded (stub) placement={placement}, auto complete.", "yellow");
        onLoaded?.Invoke();
        onCompleted?.Invoke();
    }

    public void CancelRewarded()
    {
    }
}
