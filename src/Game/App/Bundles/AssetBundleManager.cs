/*
 * Brings packs of assets into memory by label, spread over several frames, and answers lookups
 * from what is held. LoadAssetBundle is a routine: a remote pack is first downloaded by Fetch,
 * TryOpen opens it, and the finished assets go into a LocalBundle in m_bundles. That dictionary is
 * the shared state, and a key in it is what counts as loaded. LoadLocalAsset needs the label
 * loaded beforehand, while LoadAsset starts the load itself and can search the other packs. Time,
 * size and memory are measured only for the log.
 */
using System.Diagnostics;

namespace Game;

/// <summary>Loads the assets of a label once and keeps them until the program ends.</summary>
public sealed partial class AssetBundleManager : Manager<AssetBundleManager>
{
    private readonly Dictionary<AssetBundleName, LocalBundle> m_bundles = [];
    private readonly Dictionary<AssetBundleName, float> m_bundleLoadMs = [];
    /// <summary>
    /// Like the load times, filled only when LoadAssetBundle succeeds. A bundle that GetLocalBundle
    /// made by itself has no entry in either.
    /// </summary>
    private readonly Dictionary<AssetBundleName, long> m_bundleDownloadSize = [];

    public bool IsBundleLoaded(AssetBundleName label) => m_bundles.ContainsKey(label);

    /// <summary>After a failure the error is followed by a callback with null.</summary>
    public IEnumerator<Wait> LoadAssetBundle(AssetBundleName bundleName, Action<LocalBundle?>? callback = null,
        Action<string>? error = null, Action<float>? progress = null)
    {
        if (IsBundleLoaded(bundleName))
        {
            var known = GetLocalBundle(bundleName);
            ZyLog.LogFormat(LogModule.Bundle, "[BundleLoad][CacheHit] frame={0} {1}", Clock.Frame, known.GetStatsSummary());
            progress?.Invoke(1);
            callback?.Invoke(known);
            yield break;
        }
        var start = Stopwatch.GetTimestamp();
        var memory = MemoryCount.Take();
        if (ContentCatalog.Find(bundleName.ToString()) is { IsRemote: true } location)
        {
            // An iterator cannot return a value, so Fetch reports its failure through this
            // variable. Null after the wait means that the pack has arrived.
            string? reason = null;
            yield return Wait.For(Fetch(bundleName, location, progress, message => reason = message));
            if (reason != null)
            {
                Fail($"The bundle {bundleName} could not be loaded: {reason}");
                yield break;
            }
        }
        if (!TryOpen(bundleName, out var pack, out var problem))
        {
            Fail($"The bundle key {bundleName} was not found: {problem}");
            yield break;
        }
        var preload = pack.AssetNames.Count;
        // Textures and sprites are counted for the log only; the load does not depend on this sum.
        var total = preload + pack.TextureCount + pack.Atlas.SpriteNames.Count;
        ZyLog.LogFormat(LogModule.Bundle, "[BundleLoad][LocationFilter] bundle={0} total={1} preload={2} skipTexture2D={3} skipSprite={4}",
            bundleName, total, preload, pack.TextureCount, pack.Atlas.SpriteNames.Count);
        var load = pack.Load();
        // As a drawer the load has its Draw called once in each frame that is drawn. It has to
        // stay in the list until its pages are through.
        World.AddDrawer(load);
        while (!load.IsDone)
        {
            // A remote label has already reported its download through the same callback, so the
            // value may fall back here.
            progress?.Invoke(load.Progress);
            yield return Wait.Frame;
        }
        // Each frame takes one.
        for (var left = load.PagesLeft; left > 0; left--)
        {
            // PagesLeft is read once, before the first wait: with 3 left, three frames pass; with
            // 0, none.
            yield return Wait.Frame;
        }
        // Taken out before the error is looked at, so that a failed load does not stay among the
        // drawers either.
        World.RemoveDrawer(load);
        if (load.Error != null)
        {
            Fail($"The bundle {bundleName} could not be loaded: {load.Error.Message}");
            yield break;
        }
        // Somebody else may have loaded it in the meantime.
        if (!IsBundleLoaded(bundleName))
        {
            // This call creates the entry, so the label counts as loaded before its assets are in.
            // No yield may come between here and the end of the loop, or another routine could
            // meet a half-filled bundle.
            var loaded = GetLocalBundle(bundleName);
            foreach (var asset in load.Assets)
            {
                loaded.SetAsset(asset);
            }
            // Counted from before the download, so it includes fetching and all the frames waited.
            m_bundleLoadMs[bundleName] = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            m_bundleDownloadSize[bundleName] = pack.FileLength;
            ZyLog.LogFormat(LogModule.Bundle,
                "[BundleLoadStats] bundle={0} locations={1} preloadLocations={2} assets={3} downloadSize={4} elapsedMs={5:F1} {6}",
                bundleName, total, preload, load.Assets.Count, pack.FileLength, m_bundleLoadMs[bundleName], memory.DescribeGrowth());
        }
        progress?.Invoke(1);
        callback?.Invoke(GetLocalBundle(bundleName));

        // It only reports. A local function cannot end the routine, so each call is followed by a
        // yield break.
        void Fail(string message)
        {
            ZyLog.LogError(LogModule.Bundle, message);
            error?.Invoke(message);
            callback?.Invoke(null);
        }
    }

    /// <summary>One label after another, up to the first that fails; then the callback receives null.</summary>
    public IEnumerator<Wait> LoadAssetBundle(AssetBundleName[] bundleNames, Action<LocalBundle[]?>? callback = null,
        Action<int, int>? progress = null, Action<string>? error = null)
    {
        List<LocalBundle> loaded = [];
        foreach (var name in bundleNames)
        {
            // Add sets this during the inner routine, so it is valid only after the wait. Labels
            // loaded before a failure stay in m_bundles, though the caller gets null. A label
            // named twice is a cache hit the second time and appears twice in the result; an empty
            // array gives an empty result.
            var failed = false;
            yield return Wait.For(LoadAssetBundle(name, Add, error));
            if (failed)
            {
                callback?.Invoke(null);
                yield break;
            }

            void Add(LocalBundle? bundle)
            {
                failed = bundle == null;
                if (bundle != null)
                {
                    loaded.Add(bundle);
                    progress?.Invoke(loaded.Count, bundleNames.Length);
                }
            }
        }
        callback?.Invoke([.. loaded]);
    }

    /// <summary>Loads the label when it is not there yet. The callback may run before this returns.</summary>
    public void LoadAsset<T>(AssetBundleName bundleName, string assetName, Action<T?> callback)
        where T : class
    {
        if (!IsBundleLoaded(bundleName))
        {
            StartRoutine(LoadAssetBundle(bundleName, bundle =>
            {
                if (bundle == null)
                {
                    ZyLog.LogError(LogModule.Bundle,
                        $"[AssetLoad][BundleMissing][Failed] bundle={bundleName} asset={assetName} type={typeof(T).Name} frame={Clock.Frame}");
                }
                callback(bundle?.GetAsset<T>(assetName));
            }));
            return;
        }
        // The other packs are searched only when the loaded bundle lacks the asset.
        callback(GetLocalBundle(bundleName).GetAsset<T>(assetName) ?? FindElsewhere<T>(bundleName, assetName));
    }

    /// <summary>Null after a line in the log when the label is not loaded or has no such asset.</summary>
    public T? LoadLocalAsset<T>(AssetBundleName bundleName, string assetName)
        where T : class
    {
        // Asked before GetLocalBundle, which would otherwise add an empty bundle and make a later
        // LoadAssetBundle take the label for loaded.
        if (!IsBundleLoaded(bundleName))
        {
            ZyLog.LogError(LogModule.Bundle, $"{bundleName} not loading");
            return null;
        }
        var asset = GetLocalBundle(bundleName).GetAsset<T>(assetName);
        if (asset == null)
        {
            ZyLog.LogError(LogModule.Bundle, $"{bundleName} is not find {assetName}");
        }
        return asset;
    }

    /// <summary>Makes an empty one when there is none, after which the label counts as loaded.</summary>
    public LocalBundle GetLocalBundle(AssetBundleName bundleName)
    {
        if (!m_bundles.TryGetValue(bundleName, out var bundle))
        {
            bundle = new LocalBundle(bundleName);
            m_bundles.Add(bundleName, bundle);
        }
        return bundle;
    }

    public void DumpBundleUsageStats(string stage)
    {
        ZyLog.LogFormat(LogModule.Bundle, "[BundleUsageStats][{0}] loadedBundleCount={1}", stage, m_bundles.Count);
        // Ordered by name rather than by enum number, so Audio comes before UiPrefab. A label
        // without measurements shows 0 ms and, through the -1, an unknown size.
        foreach ((var label, var bundle) in m_bundles.OrderBy(x => x.Key.ToString(), StringComparer.Ordinal))
        {
            ZyLog.LogFormat(LogModule.Bundle, "[BundleUsageStats][{0}] {1} loadMs={2:F1} downloadSize={3}", stage,
                bundle.GetStatsSummary(), m_bundleLoadMs.GetValueOrDefault(label), FormatBytes(m_bundleDownloadSize.GetValueOrDefault(label, -1)));
        }
    }

    /// <summary>
    /// Steps of 1024: 1023 gives 1023B, 1536 gives 1.50KB and 1048576 gives 1.00MB.
    /// </summary>
    public static string FormatBytes(long bytes) => bytes switch
    {
        < 0 => "unknown",
        < 1024 => $"{bytes}B",
        < 1024 * 1024 => $"{bytes / 1024.0:F2}KB",
        _ => $"{bytes / (1024.0 * 1024.0):F2}MB",
    };

    /// <summary>
    /// Polls the download once a frame, so progress is called from the routine and not from the
    /// download's own callback. The task wraps its error, hence the message of the inner exception.
    /// Put must come before the caller's TryOpen, which asks the same AssetPacks.
    /// </summary>
    private static IEnumerator<Wait> Fetch(AssetBundleName label, BundleLocation location, Action<float>? progress, Action<string> failed)
    {
        float arrived = 0;
        var download = XorEncryptedAssetBundleProvider.Provide(label.ToString(), location, part => arrived = part);
        while (!download.IsCompleted)
        {
            progress?.Invoke(arrived);
            yield return Wait.Frame;
        }
        if (download.Exception is { InnerException: { } error })
        {
            failed(error.Message);
            yield break;
        }
        AssetPacks.Current.Put(download.Result);
    }

    /// <summary>
    /// False leaves pack null in spite of its type, so check the result first. A missing pack keeps
    /// the preset problem, a damaged one gives its own message, and other exceptions pass through.
    /// </summary>
    private static bool TryOpen(AssetBundleName label, out AssetPack pack, out string problem)
    {
        problem = "there is no such pack";
        pack = null!;
        try
        {
            pack = AssetPacks.Current.Open(label.ToString())!;
        }
        catch (InvalidDataException damaged)
        {
            problem = damaged.Message;
        }
        return pack != null;
    }

    // The asset may lie under another label; it is kept with those of the label that was asked.
    private T? FindElsewhere<T>(AssetBundleName bundleName, string assetName)
        where T : class
    {
        ZyLog.LogWarning(LogModule.Bundle,
            $"[AssetLoad][Fallback] cache miss bundle={bundleName} asset={assetName} type={typeof(T).Name} frame={Clock.Frame} "
            + $"bundleCacheCount={GetLocalBundle(bundleName).LoadedAssetCount}");
        var start = Stopwatch.GetTimestamp();
        var memory = MemoryCount.Take();
        // Runs to its end within this call, unlike LoadAssetBundle, so its whole cost falls on the
        // current frame.
        var asset = AssetPacks.Current.Find<T>(assetName);
        if (asset == null)
        {
            ZyLog.LogError(LogModule.Bundle,
                $"[AssetLoad][Fallback][Failed] bundle={bundleName} asset={assetName} type={typeof(T).Name} frame={Clock.Frame}");
            return null;
        }
        GetLocalBundle(bundleName).SetAsset(asset);
        ZyLog.LogFormat(LogModule.Bundle, "[AssetLoadStats][Fallback] bundle={0} asset={1} type={2} elapsedMs={3:F1} {4} frame={5}",
            bundleName, assetName, typeof(T).Name, Stopwatch.GetElapsedTime(start).TotalMilliseconds, memory.DescribeGrowth(), Clock.Frame);
        return asset;
    }

    /// <summary>
    /// A snapshot of the whole process, so whatever else runs between two of them is counted too.
    /// Taking it does not force a collection.
    /// </summary>
    private readonly record struct MemoryCount(long Managed, long Allocated, long Reserved)
    {
        public static MemoryCount Take() => new(GC.GetTotalMemory(false), GC.GetTotalAllocatedBytes(), Environment.WorkingSet);

        /// <summary>
        /// Takes a second snapshot and subtracts this one. A count that has fallen gives a negative
        /// difference, which FormatBytes writes as unknown.
        /// </summary>
        public string DescribeGrowth()
        {
            var now = Take();
            return $"managedDelta={FormatBytes(now.Managed - Managed)} allocatedDelta={FormatBytes(now.Allocated - Allocated)} "
                + $"reservedDelta={FormatBytes(now.Reserved - Reserved)}";
        }
    }
}
