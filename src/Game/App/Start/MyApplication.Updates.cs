/*
 * Decides, once the client config is there, whether the player may go on with this version. On the
 * Google Play channel an available update is first offered through the native bridge; elsewhere
 * only a forced one stops him. Whatever fails or is declined ends either in the tip that cannot be
 * passed or in ContinueAfterClientVersionCheck.
 */
namespace Game;

// Newer versions of the program: the store brings them where there is one, else the player fetches them.
public sealed partial class MyApplication
{
    private const string NewVersionKey = "f6b0e4a1-9f10-4c35-b5aa-0f5c47a6a2b1";

    private static bool IsGooglePlayChannel => ClientEnv.GetChannelName().Equals("google", StringComparison.OrdinalIgnoreCase);

    private void OnClientConfigReady()
    {
        // Tested before ForceUpdate, so on this channel a forced update tries the store first and
        // falls back to the tip.
        if (ChannelManager.Instance.UpdateAvailable && IsGooglePlayChannel)
        {
            StartGooglePlayUpdate();
        }
        else if (ChannelManager.Instance.ForceUpdate)
        {
            ShowForceUpdateTip();
        }
        else
        {
            ContinueAfterClientVersionCheck();
        }
    }

    private void ContinueAfterClientVersionCheck() => ChannelManager.Instance.ApplyClientConfigUpdates(OnClientConfigApplied);

    private void StartGooglePlayUpdate()
    {
        var code = NativeBridge.Call("requestUpdate", "", answer =>
        {
            var status = NativeCallbackPayload.Parse(answer).Get("status") ?? "";
            if (status.Equals("accepted", StringComparison.OrdinalIgnoreCase))
            {
                // The store has taken over and will end the game.
                return;
            }
            if (!status.Equals("cancelled", StringComparison.OrdinalIgnoreCase))
            {
                ZyLog.LogWarning(LogModule.Sys, $"[Update] Google Play update unavailable or failed: {answer}");
            }
            OnGooglePlayUpdateUnavailable(status);
        });
        // The callback is counted on only for ResultAsync. With another code the fallback runs at
        // once, so that the start does not hang.
        if (code != NativeBridge.ResultAsync)
        {
            OnGooglePlayUpdateUnavailable(NativeBridge.DescribeResult(code));
        }
    }

    private void OnGooglePlayUpdateUnavailable(string reason)
    {
        // The same answer has two outcomes: "cancelled" leads on into the game when the update is
        // optional, but to the tip when it is forced.
        if (ChannelManager.Instance.ForceUpdate)
        {
            ShowForceUpdateTip();
            return;
        }
        ZyLog.Log(LogModule.Sys, $"[Update] Optional update skipped: {reason}");
        ContinueAfterClientVersionCheck();
    }

    /// <summary>The player can only leave: to the page with the new version, or the game.</summary>
    private void ShowForceUpdateTip()
    {
        var address = ChannelManager.Instance.ForceUpdateDownloadUrl;
        // Only these two channels may borrow the store page. On another one an empty address
        // leaves nothing but quitting.
        if (address.Length == 0 && ClientEnv.GetChannelName() is "test" or "google")
        {
            address = ClientEnv.GetStorePageUrl();
        }
        if (address.Length == 0)
        {
            ShowTips(NewVersionKey, CommonTextKeys.QuitGame, ExitGame);
            return;
        }
        ShowTips(NewVersionKey, CommonTextKeys.GoThere, () =>
        {
            Device.OpenPage(address);
            // Puts the tip back a frame later, so that a player who returns from the page without
            // the new version still cannot pass.
            StartRoutine(RestoreForceUpdateTipAfterStore());
        });
    }

    private IEnumerator<Wait> RestoreForceUpdateTipAfterStore()
    {
        yield return Wait.Frame;
        if (ChannelManager.Instance.ForceUpdate)
        {
            ShowForceUpdateTip();
        }
    }
}
