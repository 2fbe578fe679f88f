/*
 * Checks whether the server has a newer content catalog and, if so, puts it in front of those in
 * ContentCatalog.Registered. CheckAndLoad runs Check as a routine, which settles the addresses,
 * fetches the small hash file and fetches the catalog only when the hash is new or the catalog is
 * not registered yet. Hashes are kept in the preferences across starts, while loadedCatalogUrls
 * lasts only until Reset. That set must be cleared together with ContentCatalog.Registered, as
 * FreshStart does, or a catalog would pass for loaded when it is not.
 */
using System.Text;
using MessageStruct;

namespace Game;

/// <summary>Lets a newer catalog of the content server take precedence over the one that came with the program.</summary>
public sealed class AddressablesCatalogUpdater : Component
{
    private const string PrefsPrefix = "Skerra.AddressablesCatalog.";

    /// <summary>
    /// Addresses whose catalogs were registered since the last Reset. The stored hash alone cannot
    /// tell this, because it outlives the process and the registered catalogs do not.
    /// </summary>
    private static readonly HashSet<string> loadedCatalogUrls = [];
    private static AddressablesCatalogUpdater? instance;

    public static AddressablesCatalogUpdater Instance => SceneService.Get(ref instance, "_AddressablesCatalogUpdater");

    /// <param name="callback">Called once, also after a failure.</param>
    public void CheckAndLoad(ResourcesUpdateInfo updateInfo, Action<Result>? callback) => StartRoutine(Check(updateInfo, callback));

    /// <summary>
    /// Looks only at the beginning and ignores case; null is false. BundleLocation.IsRemote rests
    /// on it too, so a plain path counts as local.
    /// </summary>
    public static bool IsHttpUrl(string? value) =>
        value != null
        && (value.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || value.StartsWith("https://", StringComparison.OrdinalIgnoreCase));

    /// <summary>Names the catalog, where the server may have named its hash file.</summary>
    internal static string NormalizeCatalogUrl(string? value)
    {
        (var path, var query) = SplitQuery((value ?? "").Trim());
        // "c_2.hash?k=1" becomes "c_2.json?k=1"; another ending stays as it is, and null or blanks
        // give an empty string.
        return path.EndsWith(".hash", StringComparison.OrdinalIgnoreCase) ? path[..^".hash".Length] + ".json" + query : path + query;
    }

    /// <summary>The version that the server tells, or the one in the catalog's name; else empty.</summary>
    internal static string ResolveBundleVersion(in ResourcesUpdateInfo updateInfo, string catalogUrl)
    {
        if (!string.IsNullOrWhiteSpace(updateInfo.target_bundle_version))
        {
            return updateInfo.target_bundle_version.Trim();
        }
        const string prefix = "catalog_";
        const string suffix = ".json";
        // Without the query the name ends in its real suffix, and a slash inside the query cannot
        // be taken for a folder.
        var path = SplitQuery(catalogUrl).Path;
        var file = path[(path.LastIndexOfAny(['/', '\\']) + 1)..];
        // Strictly longer, so that something is left between the two: "catalog_1.5.json" gives
        // "1.5", "catalog_.json" gives an empty string.
        return file.Length > prefix.Length + suffix.Length
            && file.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)
            && file.EndsWith(suffix, StringComparison.OrdinalIgnoreCase)
            ? Uri.UnescapeDataString(file[prefix.Length..^suffix.Length])
            : "";
    }

    internal static string ResolveHashUrl(in ResourcesUpdateInfo updateInfo, string catalogUrl) =>
        string.IsNullOrWhiteSpace(updateInfo.target_bundle_hash_url) ? BuildHashUrl(catalogUrl) : updateInfo.target_bundle_hash_url.Trim();

    /// <summary>
    /// Each address, its query included, has an entry of its own. Another StableHash or prefix
    /// would make the stored hashes unfindable.
    /// </summary>
    internal static string BuildHashPrefsKey(string catalogUrl) => $"{PrefsPrefix}Hash.{StableHash(catalogUrl)}";

    /// <summary>Eight hexadecimal digits that are the same in every run.</summary>
    internal static string StableHash(string text)
    {
        // string.GetHashCode would not do, as it differs from process to process, while these
        // digits go into preference keys and names of cached files. The start value makes this a
        // uint, so eight digits hold every result.
        var hash = 2166136261;
        foreach (var unit in text)
        {
            hash = (hash ^ unit) * 16777619;
        }
        return hash.ToString("x8");
    }

    /// <summary>True when everything came with the program, so that there is nothing a newer catalog could change.</summary>
    internal static bool IsCurrentCatalogAllLocal()
    {
        List<BundleLocation> locations = [.. ContentCatalog.Registered.SelectMany(catalog => catalog.Bundles.Values)];
        // With no locations at all the answer is false, so the check goes on; a single remote
        // location in any registered catalog is enough for that, too.
        return locations.Count > 0 && !locations.Exists(location => location.IsRemote);
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => loadedCatalogUrls.Clear();

    private static string BuildHashUrl(string catalogUrl)
    {
        (var path, var query) = SplitQuery(catalogUrl);
        // "c.json?k=1" gives "c.hash?k=1"; a path without .json just gets .hash added.
        return (path.EndsWith(".json", StringComparison.OrdinalIgnoreCase) ? path[..^".json".Length] : path) + ".hash" + query;
    }

    private static (string Path, string Query) SplitQuery(string url)
    {
        var at = url.IndexOf('?');
        // The query keeps its question mark, so path and query joined give the address again:
        // "a?b" splits into "a" and "?b".
        return at < 0 ? (url, "") : (url[..at], url[at..]);
    }

    private static IEnumerator<Wait> Check(ResourcesUpdateInfo updateInfo, Action<Result>? callback)
    {
        if (IsCurrentCatalogAllLocal())
        {
            ZyLog.Log(LogModule.Bundle, "All content came with the program; no other catalog is needed.");
            callback?.Invoke(Result.Skip());
            yield break;
        }
        var catalogUrl = NormalizeCatalogUrl(updateInfo.target_bundle_url);
        // No address from the server is no failure: the catalogs in use stay.
        if (catalogUrl.Length == 0)
        {
            callback?.Invoke(Result.Skip());
            yield break;
        }
        if (!IsHttpUrl(catalogUrl))
        {
            callback?.Invoke(Result.Fail($"Invalid catalog url: {catalogUrl}"));
            yield break;
        }
        var version = ResolveBundleVersion(updateInfo, catalogUrl);
        var hashUrl = ResolveHashUrl(updateInfo, catalogUrl);
        if (!IsHttpUrl(hashUrl))
        {
            callback?.Invoke(Result.Fail($"Invalid hash url: {hashUrl}"));
            yield break;
        }

        var hashRequest = Http.Get(hashUrl);
        yield return Wait.For(hashRequest);
        if (!hashRequest.Result.Succeeded)
        {
            callback?.Invoke(Result.Fail($"The catalog's hash could not be fetched: {hashRequest.Result.Error} url={hashUrl}"));
            yield break;
        }
        // Trimmed, so that a line break at the end of the file does not look like a new hash.
        var hash = TextOf(hashRequest.Result).Trim();
        if (hash.Length == 0)
        {
            callback?.Invoke(Result.Fail($"The catalog's hash is empty: {hashUrl}"));
            yield break;
        }
        var hashChanged = Storage.Preferences.GetString(BuildHashPrefsKey(catalogUrl)) != hash;
        // Both are needed. After a restart the stored hash may still match although the catalog is
        // not registered yet; then it is fetched again and reported with Updated false.
        if (!hashChanged && loadedCatalogUrls.Contains(catalogUrl))
        {
            ZyLog.Log(LogModule.Bundle, $"The catalog is up to date: {catalogUrl}");
            // The server may tell another version for the same catalog, so it is applied here too,
            // before Skip reads it.
            ResourceVersionInfo.ApplyLoadedCatalogVersion(version);
            callback?.Invoke(Result.Skip());
            yield break;
        }

        var catalogRequest = Http.Get(catalogUrl);
        yield return Wait.For(catalogRequest);
        if (!TryRegister(catalogRequest.Result, catalogUrl, out var problem))
        {
            callback?.Invoke(Result.Fail($"The catalog could not be loaded: {problem}"));
            yield break;
        }
        // Noted only after the catalog is registered. After a failure the old hash stays, so the
        // next check tries again.
        loadedCatalogUrls.Add(catalogUrl);
        Storage.Preferences.Set(BuildHashPrefsKey(catalogUrl), hash);
        Storage.Preferences.Set(PrefsPrefix + "LastCatalogUrl", catalogUrl);
        // Has to come before Result.Load, which reads CurrentBundleVersion.
        ResourceVersionInfo.ApplyLoadedCatalogVersion(version);
        ZyLog.Log(LogModule.Bundle, $"Catalog loaded: {catalogUrl}, content version {ResourceVersionInfo.CurrentBundleVersion}");
        callback?.Invoke(Result.Load(hashChanged));
    }

    private static bool TryRegister(HttpAnswer answer, string catalogUrl, out string problem)
    {
        problem = answer.Error ?? "";
        if (!answer.Succeeded)
        {
            return false;
        }
        try
        {
            // ContentCatalog.Find takes the first match, so place 0 gives the new catalog
            // precedence, and older ones still answer for labels it lacks. Read runs before
            // Insert, so text that cannot be read leaves the list as it was.
            ContentCatalog.Registered.Insert(0, ContentCatalog.Read(TextOf(answer), catalogUrl));
            return true;
        }
        catch (Exception error) when (error is System.Text.Json.JsonException or UriFormatException)
        {
            problem = error.Message;
            return false;
        }
    }

    private static string TextOf(HttpAnswer answer) => Encoding.UTF8.GetString(answer.Body);

    /// <summary>How a check ended.</summary>
    /// <param name="Updated">The catalog is another one than at the last start.</param>
    /// <param name="Skipped">No other catalog was needed.</param>
    public readonly record struct Result(bool Success, bool Updated, bool Skipped, string BundleVersion, string Error)
    {
        /// <summary>
        /// Skipping counts as success and reports the version already in use.
        /// </summary>
        internal static Result Skip() => new(true, false, true, ResourceVersionInfo.CurrentBundleVersion, "");

        internal static Result Load(bool updated) => new(true, updated, false, ResourceVersionInfo.CurrentBundleVersion, "");

        internal static Result Fail(string error) => new(false, false, false, "", error);
    }
}
