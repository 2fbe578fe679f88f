
namespace Playthrough.Tests;

/// <summary>Somebody taps whatever he sees in the hall. In whatever order things happen, the badges tell the truth.</summary>
public sealed class BadgeTests : IDisposable
{
    /// <summary>Seconds in which a badge may still be wrong, such as one of a gift that has just become ready.</summary>
    private const double Delay = 1.5;

    private static readonly bool _isLong = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1";

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    public static TheoryData<int> Seeds => _isLong ? [1, 2, 3, 4, 5, 6] : [1];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_tap_leaves_a_badge_that_is_wrong(int seed)
    {
        Random random = new(seed);
        List<string> taps = [];
        _player.WaitFor("UiHallMain");
        if (seed % 2 == 1)
        {
            _player.Game.GiveEverything();
        }
        for (var left = _isLong ? 400 : 60; left > 0; left--)
        {
            _player.Pass(0.6);
            _player.WaitForServer();
            _player.Pass(0.4);
            if (Badges.FindLies(_player.World) is { Length: > 0 } lies)
            {
                _player.Pass(Delay);
                Assert.True(!lies.Intersect(Badges.FindLies(_player.World)).Any(), $"{string.Join(", ", lies)} after {string.Join(", ", taps.TakeLast(5))}");
            }
            if (!HallButtons.CloseReward(_player) && HallButtons.Find(_player.World) is { Length: > 0 } buttons)
            {
                var chosen = buttons[random.Next(buttons.Length)];
                taps.Add(chosen.Path);
                _player.TapPixel(TestPlayer.PixelOf(chosen));
            }
        }
        Assert.NotEmpty(taps);
    }
}
