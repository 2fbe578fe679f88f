namespace Engine;

/// <summary>Waiting for awaited code.</summary>
public static class MainLoopDelay
{
    /// <summary>Ends after seconds of menu time, or at once when cancelled. To be called on the main loop, where it also resumes.</summary>
    public static async Task Delay(this World world, float seconds, CancellationToken cancellation)
    {
        var waiting = new TaskCompletionSource();
        world.Tweens.Call(seconds, () => waiting.TrySetResult());
        using var registration = cancellation.Register(() => waiting.TrySetCanceled(cancellation));
        await waiting.Task;
    }
}
