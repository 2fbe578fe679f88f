/*
 * Turns tracked calls into queued events, rewrites the queue's file after each one, and posts
 * batches through PostManager when enough have gathered, on a timer, and when the game goes to the
 * background or quits. TryAutoFlush checks the pause and quit flags and then calls Flush, which
 * checks the rest and starts Upload. An event leaves the queue when an upload succeeds or when
 * TrimQueue drops it to keep the limit. Methods that need the loaded queue call EnsureInitialized
 * first, so tracking works before anybody has called Initialize.
 */
using System.Security.Cryptography;
using System.Text;
using MessageStruct;

namespace Game;

/// <summary>
/// Collects what happens in the game for the statistics and sends it in batches. What was not sent yet lies in a file, so that it
/// survives a crash.
/// </summary>
public sealed class DotSystem : Component
{
    private const string QueueFile = "dot_events_queue.json";
    private const string DeviceIdPrefsKey = "dot_system_device_id";

    private static DotSystem? instance;

    /// <summary>The oldest first.</summary>
    private readonly List<DotQueuedEvent> queue = [];
    private readonly BackgroundFile file = new(
        Storage.Files, QueueFile, static error => ZyLog.LogWarning(LogModule.Event, "DotSystem save queue failed: " + error.Message));

    private DotSystemConfig config = new();
    private string userId = "";
    private string deviceId = "";

    /// <summary>One for each run.</summary>
    private string sessionId = "";
    /// <summary>
    /// Goes on counting when Initialize runs again, because only TrackEvent changes it; events
    /// loaded from the file keep the numbers of their own run.
    /// </summary>
    private int sequence;

    /// <summary>Uploads that failed in a row.</summary>
    private int retryCount;
    private bool initialized;
    /// <summary>
    /// Stays true through the wait after a failed upload too, so that no other flush can cut the
    /// retry delay short.
    /// </summary>
    private bool isUploading;
    private bool autoUploadPaused;
    private bool isQuitting;
    private Routine? flushRoutine;

    public static DotSystem Instance => SceneService.Get(ref instance, "DotSystem");

    /// <summary>Notes that something happened.</summary>
    public static void Track(
        string eventName, string? param1 = null, string? param2 = null, string? param3 = null, string? param4 = null, string? param5 = null)
        => Instance.TrackEvent(eventName, param1, param2, param3, param4, param5);

    /// <summary>Until <see cref="ResumeAutoUpload"/> events are only collected.</summary>
    public static void PauseAutoUpload() => Instance.SetAutoUploadPaused(true, flushImmediately: false);

    /// <param name="flushImmediately">Sends what has gathered meanwhile at once.</param>
    public static void ResumeAutoUpload(bool flushImmediately) => Instance.SetAutoUploadPaused(false, flushImmediately);

    /// <param name="dotConfig">Null keeps the settings.</param>
    /// <param name="currentUserId">Null before anybody has logged in.</param>
    public void Initialize(DotSystemConfig? dotConfig, string? currentUserId)
    {
        config = dotConfig ?? config;
        userId = currentUserId ?? "";
        // The ids are put on a batch when it is sent and not on each event, so they must be known
        // before the first upload.
        deviceId = GetOrCreateDeviceId();
        sessionId = Guid.NewGuid().ToString("N");
        LoadQueue();
        initialized = true;
        // A second call would otherwise leave two timers running.
        flushRoutine?.Stop();
        flushRoutine = StartRoutine(FlushPeriodically());
    }

    public void SetUser(string currentUserId)
    {
        EnsureInitialized();
        userId = currentUserId;
    }

    public int GetQueueCount()
    {
        // Initializing first loads the file, so events left from an earlier run are counted as
        // well.
        EnsureInitialized();
        return queue.Count;
    }

    public void TrackEvent(string eventName, string? param1, string? param2, string? param3, string? param4, string? param5)
    {
        EnsureInitialized();
        if (string.IsNullOrEmpty(eventName))
        {
            ZyLog.LogWarning(LogModule.Event, "DotSystem eventName is empty.");
            return;
        }
        if (ZyLog.IsEnabled(LogModule.Tmp))
        {
            ZyLog.Log(LogModule.Tmp, $"<color=cyan>[打点]</color>{eventName}  {param1}  {param2}  {param3}  {param4} {param5}");
        }
        queue.Add(new DotQueuedEvent
        {
            event_id = Guid.NewGuid().ToString("N"),
            event_name = eventName,
            event_time = Clock.Utc.ToUnixTimeMilliseconds(),
            sequence = ++sequence,
            param1 = param1 ?? "",
            param2 = param2 ?? "",
            param3 = param3 ?? "",
            param4 = param4 ?? "",
            param5 = param5 ?? "",
        });
        // Trimming comes before saving, so the file never holds more than the limit.
        TrimQueue();
        SaveQueue();
        // With the default of 20 the twentieth event asks for an upload, and so does each later
        // one while the queue stays that long; Flush ignores them while one is running.
        if (queue.Count >= config.MaxBatchCount)
        {
            TryAutoFlush();
        }
    }

    public void SetAutoUploadPaused(bool paused, bool flushImmediately)
    {
        autoUploadPaused = paused;
        if (!paused && flushImmediately)
        {
            Flush();
        }
    }

    /// <summary>Sends the oldest events now, unless some are on their way. Nothing leaves the computer before the player has agreed.</summary>
    public void Flush()
    {
        EnsureInitialized();
        // Other calls may come at any time, so all conditions are checked here: no upload running,
        // something to send, and consent given. Events gathered before consent stay in the queue.
        if (!isUploading && queue.Count > 0 && UIPrivacyAgreement.IsGateOpen)
        {
            StartRoutine(Upload());
        }
    }

    protected override void Created()
    {
        World.BackgroundChanged += OnBackgroundChanged;
        World.Quitting += OnQuitting;
    }

    protected override void OnDestroyed()
    {
        World.BackgroundChanged -= OnBackgroundChanged;
        World.Quitting -= OnQuitting;
    }

    private static string GetOrCreateDeviceId()
    {
        // An empty stored id counts as missing and is replaced; otherwise the id stays the same
        // from run to run.
        if (Storage.Preferences.GetString(DeviceIdPrefsKey) is { Length: > 0 } known)
        {
            return known;
        }
        var made = Guid.NewGuid().ToString("N");
        Storage.Preferences.Set(DeviceIdPrefsKey, made);
        return made;
    }

    private void EnsureInitialized()
    {
        if (!initialized)
        {
            Initialize(null, "");
        }
    }

    private void OnBackgroundChanged(bool isInBackground)
    {
        TrackEvent(isInBackground ? "app_background" : "app_foreground", null, null, null, null, null);
        if (isInBackground)
        {
            TryAutoFlush();
        }
    }

    private void OnQuitting()
    {
        // Set before the last event is tracked, so that a full queue does not start an automatic
        // upload from inside TrackEvent. The direct call to Flush below passes by this flag and
        // the pause.
        isQuitting = true;
        TrackEvent("app_close", null, null, null, null, null);
        file.Finish();
        Flush();
    }

    private IEnumerator<Wait> FlushPeriodically()
    {
        while (true)
        {
            // The settings are read anew in each round, and an interval of zero or less becomes
            // one second, so the loop cannot spin.
            yield return Wait.Seconds(Math.Max(config.FlushIntervalSeconds, 1));
            TryAutoFlush();
        }
    }

    private void TryAutoFlush()
    {
        if (!autoUploadPaused && !isQuitting)
        {
            Flush();
        }
    }

    private void LoadQueue()
    {
        queue.Clear();
        try
        {
            if (Storage.Files.ReadOrPutAside(QueueFile, static text => MessageJson.Read<DotQueueStore>(text)?.events) is { } events)
            {
                // Null entries in the file are dropped because later steps read the members of
                // each event.
                queue.AddRange(events.Where(static one => one != null));
            }
        }
        catch (Exception error)
        {
            // A file that cannot be read costs the old events but does not stop the game; tracking
            // goes on.
            ZyLog.LogWarning(LogModule.Event, "DotSystem load queue failed: " + error.Message);
        }
    }

    private void TrimQueue()
    {
        // With 1003 events and a limit of 1000 the 3 oldest go. The limit counts as at least 1, so
        // the event just added survives.
        var surplus = queue.Count - Math.Max(config.MaxQueueCount, 1);
        if (surplus > 0)
        {
            queue.RemoveRange(0, surplus);
        }
    }

    private void SaveQueue() => file.Write(MessageJson.Write(new DotQueueStore { events = queue }));

    private IEnumerator<Wait> Upload()
    {
        isUploading = true;
        // A copy of the front of the queue, since events may be added or trimmed during the
        // upload. With 45 waiting and a limit of 20 it takes 20; the rest wait for a later flush.
        var batch = queue.GetRange(0, Math.Min(Math.Max(config.MaxBatchCount, 1), queue.Count));
        var body = DotUploadBody.Make(config, userId, deviceId, sessionId, batch);
        var requestId = Guid.NewGuid().ToString("N");
        // Null until one of the two callbacks has run; the routine waits for that below.
        bool? succeeded = null;
        PostManager.Instance.SendWebRequest<DotUploadResponse?>(
            new RequestHeader(config.FuncId, config.AnalyticsPath),
            body,
            reply => succeeded = reply is null or { code: 1 },
            error =>
            {
                ZyLog.LogWarning(LogModule.Event, "DotSystem upload failed: " + error);
                succeeded = false;
            },
            "dot:" + requestId,
            MakeHeaders(requestId, body),
            useBrixBodyCrypto: true);
        yield return Wait.Until(() => succeeded != null);
        if (succeeded == true)
        {
            // Removed by id and not by position, because TrimQueue may have dropped some of the
            // batch from the front meanwhile; removing the first 20 would then lose unsent events.
            HashSet<string> sent = [.. batch.Select(static one => one.event_id)];
            queue.RemoveAll(one => sent.Contains(one.event_id));
            SaveQueue();
            retryCount = 0;
        }
        else
        {
            // Raised before the delay is computed: the first failure waits 2 seconds, the second
            // 4, and from the eighth on 256, unless MaxRetryDelaySeconds is lower. The events stay
            // queued for the next flush.
            retryCount++;
            yield return Wait.Seconds(GetRetryDelaySeconds());
        }
        isUploading = false;
    }

    private Dictionary<string, string> MakeHeaders(string requestId, object body)
    {
        var timestamp = Clock.Utc.ToUnixTimeMilliseconds().ToString();
        Dictionary<string, string> headers = new() { ["X-Request-Id"] = requestId, ["X-Client-Timestamp"] = timestamp };
        if (config.SignatureSecret.Length > 0)
        {
            // The timestamp is joined to the JSON text and also sent in its own header, so the
            // receiver can rebuild the signed text. Both must use the same string.
            var signed = Encoding.UTF8.GetBytes(MessageJson.Write(body) + timestamp);
            headers["X-Signature"] = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(config.SignatureSecret), signed));
        }
        return headers;
    }

    /// <summary>Twice as long after each failure.</summary>
    private int GetRetryDelaySeconds() => Math.Min(1 << Math.Min(retryCount, 8), Math.Max(config.MaxRetryDelaySeconds, 1));
}
