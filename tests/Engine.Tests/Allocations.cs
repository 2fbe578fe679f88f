namespace Engine.Tests;

/// <summary>Finds out whether something allocates on every run.</summary>
internal static class Allocations
{
    /// <summary>
    /// The bytes of the thriftiest of several runs: a collection in between also counts what was left of this thread's own room.
    /// </summary>
    public static long Of(Action action)
    {
        var least = long.MaxValue;
        for (var run = 0; run < 5 && least > 0; run++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
