namespace Engine;

/// <summary>
/// All packs in a folder, one file per label. A label's file is opened when something of it is first needed.
/// </summary>
public sealed class AssetPacks : IAssetFinder
{
    readonly SortedDictionary<string, Lazy<AssetPack>> _packs = new(StringComparer.Ordinal);

    public AssetPacks(string folder)
    {
        foreach (var path in Directory.EnumerateFiles(folder, "*.pack"))
        {
            _packs.Add(Path.GetFileNameWithoutExtension(path), new Lazy<AssetPack>(() => new AssetPack(path, this)));
        }
    }

    public IReadOnlyCollection<string> Labels => _packs.Keys;

    /// <summary>Null when there is no such label. A damaged file is an <see cref="InvalidDataException"/>.</summary>
    public AssetPack? Open(string label) => _packs.GetValueOrDefault(label)?.Value;

    /// <summary>Searches all labels; the content build sees to it that what templates name exists once.</summary>
    public object? Find(Type type, string name)
    {
        foreach (var pack in _packs.Values)
        {
            if (pack.Value.Find(type, name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public T? Find<T>(string name) where T : class => Find(typeof(T), name) as T;
}
