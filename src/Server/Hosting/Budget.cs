using System.Diagnostics;

namespace Server;

/// <summary>How many messages one line may send. Whoever sends more waits for the answers, and nobody else does.</summary>
internal sealed class Budget(int messagesPerSecond)
{
    /// <summary>A client that has just started asks for many things at once.</summary>
    private static readonly TimeSpan _inAdvance = TimeSpan.FromSeconds(5);

    private readonly TimeSpan _share = TimeSpan.FromSeconds(1.0 / messagesPerSecond);
    private readonly long _start = Stopwatch.GetTimestamp();

    /// <summary>Since the start, up to when the messages so far have used up the line's time.</summary>
    private TimeSpan _used;

    /// <summary>Ends when the next message may be answered.</summary>
    public Task Take(CancellationToken stop)
    {
        var now = Stopwatch.GetElapsedTime(_start);
        _used = (_used > now ? _used : now) + _share;
        var wait = _used - now - _inAdvance;
        return wait > TimeSpan.Zero ? Task.Delay(wait, stop) : Task.CompletedTask;
    }
}
