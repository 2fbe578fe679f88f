namespace Engine;

/// <summary>
/// All packs of a folder, one file per label, opened when something of it is first needed. Templates find what they name in any of
/// them, whether its label was loaded or not.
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

    /// <summary>No packs at all.</summary>
    public AssetPacks() { }

    /// <summary>The packs of the running program; none before it has opened its folder.</summary>
    public static AssetPacks Current { get; set; } = new();

    public IReadOnlyCollection<string> Labels => _packs.Keys;

    /// <summary>Null when there is no such label. A damaged file is an <see cref="InvalidDataException"/>.</summary>
    public AssetPack? Open(string label) => _packs.GetValueOrDefault(label)?.Value;

    public T? Find<T>(string name) where T : class => Find(typeof(T), name) as T;

    public object? Find(Type type, string name)
    {
        foreach (var pack in _packs.Values)
        {
            var found = type == typeof(Sprite) ? pack.Value.Atlas.Find(name) : pack.Value.Find(name);
            if (found is not null && type.IsInstanceOfType(found))
            {
                return found;
            }
        }
        return null;
    }
}
