using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>
/// Players are logged out at any moment: by another computer, or because their time is over. What the game remembers of them, or waits for in
/// their name, goes with them.
/// </summary>
public sealed class LogoutTests : IDisposable
{
    private const int Sessions = 12;
    private const int Taps = 30;

    /// <summary>A login alone asks for a third of them.</summary>
    private const int MostAnswers = 60;

    /// <summary>They remember what concerns this computer or all players, and payments that go on when the same player comes back.</summary>
    private static readonly string[] _lasting =
    [
        nameof(AudioManager), nameof(DotSystem), nameof(PostManager), nameof(IapProductManager), $"{nameof(RankManager)}.m_nextCounts",
        $"{nameof(RankManager)}.<{nameof(RankManager.LastResponseRankType)}>",
    ];

    private readonly TestPlayer _player = new();

    /// <summary>So many more questions get an answer.</summary>
    private int _answers = int.MaxValue;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 20 : 2)];

    public void Dispose() => _player.Dispose();

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_restless_player_leaves_no_more_behind_than_a_quiet_one(int seed)
    {
        Random random = new(seed);
        SocketManager.CreateSocket = address => new DeafLine(address, _player.World.MainLoop, _ => --_answers < 0);
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
        _player.WaitForServer();
        var quiet = LogOut();
        SortedSet<string> left = [];
        for (var session = 0; session < Sessions; session++)
        {
            _player.Tap("UiLogin:btnRealVisitor");
            // The first ones do not even get into the hall.
            _answers = session < 4 ? session : random.Next(MostAnswers);
            _player.WaitUntil(() => _answers < 0 || _player.Find("UiHallMain") != null, "the hall");
            for (var taps = 0; taps < Taps; taps++)
            {
                if (!HallButtons.CloseReward(_player) && HallButtons.Find(_player.World) is { Length: > 0 } buttons)
                {
                    _player.TapPixel(TestPlayer.PixelOf(buttons[random.Next(buttons.Length)]));
                }
                _player.Pass(0.2 * random.NextDouble());
            }
            var restless = LogOut();
            left.UnionWith(restless.Except(quiet).Concat(quiet.Except(restless)));
        }
        left.RemoveWhere(static line => Array.Exists(_lasting, line.StartsWith));
        Assert.Empty(left);
    }

    /// <returns>What the game remembers then.</returns>
    private HashSet<string> LogOut()
    {
        LoginManager.Instance.ReturnToInitialLogin();
        _answers = int.MaxValue;
        var button = _player.WaitFor("UiLogin:btnRealVisitor");
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "the line");
        // The platform's own windows stay, as on a phone.
        while (!_player.World.Pointers.HitAt(TestPlayer.PixelOf(button))!.Object.IsIn(button))
        {
            _player.PressKey(Key.Escape);
            _player.Pass(1);
        }
        return ServiceMemory.Describe(_player.World);
    }
}
