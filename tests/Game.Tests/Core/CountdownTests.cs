/*
 * Drives one Countdown with a clock moved by hand and collects its reports in _told. The nested
 * Begin sets _end and starts the countdown, while Pass moves the clock before it runs each frame.
 * Later expectations slice _told from where the one before stopped.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class CountdownTests
{
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly List<string> _told = [];
    private Deadline _end;

    [Fact]
    public void A_countdown_goes_on_while_its_screen_is_hidden_and_tells_each_end_once()
    {
        var screen = new SceneObject("screen").Add<CountingScreen>();
        Countdown countdown = new(() => _end.Left, left => _told.Add($"{left}"), () => _told.Add("over"));
        Begin(2);
        screen.Object.SetActive(false);
        Pass(4);
        Assert.Equal(["2", "1", "0", "over"], _told);

        // Who asks for a new moment may hear of the old one again.
        Begin(0);
        // Begin(0) reports 0 within Start, but this restart comes before any frame, so its "over"
        // is never told.
        Begin(1);
        Pass(2);
        Assert.Equal(["0", "1", "0", "over"], _told[4..]);

        Begin(9);
        screen.Object.Destroy();
        Pass(2);
        Assert.Equal(["9"], _told[8..]);

        void Begin(long seconds)
        {
            _end = new Deadline(seconds);
            countdown.Start(screen);
        }
    }

    private void Pass(int seconds)
    {
        for (var i = 0; i < seconds; i++)
        {
            _time.Advance(1);
            World.Current.Frame(null);
        }
    }

    private sealed class CountingScreen : Component;
}
