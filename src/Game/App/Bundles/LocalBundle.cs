/*
 * Files assets under the names that NameOf gives them and hands them out by name and type.
 * SetAsset has to come before the lookups, since a lookup loads nothing by itself. GetAsset counts
 * what it is asked for and what it finds, and GetStatsSummary puts these counts into one line;
 * FindSprite leaves them untouched.
 */
namespace Game;

/// <summary>The assets of one loaded label by their names, with counts of what was asked for.</summary>
public sealed class LocalBundle(AssetBundleName label)
{
    private const int TopCount = 8;

    private readonly AssetBundleName m_bundleName = label;
    /// <summary>
    /// For a label that prints as Battle this is Battle_atlas; the atlas must carry exactly this
    /// name to be found.
    /// </summary>
    private readonly string m_atlasName = $"{label}_atlas";
    private readonly Dictionary<string, object> labelCache = [];
    /// <summary>
    /// Holds names found in labelCache itself. A sprite out of the atlas marks the atlas as used,
    /// not its own name, hence "usedDirect" in the summary.
    /// </summary>
    private readonly HashSet<string> m_usedAssetNames = [];
    private readonly Dictionary<string, int> m_requestCounts = [];
    private readonly Dictionary<string, int> m_loadedTypeCounts = [];
    private int m_spriteRequestCount;

    public int LoadedAssetCount => labelCache.Count;

    public int UsedAssetCount => m_usedAssetNames.Count;

    public int RequestCount => m_requestCounts.Values.Sum();

    public int SpriteRequestCount => m_spriteRequestCount;

    public int UnusedAssetCount => Math.Max(0, LoadedAssetCount - UsedAssetCount);

    /// <summary>Sprites are looked for in the label's atlas first. Null after a line in the log when there is no such asset.</summary>
    public T? GetAsset<T>(string assetName)
        where T : class
    {
        // Counted before the lookup, so names that turn out to be missing show up in the summary
        // too.
        RecordRequest(assetName);
        // The inner call is a full request: one sprite found in the atlas adds 2 to RequestCount,
        // 1 for its name and 1 for the atlas, but only 1 to SpriteRequestCount.
        if (typeof(T) == typeof(Sprite) && GetAsset<SpriteAtlas>(m_atlasName)?.Find(assetName) is { } sprite)
        {
            m_spriteRequestCount++;
            return sprite as T;
        }
        if (!labelCache.TryGetValue(assetName, out var asset))
        {
            ZyLog.LogError(LogModule.Bundle, $"There is no {assetName} in this {m_bundleName}");
            return null;
        }
        m_usedAssetNames.Add(assetName);
        // Compares exact types, so a subclass of T is logged as well, yet the cast below still
        // returns it; an unrelated type gives null.
        if (asset.GetType() != typeof(T))
        {
            ZyLog.LogError(LogModule.Bundle, $"Type error {asset.GetType()} != {typeof(T)}");
        }
        return asset as T;
    }

    /// <summary>A picture that need not be there: null without a line in the log.</summary>
    public Sprite? FindSprite(string name) =>
        labelCache.GetValueOrDefault(m_atlasName) is SpriteAtlas atlas ? atlas.Find(name) : labelCache.GetValueOrDefault(name) as Sprite;

    /// <summary>Of two assets with one name the first stays.</summary>
    public void SetAsset<T>(T? asset)
        where T : class
    {
        if (asset == null)
        {
            return;
        }
        // Throws for a type that NameOf does not list, before anything is stored.
        var name = NameOf(asset);
        if (!labelCache.TryAdd(name, asset))
        {
            ZyLog.LogWarning(LogModule.Bundle, $"Duplicate asset name in bundle cache. Labels:{m_bundleName} asset:{name}");
            return;
        }
        // Reached only by assets that were stored, so the type counts add up to LoadedAssetCount.
        var type = asset.GetType().Name;
        m_loadedTypeCounts[type] = m_loadedTypeCounts.GetValueOrDefault(type) + 1;
    }

    public object[] GetAllAsset() => [.. labelCache.Values];

    public void RecordRequest(string assetName)
    {
        if (!string.IsNullOrEmpty(assetName))
        {
            m_requestCounts[assetName] = m_requestCounts.GetValueOrDefault(assetName) + 1;
        }
    }

    public string GetStatsSummary() =>
        $"bundle={m_bundleName} loaded={LoadedAssetCount} usedDirect={UsedAssetCount} unusedDirect={UnusedAssetCount} "
        + $"requests={RequestCount} spriteRequests={SpriteRequestCount} types=[{Top(m_loadedTypeCounts)}] topRequests=[{Top(m_requestCounts)}]";

    public static string NameOf(object asset) => asset switch
    {
        Template template => template.Name,
        SpriteAtlas atlas => atlas.Name,
        Sprite sprite => sprite.Name,
        Texture texture => texture.Name,
        AudioClip sound => sound.Name,
        TextAsset text => text.Name,
        Clip clip => clip.Name,
        Material material => material.Name,
        _ => throw new ArgumentException($"{asset.GetType()} is no asset.", nameof(asset)),
    };

    /// <summary>
    /// Counts of 3 for a and 5 for b give "b:5,a:3"; no counts give an empty string.
    /// </summary>
    private static string Top(Dictionary<string, int> counts) =>
        string.Join(",", counts.OrderByDescending(x => x.Value).Take(TopCount).Select(x => $"{x.Key}:{x.Value}"));
}
