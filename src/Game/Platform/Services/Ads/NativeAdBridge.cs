/*
 * Carries one rewarded advertisement through a series of reports from NativeBridge. ShowRewarded
 * subscribes and asks for loading, the report "loaded" leads to the request to show, and "closed"
 * or "error" ends it. The flags remember how far the request has come, since the outcome depends
 * on what was reported before the end. An end by Finish or CancelRewarded goes through Forget,
 * which unsubscribes and drops the callbacks.
 */
namespace Game;

/// <summary>Plays advertisements of the platform, one at a time: loads, shows, and ends with the reward or without.</summary>
public sealed class NativeAdBridge : IAdBridge
{
    private const string Operation = "showAd";

    private Action? m_onLoaded;
    private Action<string>? m_onOpened;
    private Action? m_completed;
    private Action<AdFailureReason>? m_failed;
    private string m_placement = "";
    private bool m_active;
    private bool m_loaded;
    private bool m_showRequested;
    private bool m_opened;
    private bool m_rewarded;

    public void Init()
    {
    }

    /// <summary>Always: the platform loads when asked to show.</summary>
    public bool IsRewardedReady(string placement) => true;

    public void ShowRewarded(
        string placement, Action? onLoaded, Action<string>? onOpened, Action? onCompleted, Action<AdFailureReason>? onFailed)
    {
        // A second request fails at once and leaves the running one, with its callbacks and flags,
        // untouched.
        if (m_active)
        {
            onFailed?.Invoke(AdFailureReason.AdError);
            return;
        }
        (m_onLoaded, m_onOpened, m_completed, m_failed, m_placement) = (onLoaded, onOpened, onCompleted, onFailed, placement);
        (m_loaded, m_showRequested, m_opened, m_rewarded, m_active) = (false, false, false, false, true);
        NativeBridge.EnsureExists();
        // Subscribed before asking, so that a report raised during the call is heard. Forget must
        // undo this, or the next request would handle each report twice.
        NativeBridge.Instance!.OnNativeCallback += OnNativeCallback;
        Ask("load_rewarded");
    }

    public void CancelRewarded()
    {
        // Once the advertisement is loaded or opened this does nothing, and the request still ends
        // through its reports.
        if (m_active && !m_loaded && !m_opened)
        {
            Forget();
            NativeBridge.Call(Operation, NativeArg.Build("cancel_rewarded"));
        }
    }

    private void Ask(string what)
    {
        // Any other code ends the request here, so onFailed may run before ShowRewarded returns.
        if (NativeBridge.Call(Operation, NativeArg.Build(what, m_placement)) != NativeBridge.ResultAsync)
        {
            Finish(AdFailureReason.AdError);
        }
    }

    private void OnNativeCallback(string funcName, string payload)
    {
        if (funcName != Operation)
        {
            return;
        }
        var report = NativeCallbackPayload.Parse(payload);
        // The state stands under "status" or is the whole text, as in a bare "loaded".
        switch ((report.Get("status") ?? report.Raw.Trim()).ToLowerInvariant())
        {
            case "loaded":
                OnLoaded();
                break;
            case "opened":
                ReportOpened(report);
                break;
            case "rewarded":
            case var _ when report.IsRewarded:
                ReportOpened(report);
                // Only noted here: the caller gets the reward when the end is reported.
                m_rewarded = true;
                break;
            case "closed":
                // Closed after opening but without a reward is Abandoned; closed without ever
                // opening is AdError.
                Finish(m_rewarded ? null : m_opened ? AdFailureReason.Abandoned : AdFailureReason.AdError);
                break;
            case "error":
                // An error after the reward does not take it back.
                Finish(m_rewarded ? null : AdFailureReason.AdError);
                break;
        }
    }

    private void OnLoaded()
    {
        // A repeated "loaded" must not ask for the show twice.
        if (m_showRequested)
        {
            return;
        }
        ReportLoadedIfMissing();
        // Whoever heard of it may have given up.
        if (m_active)
        {
            m_showRequested = true;
            Ask("show_rewarded");
        }
    }

    private void ReportLoadedIfMissing()
    {
        if (!m_loaded)
        {
            m_loaded = true;
            m_onLoaded?.Invoke();
        }
    }

    private void ReportOpened(NativeCallbackPayload report)
    {
        // The platform may report the opening or the reward without "loaded" before it. The caller
        // still hears of loading first, which AdManager needs to stop its timeout.
        ReportLoadedIfMissing();
        if (!m_opened)
        {
            m_opened = true;
            m_onOpened?.Invoke(report.Get("provider") ?? "");
        }
    }

    /// <param name="failure">Null for a reward.</param>
    private void Finish(AdFailureReason? failure)
    {
        // The request may have ended already, for instance by a report that came while Ask was
        // still in its call.
        if (!m_active)
        {
            return;
        }
        (var completed, var failed) = (m_completed, m_failed);
        // Over before anybody hears of it, so that he can start the next one.
        Forget();
        if (failure is { } reason)
        {
            failed?.Invoke(reason);
        }
        else
        {
            completed?.Invoke();
        }
    }

    private void Forget()
    {
        m_active = false;
        (m_onLoaded, m_onOpened, m_completed, m_failed, m_placement) = (null, null, null, null, "");
        // Without a bridge there is nothing to unsubscribe from.
        if (NativeBridge.Instance is { } bridge)
        {
            bridge.OnNativeCallback -= OnNativeCallback;
        }
    }
}
