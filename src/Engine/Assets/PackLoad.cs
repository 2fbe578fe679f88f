namespace Engine;

/// <summary>A pack on its way from the disk into memory, on a thread of its own.</summary>
public sealed class PackLoad
{
    private readonly List<object> _assets = [];
    private readonly Task _task;
    private readonly int _total;
    private volatile int _done;

    internal PackLoad(AssetPack pack)
    {
        _total = pack.TextureCount + pack.AssetNames.Count;
        _task = Task.Run(() => Read(pack));
    }

    public float Progress => _total == 0 ? 1 : (float)_done / _total;

    public bool IsDone => _task.IsCompleted;

    /// <summary>Null after a good end.</summary>
    public Exception? Error => _task.Exception?.InnerException;

    /// <summary>All assets but pictures, complete when done.</summary>
    public IReadOnlyList<object> Assets => _assets;

    private void Read(AssetPack pack)
    {
        for (var i = 0; i < pack.TextureCount; i++)
        {
            pack.LoadPage(i);
            _done++;
        }
        foreach (var name in pack.AssetNames)
        {
            _assets.Add(pack.Find(name)!);
            _done++;
        }
    }
}
