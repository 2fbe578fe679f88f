using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// A pack on its way from the disk into memory, on a thread of its own. As a drawer it hands its pages on, one in each frame: all of
/// them at once would stop the picture.
/// </summary>
public sealed class PackLoad : IDrawer
{
    private readonly ConcurrentQueue<Texture> _pages = [];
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

    /// <summary>Those that nobody has drawn yet.</summary>
    public int PagesLeft => _pages.Count;

    /// <summary>All assets but pictures, complete when done.</summary>
    public IReadOnlyList<object> Assets => _assets;

    public int DrawOrder => 0;

    public void Draw(DrawList list)
    {
        if (_pages.TryDequeue(out var page))
        {
            list.Prepare(page);
        }
    }

    private void Read(AssetPack pack)
    {
        for (var i = 0; i < pack.TextureCount; i++)
        {
            if (pack.LoadPage(i) is { } page)
            {
                _pages.Enqueue(page);
            }
            _done++;
        }
        foreach (var name in pack.AssetNames)
        {
            _assets.Add(pack.Find(name)!);
            _done++;
        }
    }
}
