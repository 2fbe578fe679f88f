namespace Server.Tests;

/// <summary>The measurements work; how fast the server is, only the bench command judges.</summary>
public sealed class FigureTests(RunningServer running) : IClassFixture<RunningServer>
{
    [Fact]
    public async Task Every_request_is_counted()
    {
        var (profile, change) = await RichPlayer.Measure(running.Server, requests: 20);
        Assert.Equal((20, 20), (profile.Requests, change.Requests));
        Assert.InRange((await Crowd.Measure(running.Server.Address, players: 5, TimeSpan.FromSeconds(1))).Requests, 5, 15);
    }
}
