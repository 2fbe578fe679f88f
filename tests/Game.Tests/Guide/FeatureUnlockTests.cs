/*
 * Checks how features open, how the popup with the news presents them, and how guides follow. The
 * constructor logs a player in, opens the hall and loads tables in which quest and ability wait
 * for the event battle_stage_1_clear. Tests then send that event or import progress, and call
 * TryPlayPendingUnlockPresentation to let the next popup or guide begin. Popup and ShownName read
 * the result from the screen, while GuideManager tells which guide is running.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class FeatureUnlockTests
{
    /// <summary>
    /// The two buttons differ in their feature: quest is absent from the row until it opens,
    /// ability stands there under a lock. The locks lie outside the row, so they are separate from
    /// the content they cover.
    /// </summary>
    private const string Hall = """
        <Object><Object name="row" rect="0 0 700 100">
          <Object name="hidden" rect="0 0 100 100">
            <ComFeatureUnlockButtonState featureKey="quest" lockIcon="#lock1" lockBlocker="#lock1" contentRoot="#row/hidden" icon="#row/hidden/icon"/>
            <Object name="icon"><Image/></Object>
          </Object>
          <Object name="locked" rect="200 0 100 100">
            <ComFeatureUnlockButtonState featureKey="ability" lockIcon="#lock2" lockBlocker="#lock2" contentRoot="#row/locked" icon="#row/locked/icon"/>
            <Object name="icon"><Image/></Object>
          </Object>
        </Object><Object name="lock1"/><Object name="lock2"/></Object>
        """;

    private const string News = """
        <Object>
          <UiFeatureUnlock backgroundCanvasGroup="#back" buttonRoot="#button" buttonVisualRoot="#button/visual" btnConfirm="#ok" titleText="#title"
            featureNameText="#name"/>
          <Object name="back"><CanvasGroup/></Object>
          <Object name="button" size="100"><Object name="visual" size="100"/></Object>
          <Object name="title"/><Object name="name"><Label/></Object>
          <Object name="ok" rect="200 900 200 100"><Image hits="true"/></Object>
        </Object>
        """;

    private readonly GuideScene _guide = new();

    public FeatureUnlockTests()
    {
        _guide.Scene.AddTemplate(UiConfig.UiFeatureUnlock, News);
        GuideScene.LogIn();
        GlobalData.Instance.CurScene = SceneType.Hall;
        _guide.Open(UiConfig.UiHallMain);
        // The guide's step names UiHallMain, which has just been opened, and the event "seen",
        // with which a test ends it. Only picnic does not depend on the battle event.
        GuideScene.Load("1,guide_quest,4,,,,,4,,", "11,1,1,2,UiHallMain,root/a,1,0,,3,seen,0", """
            1,quest,3,battle_stage_1_clear,1,1,yes
            2,ability,3,battle_stage_1_clear,2,0,yes
            3,picnic,2,1,2,0,
            """);
    }

    private static FeatureUnlockManager Features => FeatureUnlockManager.Instance;

    /// <summary>
    /// Null stands for "no news on the screen", so the tests can assert on it directly.
    /// </summary>
    private SceneObject? Popup => _guide.Scene.Manager.IsUiValid(UiConfig.UiFeatureUnlock) ? _guide.Scene.Manager.GetUi(UiConfig.UiFeatureUnlock)!.Object : null;

    private string ShownName => Popup?.Find("name")!.Get<Label>()!.Text ?? "";

    private void Confirm()
    {
        // The button is still inactive after one second, so a tap has to wait longer. The run
        // after the tap gives the popup time to close.
        _guide.Scene.Run(1.3);
        _guide.Scene.Tap(Popup!.Find("ok")!);
        _guide.Scene.Run(0.6);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guide_that_could_not_begin_before_the_program_ended_comes_in_the_next_run(bool hasSeenIt)
    {
        // The popup counts as played, so none may appear again; whether the guide begins depends
        // only on the guide's own progress, imported next.
        Features.ImportProgress([new FeatureUnlockProgressData("quest", IsUnlocked: true, HasPlayedPopup: true)]);
        GuideTaskManager.Instance.ImportProgress([new GuideTaskProgressData("guide_quest", hasSeenIt)]);
        Features.TryPlayPendingUnlockPresentation();
        Assert.Null(Popup);
        Assert.Equal(hasSeenIt ? "" : "guide_quest", GuideManager.Instance.GetCurrentGuideKey());
    }

    [Fact]
    public void What_opened_without_a_word_brings_no_guide_in_the_next_run_either()
    {
        GuideScene.LogIn(stage: 9);
        Features.ReconcileUnlocksByCurrentProgress();
        // Export and import stand for the end of one run and the start of the next. The guide was
        // never marked as seen here, yet none may start, because the feature opened without a
        // popup.
        Features.ImportProgress(Features.ExportProgress());
        Features.TryPlayPendingUnlockPresentation();
        Assert.Equal("", GuideManager.Instance.GetCurrentGuideKey());
    }

    [Fact]
    public void News_wait_for_rewards_and_come_one_after_another_with_their_guides_between()
    {
        // From here the news are held back: neither the battle event nor the open reward window
        // lets them through. Closing that window brings the first popup without another call.
        Features.NotifyStageEndRewardClaimRequested();
        GuideManager.Instance.NotifyGameEvent("battle_stage_1_clear");
        Features.TryPlayPendingUnlockPresentation();
        Assert.Null(Popup);
        _guide.Open(UiConfig.UiGetReward);
        Features.TryPlayPendingUnlockPresentation();
        Assert.Null(Popup);
        _guide.Close(UiConfig.UiGetReward);
        Assert.Equal("quest", ShownName);
        // The feature has opened, but it stays unusable until its popup has been confirmed.
        Assert.False(Features.IsFeatureInteractable("quest"));
        _guide.Scene.Run(1);
        Assert.False(Popup!.Find("ok")!.ActiveSelf);
        Confirm();
        Assert.True(Features.IsFeatureInteractable("quest"));
        Assert.Equal("guide_quest", GuideManager.Instance.GetCurrentGuideKey());
        Assert.Null(Popup);

        // Ends the guide for quest; only then may the news about ability come.
        GuideManager.Instance.NotifyGameEvent("seen");
        Features.TryPlayPendingUnlockPresentation();
        Assert.Equal("ability", ShownName);
    }

    [Fact]
    public void News_that_are_faster_than_the_bar_show_its_button_later()
    {
        _guide.Scene.AddTemplate(UiConfig.UiWindowBottomBar, Hall);
        (Features.GetConfig("quest")!.PageTarget, Features.GetConfig("quest")!.NodePath) = (UiConfig.UiWindowBottomBar.name, "row/hidden");
        GuideManager.Instance.NotifyGameEvent("battle_stage_1_clear");
        Features.TryPlayPendingUnlockPresentation();
        _guide.Scene.Run(1);
        var picture = Popup!.Find("button/visual")!;
        // The popup is already open, but the bar with the button has not been opened, so there is
        // no picture to show yet. Opening the bar must add it to the same popup.
        Assert.Empty(picture.Children);
        _guide.Open(UiConfig.UiWindowBottomBar);
        Assert.Single(picture.Children);
    }

    [Fact]
    public void A_guide_waits_until_the_player_can_do_what_it_shows()
    {
        const int gearKey = 1021;
        // Replaces the constructor's tables with a guide that needs a key in the player's items.
        // The battle event alone must not start it.
        GuideScene.Load("1,guide_stage1_chest,4,,,,,4,,", "11,1,1,2,UiHallMain,root/a,1,0,,3,seen,0", "1,quest,3,battle_stage_1_clear,1,1,");
        GuideManager.Instance.NotifyGameEvent("battle_stage_1_clear");
        Features.TryPlayPendingUnlockPresentation();
        Assert.False(GuideManager.Instance.IsGuideRunning());
        UserManager.Current!.SetItemList([new Item { tid = gearKey, num = 1 }]);
        // Opening and closing a window gives the waiting guide a new occasion to begin, now that
        // the key is there.
        _guide.Open(UiConfig.UiMenu);
        _guide.Close(UiConfig.UiMenu);
        Assert.Equal("guide_stage1_chest", GuideManager.Instance.GetCurrentGuideKey());
    }

    [Fact]
    public void A_hidden_button_keeps_its_place_for_the_news_and_a_locked_one_says_why()
    {
        _guide.Scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        var hall = _guide.Scene.Read("hall", Hall).Make(_guide.Scene.Canvas.Object, active: true);
        var (hidden, locked) = (hall.Find("row/hidden")!, hall.Find("row/locked")!);
        Assert.Equal((false, true, true), (hidden.ActiveSelf, locked.ActiveSelf, hall.Find("lock2")!.ActiveSelf));

        GuideManager.Instance.NotifyGameEvent("battle_stage_1_clear");
        // Active but fully transparent: the button takes its place in the row at once and becomes
        // visible only when its popup has been played. The lock of ability stays just as long.
        Assert.Equal((true, 0), (hidden.ActiveSelf, hidden.Get<CanvasGroup>()!.Alpha));
        Assert.True(hall.Find("lock2")!.ActiveSelf);
        Features.SetPopupPlayed("quest");
        Features.SetPopupPlayed("ability");
        Assert.Equal(1, hidden.Get<CanvasGroup>()!.Alpha);
        Assert.False(hall.Find("lock2")!.ActiveSelf);
    }

    /// <summary>
    /// Being at stage 2 means that stage 1 is cleared, so quest is open; at stage 1 it is not.
    /// Stage 4002 must not count as progress past stage 1, although its number is higher.
    /// </summary>
    [Theory]
    [InlineData(2, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(4002, 5, false)]
    public void What_was_earned_before_opens_without_a_word(int stage, int wave, bool hasQuests)
    {
        GuideScene.LogIn(stage, wave);
        Features.ReconcileUnlocksByCurrentProgress();
        Features.TryPlayPendingUnlockPresentation();
        Assert.Null(Popup);
        Assert.Equal(hasQuests, Features.IsFeatureInteractable("quest"));
        Assert.True(Features.IsFeatureInteractable("picnic"));
    }
}
