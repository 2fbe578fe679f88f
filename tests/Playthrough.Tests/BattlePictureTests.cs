/*
 * Checks the camera of a running battle: where it stands, how much it shows and what a shake does
 * to it. Enter brings the player from the hall into a given stage, and the tests then answer the
 * first offers before they measure. Positions are compared in world units, and the conversions of
 * PositionTools serve to show that touches and cards still agree with the board.
 */
using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>How the board lies in the picture: it fits every window, large ones move along with the hero, and shaking moves nothing but the picture.</summary>
public sealed class BattlePictureTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    private static Camera Camera => PositionTools.MainCamera!;

    /// <summary>
    /// Puts the hero somewhere directly, without walking, so that the camera's reaction can be
    /// tested alone.
    /// </summary>
    private static Vector2 Hero
    {
        get => RoleManager.Instance.RoleObject!.WorldPosition;
        set => RoleManager.Instance.RoleObject!.WorldPosition = value;
    }

    /// <summary>
    /// The server's record is changed once the hall is there, as Current is needed for it, and
    /// before the stage is requested.
    /// </summary>
    private void Enter(int stage)
    {
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
            visit.Player.Purse.Add(ItemIds.Experience, 10_000_000);
        });
        GameManager.Instance.RequestStartStage(stage, () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 1), null, isAd: false);
        _player.WaitFor("UiGameMain");
    }

    /// <param name="width">How far the picture can move from the middle.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1001, 4, 0)]
    [InlineData(3001, 12, 12)]
    public void Only_on_large_boards_the_picture_goes_with_the_hero_and_never_beyond_their_edge(int stage, float width, float height)
    {
        Enter(stage);
        _player.WaitFor("UiGameMain/picks");
        _player.AnswerOffers();
        Hero = new Vector2(-2, 3);
        _player.Pass(2);
        // With the hero at (-2, 3) the camera belongs at (0, 0) on stage 1, at (-2, 0) on 1001 and
        // at (-2, 3) on 3001.
        AssertAt(Vector2.Clamp(Hero, new Vector2(-width, -height), new Vector2(width, height)));

        // He may move it also while the battle stands still, but not when he is asleep.
        GlobalData.Instance.Pause(this);
        Hero = new Vector2(100, -100);
        _player.Pass(3);
        AssertAt(new Vector2(width, -height));
        EventManager.sendEvent(EventName.Game_Role_Destroyed);
        Hero = Vector2.Zero;
        _player.Pass(1);
        AssertAt(new Vector2(width, -height));

        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
        // Checked without passing any time: the hall needs the camera in the middle at once.
        AssertAt(Vector2.Zero);

        static void AssertAt(Vector2 place) => Assert.InRange(Vector2.Distance(place, Camera.Object.Position), 0, 0.1f);
    }

    [Fact]
    public void The_whole_width_of_the_board_is_seen_in_every_window()
    {
        Enter(1);
        // The battle opens closer to the board, at 0.8 of the final half width: 7.2 instead of 9.
        Assert.Equal(9 * 0.8, Camera.HalfWidth, 0.2);
        _player.WaitFor("UiGameMain/picks");
        _player.AnswerOffers();
        foreach (var (width, height) in new[] { (720, 1440), (360, 640), (360, 800), (2560, 1440), (1080, 2340) })
        {
            _player.World.Screen.Resize(width, height);
            _player.Pass(0.1);
            Assert.Equal(9, Camera.HalfWidth, 0.01);
            // Cards over the board are as large as its cells.
            var canvas = _player.WaitFor("UiGameMain").GetAbove<Canvas>()!.Object;
            // A cell is one world unit wide, so the distance between the points for x = 1 and x =
            // 0 is its width on the canvas.
            var cell = canvas.ToLocal(PositionTools.WorldPointToUiPoint(Vector2.UnitX)) - canvas.ToLocal(PositionTools.WorldPointToUiPoint(Vector2.Zero));
            Assert.Equal(GlobalData.Instance.GridSize, cell.X, 0.01);
        }
    }

    [Theory]
    [InlineData(BoardShake.ShakeTier.Impact, 0.25, false)]
    [InlineData(BoardShake.ShakeTier.Collapse, 0.5, true)]
    public void A_shake_moves_the_picture_for_a_moment_and_nothing_else(BoardShake.ShakeTier tier, double seconds, bool grows)
    {
        Enter(1);
        _player.WaitFor("UiGameMain/picks");
        _player.AnswerOffers();
        var view = Camera.Get<SceneView>()!;
        // A shake still running from the start of the battle would be measured along with this
        // one.
        _player.WaitUntil(() => view.Offset == Vector2.Zero, "a quiet board");
        var place = PositionTools.WorldPointToScreenPoint(Vector2.One);
        // Shakes have to run on while the battle is paused.
        GlobalData.Instance.Pause(this);
        EventManager.sendEvent(EventName.Battle_Board_Shake, tier);
        var (farthest, largest) = (0f, 1f);
        // Looks at each frame until 0.05 seconds before the end, so for 0.25 seconds about 12
        // frames. The peaks are kept, since a single frame may happen to lie near zero.
        for (var left = seconds - 0.05; left > 0; left -= 1 / 60.0)
        {
            _player.Pass(1 / 60.0);
            (farthest, largest) = (Math.Max(farthest, view.Offset.Length()), Math.Max(largest, view.Magnification));
            // The conversion leaves the shake out, so a finger aims at the same cell throughout.
            Assert.Equal(place, PositionTools.WorldPointToScreenPoint(Vector2.One));
        }
        Assert.InRange(farthest, 0.05f, 0.35f);
        Assert.Equal(grows, largest > 1.01f);
        // Reaches past the end of the shake, after which offset and magnification must be back
        // exactly.
        _player.Pass(0.1);
        Assert.Equal((Vector2.Zero, 1), (view.Offset, view.Magnification));

        SettingsManager.CurrentSettings.openShock = false;
        EventManager.sendEvent(EventName.Battle_Board_Shake, tier);
        // Short enough that either shake would still be visible if the setting were ignored.
        _player.Pass(0.1);
        Assert.Equal((Vector2.Zero, 1), (view.Offset, view.Magnification));
    }
}
