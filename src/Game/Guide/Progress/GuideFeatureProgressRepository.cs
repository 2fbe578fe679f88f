using System.Globalization;

namespace Game;

/// <summary>
/// Gives guide and features what the player has seen of them already, and stores it soon after every change. It waits for the login:
/// what was stored for somebody else is worth nothing, and a file written before would belong to nobody.
/// </summary>
public sealed class GuideFeatureProgressRepository : Manager<GuideFeatureProgressRepository>
{
    /// <summary>Changes come in groups; one file holds them all.</summary>
    private const int SaveDelayMs = 300;

    private IGuideFeatureProgressStorage m_storage;
    private CancellationTokenSource? m_saveCts;
    private bool m_isLoaded;

    /// <summary>Developers who try a guide start from the same place each time.</summary>
    private static bool IsTestGuide => GlobalData.Instance.TestGuide || GlobalData.Instance.TestGuideID != 0;

    private static int CurrentUserId => UserManager.Current?.UserId ?? 0;

    public override void Init() => Init(new LocalGuideFeatureProgressStorage());

    public void Init(IGuideFeatureProgressStorage storage)
    {
        base.Init();
        m_storage = storage;
        World.Quitting += FlushSync;
        EventManager.addEvent(EventName.System_Logout, ClearForLogout, m_eventList);
    }

    public override void Destroy()
    {
        FlushSync();
        base.Destroy();
    }

    /// <summary>True from the login to the logout.</summary>
    public bool IsLoaded() => m_isLoaded;

    /// <summary>To be called when the player's profile is there.</summary>
    public void ReloadAfterUserDataReady()
    {
        var progress = ReadProgress();
        GuideTaskManager.Instance.ImportProgress(progress.GuideTasks);
        FeatureUnlockManager.Instance.ImportProgress(progress.FeatureUnlocks);
        FeatureUnlockManager.Instance.BroadcastAllStateChanged();
        GuideManager.Instance.SetPendingTestGuide(GlobalData.Instance.TestGuideID);
        m_isLoaded = true;
    }

    /// <summary>Something has changed that shall be known in the next run.</summary>
    public void MarkDirty()
    {
        if (m_isLoaded && !IsTestGuide)
        {
            CancelSave();
            m_saveCts = new CancellationTokenSource();
            _ = SaveLater(m_saveCts.Token);
        }
    }

    /// <summary>Returns when everything is stored.</summary>
    public void FlushSync()
    {
        CancelSave();
        if (m_isLoaded && !IsTestGuide && CurrentUserId > 0)
        {
            m_storage.SaveAsync(TakeSnapshot()).Wait();
        }
    }

    protected override void OnDestroyed() => World.Quitting -= FlushSync;

    private GuideFeatureProgressData ReadProgress()
    {
        if (GlobalData.Instance.TestGuideID != 0)
        {
            return PassedProgress.BeforeTestGuide(GlobalData.Instance.TestGuideID);
        }
        if (GlobalData.Instance.TestGuide)
        {
            return new GuideFeatureProgressData();
        }
        if (m_storage.Load() is { HasStoredData: true, Data: { } stored })
        {
            if (stored.UserId == CurrentUserId)
            {
                return stored;
            }
            ZyLog.LogWarning(LogModule.Guide,
                $"[GuideSave] User id mismatch. cacheUserId={stored.UserId}, currentUserId={CurrentUserId}. Ignore local cache.");
            m_storage.Clear();
        }
        return PassedProgress.Rebuild();
    }

    private async Task SaveLater(CancellationToken cancellation)
    {
        try
        {
            await World.Delay(SaveDelayMs / 1000f, cancellation);
        }
        catch (OperationCanceledException)
        {
            return;
        }
        if (!cancellation.IsCancellationRequested)
        {
            await m_storage.SaveAsync(TakeSnapshot());
        }
    }

    private void CancelSave()
    {
        m_saveCts?.Cancel();
        m_saveCts?.Dispose();
        m_saveCts = null;
    }

    // The managers are empty by now, which is nothing to remember.
    private void ClearForLogout()
    {
        CancelSave();
        m_isLoaded = false;
    }

    private GuideFeatureProgressData TakeSnapshot() => new()
    {
        UserId = CurrentUserId,
        GuideTasks = GuideTaskManager.Instance.ExportProgress(),
        FeatureUnlocks = FeatureUnlockManager.Instance.ExportProgress(),
        SavedAtUtc = Clock.Utc.UtcDateTime.ToString("O", CultureInfo.InvariantCulture),
    };
}
