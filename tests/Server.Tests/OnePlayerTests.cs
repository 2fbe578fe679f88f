using MessageStruct;

namespace Server.Tests;

/// <summary>Tests that each begin with a new player of their own, already logged in.</summary>
public abstract class OnePlayerTests(RunningServer running) : IClassFixture<RunningServer>, IAsyncLifetime
{
    protected SimulatedPlayer _player = null!;

    /// <summary>What the player had at first.</summary>
    protected CustomUser _start;

    /// <summary>Somebody else.</summary>
    protected Task<SimulatedPlayer> NewPlayer() => running.NewPlayer();

    public async ValueTask InitializeAsync()
    {
        _player = await NewPlayer();
        _start = await _player.Profile();
    }

    public ValueTask DisposeAsync()
    {
        _player.Dispose();
        return ValueTask.CompletedTask;
    }
}
