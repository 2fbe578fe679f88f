/*
 * Checks that a hold-up of 30 seconds moves game time by LongestStep * Speed = 0.2 only, while
 * RealStep still tells all 30.
 */
namespace Engine.Tests;

public sealed class ClockTests
{
    [Fact]
    public void Game_time_does_not_leap_when_the_program_was_held_up()
    {
        var time = new ManualTime();
        var clock = new World(time).Clock;
        clock.LongestStep = 0.1f;
        clock.Speed = 2;
        time.Advance(30);
        World.Current.Frame(null);
        Assert.Equal((0.2f, 30f), (clock.Step, clock.RealStep));
        Assert.Equal(0.2, clock.Time, 6);
    }
}
