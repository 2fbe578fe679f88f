using System.Numerics;
using Desktop;
using Desktop.Bots;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>
/// Taps all the time, on whatever can be pressed and beside it. An older brother plays the cards meanwhile, so that the battle gets far,
/// and keeps the child from giving up.
/// </summary>
internal sealed class ImpatientChild(TestPlayer player, int seed)
{
    private const double BetweenTaps = 0.3;
    private const int FramesBetweenLooks = 15;

    // Seconds of the frame clock: without anything to tap, and with taps that end nothing.
    private const double MostStill = 10;
    private const double MostPatience = 90;

    /// <summary>Seconds of the battle. Whoever is not done by then never will be.</summary>
    private const double LongestBattle = 20 * 60;

    private const int TapsToTell = 8;

    private readonly Random _dice = new(seed);
    private readonly Bot _brother = Bot.Named("fair", seed);
    private readonly Queue<string> _taps = [];
    private double _nextTap;

    private double Now => player.World.Clock.RealTime;

    /// <summary>Until the battle is decided, or for so many seconds.</summary>
    /// <returns>How the battle has stood still; null when it never did.</returns>
    public string? Play(double most = double.PositiveInfinity)
    {
        var end = Now + most;
        var (moved, asked, lastTime) = (Now, Now, 0f);
        for (var frame = 0; !GameManager.Instance.End.HasBegun && Now < end; frame++)
        {
            Act();
            player.Pass(GameRun.Frame);
            if (frame % FramesBetweenLooks != 0 && !SocketManager.Instance.IsWaiting)
            {
                continue;
            }
            // The server lives in real time and shall not seem to be gone.
            Thread.Sleep(1);
            var time = GameStateManager.Instance.CurTime;
            moved = time == lastTime ? moved : Now;
            asked = time == lastTime && !IsAsked() ? asked : Now;
            lastTime = time;
            var fault = Now - asked > MostStill ? "stands still and asks nothing"
                : Now - moved > MostPatience ? "stands still whatever one taps"
                : time > LongestBattle ? "never ends"
                : null;
            if (fault != null)
            {
                return $"After {time:0} s it {fault}. Shown: {string.Join(", ", player.Game.ShownScreens)}. Tapped last: {string.Join(", ", _taps)}.";
            }
        }
        return null;
    }

    private void Act()
    {
        if (!GlobalData.Instance.IsPaused)
        {
            _brother.Play(GameManager.Instance.Hand);
        }
        // When nothing moves and nothing is asked he wonders: what he would open himself now would only hide the fault.
        if (Now < _nextTap || (player.World.Clock.Speed == 0 && !IsAsked()))
        {
            return;
        }
        _nextTap = Now + BetweenTaps * (0.5 + _dice.NextDouble());
        var screen = player.World.Screen;
        var pixel = new Vector2(_dice.NextSingle() * screen.Width, _dice.NextSingle() * screen.Height);
        if (_dice.Next(3) > 0 && Buttons() is { Count: > 0 } buttons)
        {
            pixel = TestPlayer.PixelOf(buttons[_dice.Next(buttons.Count)].Object);
        }
        if (player.World.Pointers.HitAt(pixel)?.Object is { } hit && !GivesUp(hit))
        {
            _taps.Enqueue(hit.Path);
            if (_taps.Count > TapsToTell)
            {
                _taps.Dequeue();
            }
            player.TapPixel(pixel);
        }
    }

    /// <summary>Something lies over the battle that can be pressed.</summary>
    private bool IsAsked() => Buttons().Exists(static button =>
        button.Object.GetAbove<UiGameMain>() == null || button.Object.GetAbove<UiGameBuffView>() != null);

    private List<Button> Buttons() => player.World.FindAll<Button>().FindAll(button =>
        button.IsRunning && button.Interactable && player.World.Pointers.HitAt(TestPlayer.PixelOf(button.Object))?.Object.IsIn(button.Object) == true);

    private bool GivesUp(SceneObject hit) => new[] { "UiGameSetting:btnLeave", "UiGameRevival:abandonBtn" }
        .Any(way => player.Find(way) is { } button && hit.IsIn(button));
}
