using System.Collections.Concurrent;

namespace Engine;

/// <summary>Work that other threads hand to the game's loop: network answers, finished downloads, awaited code.</summary>
public sealed class MainLoopQueue : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _waiting = new();

    public void Post(Action work) => _waiting.Enqueue((static state => ((Action)state!)(), work));

    public override void Post(SendOrPostCallback work, object? state) => _waiting.Enqueue((work, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what has arrived so far; what arrives meanwhile waits for the next frame.</summary>
    internal void Run()
    {
        for (var left = _waiting.Count; left > 0 && _waiting.TryDequeue(out var item); left--)
        {
            try
            {
                item.Work(item.State);
            }
            catch (Exception error)
            {
                Log.Error(error, this);
            }
        }
    }
}
