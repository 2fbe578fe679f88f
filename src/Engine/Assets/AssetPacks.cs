namespace Engine;

/// <summary>
/// All packs of a folder, one file per label, opened when something of it is first needed. Templates find what they name in any of
/// them, whether its label was loaded or not.
/// </summary>
public sealed class AssetPacks : IAssetFinder
{
    readonly SortedDictionary<string, string> _paths = new(StringComparer.Ordinal);
    readonly Dictionary<string, AssetPack> _open = [];
    readonly HashSet<string> _damaged = [];

    public AssetPacks(string folder)
    {
        foreach (var path in Directory.EnumerateFiles(folder, "*.pack"))
        {
            _paths.Add(Path.GetFileNameWithoutExtension(path), path);
        }
    }

    /// <summary>No packs at all.</summary>
    public AssetPacks() { }

    /// <summary>The packs of the running program; none before it has opened its folder.</summary>
    public static AssetPacks Current { get; set; } = new();

    public IReadOnlyCollection<string> Labels => _paths.Keys;

    /// <summary>Null when there is no such label. A damaged file is an <see cref="InvalidDataException"/>, until it was mended.</summary>
    public AssetPack? Open(string label)
    {
        lock (_open)
        {
            if (!_open.TryGetValue(label, out var pack) && _paths.TryGetValue(label, out var path))
            {
                pack = new AssetPack(path, this);
                _open.Add(label, pack);
                _damaged.Remove(label);
            }
            return pack;
        }
    }

    public T? Find<T>(string name) where T : class => Find(typeof(T), name) as T;

    public object? Find(Type type, string name)
    {
        foreach (var label in _paths.Keys)
        {
            if (OpenUndamaged(label) is not { } pack)
            {
                continue;
            }
            var found = type == typeof(Sprite) ? pack.Atlas.Find(name) : pack.Find(name);
            if (found is not null && type.IsInstanceOfType(found))
            {
                return found;
            }
        }
        return null;
    }

    // One broken file must not take the others along. It is reported once.
    AssetPack? OpenUndamaged(string label)
    {
        if (_damaged.Contains(label))
        {
            return null;
        }
        try
        {
            return Open(label);
        }
        catch (InvalidDataException error)
        {
            _damaged.Add(label);
            Log.Error(error.Message);
            return null;
        }
    }
}
