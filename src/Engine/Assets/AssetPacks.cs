namespace Engine;

/// <summary>
/// All packs of a folder, one file per label, opened when something of it is first needed. Templates find what they name in any of
/// them, whether its label was loaded or not.
/// </summary>
public sealed class AssetPacks : IAssetFinder
{
    private readonly Dictionary<string, string> _paths = [];
    private readonly Dictionary<string, AssetPack> _open = [];
    private readonly HashSet<string> _damaged = [];

    private readonly PackCipher? _cipher;

    // Replaced as a whole, since other threads look for assets all the time.
    private string[] _labels = [];

    /// <param name="cipher">Makes all files of the folder readable; null when they are.</param>
    public AssetPacks(string folder, PackCipher? cipher = null)
    {
        _cipher = cipher;
        foreach (var path in Directory.EnumerateFiles(folder, "*.pack"))
        {
            _paths.Add(Path.GetFileNameWithoutExtension(path), path);
        }
        _labels = [.. _paths.Keys.Order(StringComparer.Ordinal)];
    }

    /// <summary>No packs at all.</summary>
    public AssetPacks() { }

    /// <summary>The packs of the running program; none before it has opened its folder.</summary>
    public static AssetPacks Current { get; set; } = new();

    public IReadOnlyCollection<string> Labels => _labels;

    /// <summary>The pages of all packs.</summary>
    public int PageCount => _labels.Sum(label => OpenUndamaged(label)?.PageCount ?? 0);

    /// <summary>Null when there is no such label. A damaged file is an <see cref="InvalidDataException"/>, until it was mended.</summary>
    public AssetPack? Open(string label)
    {
        lock (_open)
        {
            if (!_open.TryGetValue(label, out var pack) && _paths.TryGetValue(label, out var path))
            {
                pack = new AssetPack(path, this, _cipher);
                _open.Add(label, pack);
                _damaged.Remove(label);
            }
            return pack;
        }
    }

    /// <summary>Adds a pack, or takes it instead of the folder's one of the same label. What was made of that one stays as it is.</summary>
    public void Put(AssetPack pack)
    {
        lock (_open)
        {
            _open[pack.Label] = pack;
            _damaged.Remove(pack.Label);
            _labels = [.. _labels.Append(pack.Label).Distinct().Order(StringComparer.Ordinal)];
        }
    }

    public T? Find<T>(string name) where T : class => Find(typeof(T), name) as T;

    public object? Find(Type type, string name)
    {
        foreach (var label in _labels)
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
    private AssetPack? OpenUndamaged(string label)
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
