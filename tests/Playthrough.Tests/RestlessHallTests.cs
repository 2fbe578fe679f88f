using System.Diagnostics;
using System.Reflection;
using Desktop;
using Game;
using MessageStruct;

namespace Playthrough.Tests;

/// <summary>
/// Somebody taps fast on whatever he sees in the hall, most of all on what he has not pressed yet, while the line is slow and stands
/// still again and again. When all is answered the game has what the server has.
/// </summary>
public sealed class RestlessHallTests : IDisposable
{
    /// <summary>Seconds. What is asked meanwhile may be given up after 15, and is answered all the same.</summary>
    private const int LongestStandstill = 19;

    /// <summary>Times that go by, and the line-ups not in use, which the game hears of when it needs them.</summary>
    private static readonly string[] _notCompared =
    [
        nameof(UserData.NoAds), nameof(UserData.DoubleExp), nameof(UserData.GameSpeedUp), nameof(UserData.StaminaNextRecoverAt),
        nameof(UserData.SweepNextRecoverAt), nameof(UserData.LoadoutSlots),
    ];

    private static readonly bool _isLong = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1";

    private readonly TestPlayer _player = new();
    private SlowLine _line = null!;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, _isLong ? 20 : 2)];

    public void Dispose() => _player.Dispose();

    [Theory]
    [MemberData(nameof(Seeds))]
    public void However_fast_the_taps_and_slow_the_answers_the_game_has_what_the_server_has(int seed)
    {
        Random random = new(seed);
        var goesOnAt = 0.0;
        SocketManager.CreateSocket = address => _line = new SlowLine(
            address, _player.World, () => Math.Max(random.NextDouble() / 2, goesOnAt - _player.World.Clock.RealTime));
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
        List<string> taps = [];
        for (var left = _isLong ? 400 : 150; left > 0; left--)
        {
            if (left % 10 == 0)
            {
                goesOnAt = _player.World.Clock.RealTime + LongestStandstill * random.NextDouble();
            }
            if (!HallButtons.CloseReward(_player) && HallButtons.Find(_player.World) is { Length: > 0 } buttons)
            {
                var chosen = buttons.MinBy(button => taps.Count(button.Path.Equals) + 4 * random.NextDouble())!;
                for (var times = random.Next(3); times >= 0; times--)
                {
                    taps.Add(chosen.Path);
                    _player.TapPixel(TestPlayer.PixelOf(chosen));
                    Pass(0.1);
                }
            }
            Pass(random.NextDouble() * (random.Next(12) == 0 ? 3 : 0.5));
        }
        Pass(2 * LongestStandstill);
        Assert.Equal(NetState.Connected, SocketManager.Instance.State);

        var game = Describe();
        _player.Game.ReadProfile();
        var server = Describe();
        Assert.True(game.SequenceEqual(server), $"""
            The game has   {string.Join("\n", game.Except(server))}
            the server has {string.Join("\n", server.Except(game))}
            after {string.Join(", ", taps)}
            """);
    }

    /// <summary>Time goes by in the game, but not while the server works.</summary>
    private void Pass(double seconds)
    {
        for (; seconds > 0; seconds -= GameRun.Frame)
        {
            for (var patience = Stopwatch.StartNew(); _line.IsServerBusy; Thread.Sleep(1))
            {
                Assert.True(patience.Elapsed.TotalSeconds < 20, "The server does not answer.");
                _player.Game.Host.Frame(null);
            }
            _player.Pass(GameRun.Frame);
        }
    }

    /// <summary>One line for each thing. Their order means nothing.</summary>
    private static List<string> Describe() =>
    [
        .. from property in typeof(UserData).GetProperties(BindingFlags.Public | BindingFlags.Instance)
           where !_notCompared.Contains(property.Name)
           let value = property.GetValue(UserManager.Current!)
           from thing in value is string or null ? [value] : (value as System.Collections.IEnumerable)?.Cast<object?>() ?? [value]
           let line = $"{property.Name}: {(thing == null ? "" : MessageJson.Write(thing))}"
           orderby line
           select line,
    ];
}
