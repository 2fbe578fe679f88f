/*
 * Checks that the server's calendar only goes forward, whatever its clock does. Each test gets a
 * server of its own, moves the clock by hand and counts the attendance days that a player finds
 * open. Restarts between the steps show that the calendar outlives a single run of the server.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class CalendarTests : IDisposable
{
    private readonly RunningServer _running = new();

    public void Dispose() => _running.Dispose();

    /// <summary>
    /// Negative hours set the clock back.
    /// </summary>
    private void Pass(double hours) => _running.Clock.Pass(TimeSpan.FromHours(hours));

    [Fact]
    public async Task Time_goes_on_from_a_clock_that_was_a_year_ahead_once()
    {
        using (var player = await SimulatedPlayer.Enter(_running.Server.Address, "traveller"))
        {
            await OpenDays(player);
            Pass(365 * 24);
            // A year ahead opens one more day, not 365.
            Assert.Equal(2, await OpenDays(player));
        }
        Pass(-365 * 24);
        for (var day = 3; day <= 4; day++)
        {
            // Twelve hours in each of two runs must add up to one whole day.
            _running.Restart();
            Pass(12);
            _running.Restart();
            Pass(12);
            using var again = await SimulatedPlayer.Enter(_running.Server.Address, "traveller");
            Assert.Equal(day, await OpenDays(again));
        }
    }

    [Fact]
    public async Task Who_sets_the_clock_ahead_and_back_gains_one_day_and_lives_on_from_there()
    {
        using (var player = await SimulatedPlayer.Enter(_running.Server.Address, "tinkerer"))
        {
            Assert.Equal(1, await OpenDays(player));
            Pass(24);
            Assert.Equal(2, await OpenDays(player));
        }
        Pass(-24);
        _running.Restart();
        using var again = await SimulatedPlayer.Enter(_running.Server.Address, "tinkerer");
        Assert.Equal(2, await OpenDays(again));
        // It is noon of the 1st of February. Clients reckon with their own clock, which shows the day before.
        var seasonEnds = (await again.Ask(new C_To_S_1029())).end_time;
        // February has 28 days here: 28 - 0.5 = 27.5. Unless shifted to the client's clock, the
        // end would lie 28.5 days ahead.
        Assert.Equal(TimeSpan.FromDays(27.5).TotalSeconds, seasonEnds - _running.Clock.GetUtcNow().ToUnixTimeSeconds());
        var left = (await again.Ask(new C_To_S_1009())).daily_refresh_time;
        // Whoever stays lives on: the countdown neither jumps nor stands still.
        Pass(1);
        Assert.Equal(left - 3600, (await again.Ask(new C_To_S_1009())).daily_refresh_time);
        Pass(-5);
        // A request between the two steps lets the server meet the step back by itself. Only the
        // hours forward count: 1 + 1 = 7200 seconds.
        await OpenDays(again);
        Pass(1);
        Assert.Equal(left - 7200, (await again.Ask(new C_To_S_1009())).daily_refresh_time);
        Assert.Equal(2, await OpenDays(again));
    }

    private static async Task<int> OpenDays(SimulatedPlayer player) =>
        (await player.Profile()).attendance_normal!.Count(static day => day.is_receive > 0);
}
