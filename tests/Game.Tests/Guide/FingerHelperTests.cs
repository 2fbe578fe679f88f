/*
 * Checks when the drag hint closes, hides or stays, and that it holds the game's time only once.
 * Each test loads empty guide tables, registers the template and shows the hint through the screen
 * manager. Input is then posted as a press and a move, and Run lets the time pass that the hint
 * measures.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class FingerHelperTests
{
    private const string Template = """
        <Object>
          <UiFingerHelper textRoot="#tip" text="#tip" finger="#finger" joyStick="#stick" animator="#"/>
          <Animator/><Object name="tip"><Label/></Object><Object name="finger"/><Object name="stick"/>
        </Object>
        """;

    private readonly GuideScene _guide = new();

    private bool IsOpen => _guide.Scene.Manager.IsUiValid(UiConfig.UiFingerHelper);

    /// <summary>
    /// The columns are the time before the press, the length of the drag, and how long it is held.
    /// One pixel is too short to count; three pixels close the hint after 0.3 seconds but not after
    /// 0.1. When the drag begins as soon as the hint appears, one second is not enough, but four
    /// are.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1, true)]
    [InlineData(1, 3, 0.1, true)]
    [InlineData(1, 3, 0.3, false)]
    // He was on the move already.
    [InlineData(0, 3, 1, true)]
    [InlineData(0, 3, 4, false)]
    public void The_hint_goes_when_the_player_has_dragged_for_a_moment_even_in_a_pause(double seen, float pixels, double seconds, bool stays)
    {
        GuideScene.Load("");
        _guide.Scene.AddTemplate(UiConfig.UiFingerHelper, Template);
        _guide.Scene.Manager.Show<UiFingerHelper>(UiConfig.UiFingerHelper);
        // With the game paused, the hint must still measure the drag.
        GlobalData.Instance.Pause(this);
        _guide.Scene.Run(seen);
        _guide.Scene.Post(InputKind.PointerDown, new Vector2(100, 100));
        _guide.Scene.Post(InputKind.PointerMove, new Vector2(100 + pixels, 100));
        _guide.Scene.Run(seconds);
        Assert.Equal(stays, IsOpen);
    }

    [Fact]
    public void The_hint_holds_the_time_once_however_long_it_waits()
    {
        var pauses = 0;
        // Listens before the hint is shown, so that its first pause is counted; the 120 frames
        // after it must add none.
        EventManager.addEvent(EventName.Game_Pause, () => pauses++);
        GuideScene.Load("");
        _guide.Scene.AddTemplate(UiConfig.UiFingerHelper, Template);
        _guide.Scene.Manager.Show<UiFingerHelper>(UiConfig.UiFingerHelper);
        _guide.Scene.Run(2);
        Assert.Equal(1, pauses);
    }

    [Fact]
    public void The_hint_steps_aside_for_what_lies_over_the_field_and_takes_no_drag_there()
    {
        GlobalData.Instance.CurScene = SceneType.Game;
        GuideScene.Load("");
        _guide.Scene.AddTemplate(UiConfig.UiFingerHelper, Template);
        _guide.Scene.Manager.Show<UiFingerHelper>(UiConfig.UiFingerHelper);
        var hint = _guide.Scene.Manager.GetUi(UiConfig.UiFingerHelper)!.Object;
        var offer = UiScene.Place("offer", _guide.Scene.Canvas.Object);
        offer.Add<HitArea>();
        _guide.Scene.Post(InputKind.PointerDown, new Vector2(100, 100));
        _guide.Scene.Post(InputKind.PointerMove, new Vector2(200, 100));
        // This drag would close an uncovered hint. Under the offer it does not count, and the hint
        // turns transparent instead of closing, so it can return when the offer goes.
        _guide.Scene.Run(1);
        Assert.True(IsOpen);
        Assert.Equal(0, hint.Get<CanvasGroup>()!.Alpha);
        offer.SetActive(false);
        _guide.Scene.Run(0.1);
        Assert.Equal(1, hint.Get<CanvasGroup>()!.Alpha);
    }

    [Fact]
    public void The_pointer_at_a_card_stays_until_the_battle_ends()
    {
        GuideScene.Load("");
        _guide.Scene.AddTemplate(UiConfig.UiFingerHelper, Template);
        var card = UiScene.Place("card", _guide.Scene.Canvas.Object);
        _guide.Scene.Manager.Show<UiFingerHelper>(UiConfig.UiFingerHelper, finger => finger.ShowTowerCardDragUp(card.Box!, "drag"));
        _guide.Scene.Post(InputKind.PointerDown, new Vector2(100, 100));
        _guide.Scene.Post(InputKind.PointerMove, new Vector2(300, 100));
        // A drag of 200 pixels for a second would close the plain hint; the one for a card ignores
        // it and ends with Game_Over.
        _guide.Scene.Run(1);
        Assert.True(IsOpen);
        EventManager.sendEvent(EventName.Game_Over, GameOverState.NormalEnd);
        Assert.False(IsOpen);

        // One that comes too late neither stays nor holds the time.
        _guide.Scene.Manager.Show<UiFingerHelper>(UiConfig.UiFingerHelper);
        _guide.Scene.Run(0.1);
        Assert.Equal((false, false), (IsOpen, GlobalData.Instance.IsPaused));
    }
}
