/*
 * Checks that a delay resumes within a frame, on the thread that runs it, or ends as soon as its
 * token is cancelled.
 */
namespace Engine.Tests;

public sealed class MainLoopDelayTests
{
    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly List<string> _lines = [];

    public MainLoopDelayTests() => _world = new World(_time);

    private void Frame(double seconds)
    {
        _time.Advance(seconds);
        _world.Frame(null);
    }

    private async void Wait(string name, CancellationToken cancellation)
    {
        try
        {
            await _world.Delay(0.3f, cancellation);
            _lines.Add($"{name} on {Environment.CurrentManagedThreadId}");
        }
        catch (OperationCanceledException)
        {
            _lines.Add($"{name} cancelled");
        }
    }

    [Fact]
    public void Resumes_in_a_frame_or_ends_when_cancelled()
    {
        using var cancellation = new CancellationTokenSource();
        // Posting makes both waits begin inside the first frame. After the second frame 0.2
        // seconds of the 0.3 have passed, after the third 0.4. The first wait is cancelled before
        // that frame, so it ends as cancelled although its time would be up too.
        _world.MainLoop.Post(() =>
        {
            Wait("first", cancellation.Token);
            Wait("second", default);
        });
        Frame(0.1);
        Frame(0.2);
        Assert.Empty(_lines);
        cancellation.Cancel();
        Frame(0.2);
        Frame(0);
        Assert.Equal(["first cancelled", $"second on {Environment.CurrentManagedThreadId}"], _lines);
    }
}
