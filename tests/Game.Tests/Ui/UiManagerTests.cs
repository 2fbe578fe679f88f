/*
 * Checks how the UI manager opens, covers, raises, hides and destroys screens, by showing small
 * UiBase subclasses in a UiScene and looking at their state. The constructor registers templates
 * for the five shared configurations; a test that opens a further one adds its template first,
 * unless the missing template is the point. Tests then call Show and Hide on the manager, let
 * animations progress with Run or Pass on the scene, and compare either IsValid and IsLostFocus of
 * the screens or the ordered "show X" and "hide X" entries in the scene's Events. An entry is
 * recorded when an opening or closing has ended, not when it was asked for.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>
/// xUnit runs the tests of one collection one after another. That matters here, because
/// EventManager and UiToast are reached through static members, which tests running side by side
/// would share.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class UiManagerTests
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no screen or event of one test
    /// reaches the next through this field.
    /// </summary>
    private readonly UiScene _scene = new();

    private static readonly UiConfigStruct Page1 = new("Page1", AssetBundleName.Common, UiViewType.Window);
    private static readonly UiConfigStruct Page2 = new("Page2", AssetBundleName.Common, UiViewType.Window);
    private static readonly UiConfigStruct Page3 = new("Page3", AssetBundleName.Common, UiViewType.Window);
    /// <summary>
    /// With canLostFocus false the popup stays visible when another screen opens above it in the
    /// same layer.
    /// </summary>
    private static readonly UiConfigStruct Popup = new("Popup", AssetBundleName.Common, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    private static readonly UiConfigStruct Notice = new("Notice", AssetBundleName.Common, UiViewType.Systeam);

    public UiManagerTests()
    {
        // The configurations are static, but the templates belong to the scene, so they have to be
        // registered anew for each test.
        foreach (var config in new[] { Page1, Page2, Page3, Popup, Notice })
        {
            _scene.AddTemplate(config);
        }
    }

    private UiManager Manager => _scene.Manager;

    private sealed class Screen : UiBase
    {
        /// <summary>
        /// Counts real openings. Raising a screen that is already shown, or uncovering a page when
        /// the one above it closes, leaves the number as it was.
        /// </summary>
        public int Shown;

        protected override void OnShow() => Shown++;
    }

    /// <summary>
    /// Fails while it is being set up. The text "no button" is looked for in the log later, to
    /// prove that the cause is reported along with the screen.
    /// </summary>
    private sealed class BrokenScreen : UiBase
    {
        public override void Init(UiConfigStruct config) => throw new InvalidOperationException("no button");
    }

    /// <summary>Nothing but the dark sheet around a window.</summary>
    private sealed class ScreenOnMask : UiBase
    {
        public override void Init(UiConfigStruct config)
        {
            // The base call comes first because the next line needs m_root to be set. CloseBy gets
            // the screen's whole object, so a tap on that object closes the screen.
            base.Init(config);
            CloseBy(m_root!, Object);
        }
    }

    /// <summary>Refuses to be hidden by others.</summary>
    private sealed class StubbornScreen : UiBase
    {
        /// <summary>
        /// Runs when the hiding has ended, so the screen is visible again although its hide event
        /// was recorded.
        /// </summary>
        protected override void OnHideActionEnd() => SetVisible(true);
    }

    /// <summary>Comes and goes in its own way.</summary>
    private sealed class OwnWayScreen : UiBase
    {
        /// <summary>
        /// Holds the callback of the latest transition, be it a showing or a hiding. The manager
        /// takes that transition as ended once the test invokes it, so the test decides how long it
        /// lasts.
        /// </summary>
        public Action? Ended;

        protected override void OnAnythingActionShow(Action? call) => Ended = call;

        protected override void OnAnythingActionHide(Action? call) => Ended = call;
    }

    /// <summary>
    /// Relies on the callback running before Manager.Show returns. If loading failed or finished
    /// later, the result would be null in spite of its type, and the calling test would stop at its
    /// first use.
    /// </summary>
    private Screen Show(UiConfigStruct config)
    {
        Screen? shown = null;
        Manager.Show<Screen>(config, screen => shown = screen);
        return shown!;
    }

    /// <summary>
    /// A second Show returns the same object and leaves Shown at 1. Notice is recorded before
    /// Popup, though it was opened later, because Popup's entry waits for its pop animation. Hide
    /// keeps the object loaded, so HasUi stays true and the next Show reuses it, bringing Shown to
    /// 2.
    /// </summary>
    [Fact]
    public void A_screen_is_loaded_once_and_only_raised_while_it_is_shown()
    {
        var popup = Show(Popup);
        Show(Notice);
        Assert.Same(popup, Show(Popup));
        Assert.Equal(1, popup.Shown);
        _scene.Run(0.2);
        Assert.Equal(["show Notice", "show Popup"], _scene.Events);

        Manager.Hide(Popup);
        Assert.False(Manager.IsUiValid(Popup));
        Assert.True(Manager.HasUi(Popup));
        Assert.Equal("hide Popup", _scene.Events[^1]);
        Show(Popup);
        Assert.Equal(2, popup.Shown);
    }

    /// <summary>
    /// The screens are opened in the order Systeam, Window, Pop, so a manager that just appended
    /// each new layer would fail here.
    /// </summary>
    [Fact]
    public void Layers_lie_in_their_order_whichever_comes_first()
    {
        Show(Notice);
        Show(Page1);
        Show(Popup);
        Assert.Equal(["Window", "Pop", "Systeam"], Manager.Object.Children.Select(layer => layer.Name));
    }

    /// <summary>
    /// Each page covers the one before it, and closing the top page uncovers one page, not the
    /// whole pile. The last check shows that coming back does not run OnShow again.
    /// </summary>
    [Fact]
    public void A_page_covers_the_others_and_gives_back_what_lay_directly_below()
    {
        Screen[] pages = [Show(Page1), Show(Page2), Show(Page3)];
        Assert.Equal([false, false, true], pages.Select(page => page.IsValid()));
        Assert.Equal([true, true, false], pages.Select(page => page.IsLostFocus()));

        Manager.Hide(Page3);
        Assert.Equal([false, true, false], pages.Select(page => page.IsValid()));
        Manager.Hide(Page2);
        Assert.Equal([true, false, false], pages.Select(page => page.IsValid()));
        Assert.Equal([1, 1, 1], pages.Select(page => page.Shown));
    }

    [Fact]
    public void What_a_lasting_popup_covers_comes_back_after_it_and_not_after_those_above_it()
    {
        // The index gives the names Popup0, Popup1 and Popup2, with canLostFocus true, false and
        // true. Popup0 gives way to Popup1, which stays visible under Popup2. Closing Popup2 must
        // therefore not bring back Popup0; closing Popup1 does.
        UiConfigStruct[] configs = [.. new[] { true, false, true }.Select(
            static (gives, place) => new UiConfigStruct($"Popup{place}", AssetBundleName.Common, UiViewType.Pop, canLostFocus: gives))];
        Array.ForEach(configs, config => _scene.AddTemplate(config));
        Screen[] popups = [.. configs.Select(Show)];
        Manager.Hide(configs[2]);
        Assert.Equal([false, true, false], popups.Select(static popup => popup.IsValid()));
        Manager.Hide(configs[1]);
        Assert.True(popups[0].IsValid());
    }

    [Fact]
    public void What_is_hidden_while_another_covers_it_is_no_longer_covered()
    {
        Screen[] pages = [Show(Page1), Show(Page2), Show(Page3)];
        // Page2 is hidden while Page3 covers it, so it loses its covered mark, while Page1 keeps
        // its own. Clearing everything then removes that mark too.
        Manager.Hide(Page2);
        Assert.Equal([true, false], pages[..2].Select(static page => page.IsLostFocus()));
        Manager.HideAllExcept();
        Assert.False(pages[0].IsLostFocus());
    }

    [Fact]
    public void Who_asks_for_a_screen_of_another_class_gets_nothing()
    {
        // The list takes nulls on purpose: with the wrong class both Show and Load still run their
        // callback, but with null. Three entries prove that no callback was dropped, and the popup
        // that is already open stays open.
        List<UiBase?> got = [Show(Popup)];
        Manager.Show<OwnWayScreen>(Popup, got.Add);
        Manager.Load<OwnWayScreen>(Popup, got.Add);
        Assert.Equal([true, false, false], got.Select(static screen => screen != null));
        Assert.True(Manager.IsUiValid(Popup));
    }

    [Fact]
    public void A_screen_may_appear_and_leave_in_its_own_way()
    {
        // UiActionType.Anything hands both transitions to the screen's own overrides. The show
        // event, and later the end of IsValid, wait until the stored callback is invoked.
        UiConfigStruct config = new("Own", AssetBundleName.Common, UiViewType.Pop, UiActionType.Anything);
        _scene.AddTemplate(config);
        OwnWayScreen? screen = null;
        Manager.Show<OwnWayScreen>(config, shown => screen = shown);
        Assert.Empty(_scene.Events);
        screen!.Ended!();
        Assert.Equal(["show Own"], _scene.Events);
        screen.Hide(UiActionType.Anything);
        Assert.True(screen.IsValid());
        screen.Ended!();
        Assert.Equal(["show Own", "hide Own"], _scene.Events);
    }

    [Fact]
    public void Two_popups_of_the_same_moment_do_not_hide_each_other()
    {
        // Both popups open before any time passes, so their animations run together. If the first
        // hid its neighbours at the end of its own opening, the second would be gone too; the
        // later one has to remain.
        UiConfigStruct[] popups = [.. new[] { "First", "Second" }.Select(static name => new UiConfigStruct(name, AssetBundleName.Common, UiViewType.Pop, UiActionType.Pop))];
        Array.ForEach(popups, popup => _scene.AddTemplate(popup));
        Screen[] shown = [.. popups.Select(Show)];
        _scene.Run(0.2);
        Assert.Equal([false, true], shown.Select(static screen => screen.IsValid()));
    }

    [Fact]
    public void A_toast_hides_no_dialog()
    {
        // UiToast opens its own configuration from the UiConfig table, so the scene needs a
        // template for that one as well. The check runs both ways: the toast leaves the dialog
        // visible, and raising the dialog leaves the toast visible.
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        var notice = Show(Notice);
        UiToast.ShowContent("saved");
        _scene.Run(0.2);
        Assert.True(notice.IsValid());
        Show(Notice);
        Assert.True(Manager.IsUiValid(UiConfig.UiToast));
    }

    [Fact]
    public void The_player_sees_what_opens_or_changes_by_itself_before_he_can_press_it()
    {
        Manager.Show<ScreenOnMask>(Popup);
        // What opens can hold the game up.
        _scene.Pass(2);
        // Two seconds in one Pass right after opening do not make the screen pressable, whereas a
        // second of Run does. A long hold-up while loading therefore does not use up the time the
        // player gets to look.
        Assert.False(CanPress());
        _scene.Run(1);
        Assert.True(CanPress());
        // Showing a screen that is already open starts the waiting time again.
        Manager.Show<ScreenOnMask>(Popup);
        Assert.False(CanPress());

        // Closing one thing is no wish for the next.
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, _ => Manager.Show<ScreenOnMask>(Notice));
        // The tap closes Popup, and the listener opens Notice from within that hide event. Notice
        // gets its own waiting time, although the player has just tapped.
        _scene.Tap(Manager.GetUi(Popup)!.Object);
        Assert.True(Manager.IsUiValid(Notice));
        Assert.False(CanPress());

        bool CanPress()
        {
            Vector2 middle = new(360, 720);
            // Something has to be hit at this point; otherwise a null from PressableAt could also
            // mean that no screen was there at all.
            Assert.NotNull(_scene.World.Pointers.HitAt(middle));
            return _scene.World.Pointers.PressableAt(middle) != null;
        }
    }

    [Fact]
    public void A_double_click_does_not_close_what_it_has_opened()
    {
        var opener = UiScene.Place("opener", _scene.Canvas.Object);
        // Puts the opener behind its siblings, so the popup lies over it and takes the following
        // taps.
        opener.SiblingIndex = 0;
        ButtonEvent.Get(opener).OnClick(() => Manager.Show<ScreenOnMask>(Popup));
        _scene.Tap(opener);
        var screen = Manager.GetUi(Popup)!;
        // The tap after 0.2 seconds is ignored like the second half of a double click. After 0.3
        // more the same tap closes the screen.
        _scene.Run(0.2);
        _scene.Tap(screen.Object);
        Assert.True(screen.IsValid());
        _scene.Run(0.3);
        _scene.Tap(screen.Object);
        Assert.False(screen.IsValid());
    }

    [Fact]
    public void Clearing_the_stage_brings_nothing_back()
    {
        // Page1 is covered by Page2 when everything except Notice is cleared. It must then be
        // forgotten as covered, or closing Page3 would bring it back.
        Screen[] all = [Show(Page1), Show(Page2), Show(Popup), Show(Notice)];
        Manager.HideAllExcept(Notice);
        Assert.Equal([false, false, false, true], all.Select(screen => screen.IsValid()));

        Show(Page3);
        Manager.Hide(Page3);
        Assert.False(all[0].IsValid());
    }

    [Fact]
    public void A_logout_takes_the_screens_along_with_all_that_waits_for_them()
    {
        // Popup is destroyed at logout and Notice is spared. The listener would open Page1 on a
        // hide event, yet no Page1 may be left afterwards. The old AfterHide callback adds 1 and
        // the new one 10, so a total of 11 would mean that the old one had outlived the logout.
        var (popup, notice) = (Show(Popup), Show(Notice));
        var called = 0;
        Manager.AfterHide(Popup, () => called++);
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, _ => Show(Page1));
        Manager.CloseForLogout(Notice);
        Assert.Equal((false, true), (popup.IsAlive(), notice.IsValid()));
        Assert.Null(Manager.GetUi(Page1));

        Assert.NotSame(popup, Show(Popup));
        Manager.AfterHide(Popup, () => called += 10);
        Manager.Hide(Popup);
        Manager.Hide(Page1);
        Assert.Equal(10, called);
    }

    /// <summary>
    /// The screen makes itself visible at the end of each hiding. The second "hide Popup" proves
    /// that the manager still accepts a Hide afterwards, and there is no second "show Popup"
    /// because SetVisible is not an opening.
    /// </summary>
    [Fact]
    public void A_screen_that_shows_itself_again_is_not_hidden_for_ever()
    {
        Manager.Show<StubbornScreen>(Popup);
        _scene.Run(0.2);
        Manager.HideAllExcept();
        Assert.True(Manager.IsUiValid(Popup));
        Manager.Hide(Popup);
        Assert.True(Manager.IsUiValid(Popup));
        Assert.Equal(["show Popup", "hide Popup", "hide Popup"], _scene.Events);
    }

    /// <summary>
    /// Three ways to fail: no template, a known name in another bundle, and an exception in Init.
    /// None runs its Show callback, but what waits for the hiding of the missing screen does run,
    /// once, so a chain of screens goes on. The layer must hold no leftover object, and the same
    /// configuration must work with a sound class.
    /// </summary>
    [Fact]
    public void A_screen_that_cannot_be_made_is_reported_and_leaves_the_rest_working()
    {
        var called = 0;
        var wentOn = 0;
        UiConfigStruct nowhere = new("Nowhere", AssetBundleName.Common, UiViewType.Pop);
        Manager.AfterHide(nowhere, () => wentOn++);
        Manager.Show<Screen>(nowhere, _ => called++);
        Manager.Show<Screen>(new UiConfigStruct("Popup", AssetBundleName.HallOther, UiViewType.Pop), _ => called++);
        Manager.Show<BrokenScreen>(Popup, _ => called++);
        _scene.Run(0.1);
        Assert.Equal((0, 1), (called, wentOn));
        Assert.Contains(_scene.Lines, line => line.Contains("Nowhere"));
        Assert.Contains(_scene.Lines, line => line.Contains("HallOther"));
        Assert.Contains(_scene.Lines, line => line.Contains("Popup (BrokenScreen) cannot be used") && line.Contains("no button"));
        Assert.Empty(Manager.GetUiLayer(UiViewType.Pop).Root.Children);

        Assert.True(Show(Popup).IsValid());
    }

    [Fact]
    public void A_second_copy_that_loads_meanwhile_is_dropped()
    {
        Screen? first = null;
        UiConfigStruct slow = new("Slow", AssetBundleName.Common, UiViewType.Pop);
        _scene.AddTemplate(slow);
        var layer = Manager.GetUiLayer(UiViewType.Pop);
        Manager.Load<Screen>(slow, screen => first = screen);
        // Builds by hand what a slower second load would deliver. AddUi answers with the screen it
        // already has, destroys the late one and logs its name.
        var late = new SceneObject("Slow", layer.Root).Add<Screen>();
        late.Init(slow);
        Assert.Same(first, layer.AddUi(late));
        Assert.False(late.IsAlive());
        Assert.Contains("Slow", _scene.Lines[^1]);
    }

    [Fact]
    public void A_popup_grows_past_its_size_also_while_the_game_is_paused()
    {
        // With the clock at speed 0 the popup still has to move, so its animation must not depend
        // on game speed. After 0.05 seconds in all it is at its peak of 1.05, and after 0.13 at
        // its normal size.
        _scene.World.Clock.Speed = 0;
        var popup = Show(Popup);
        var body = popup.Object.Find("root")!;
        Assert.Equal(Vector2.Zero, body.Scale);
        _scene.Pass(0.01);
        _scene.Pass(0.04);
        Assert.Equal(1.05f, body.Scale.X, 0.001f);
        _scene.Pass(0.08);
        Assert.Equal(Vector2.One, body.Scale);
        Assert.Equal(["show Popup"], _scene.Events);

        // Closing with the pop action takes time as well: after 0.20 seconds the popup is still
        // valid, after 0.22 it is gone.
        popup.Hide(UiActionType.Pop);
        _scene.Pass(0.01);
        _scene.Pass(0.19);
        Assert.True(popup.IsValid());
        _scene.Pass(0.02);
        Assert.False(popup.IsValid());
        Assert.Equal("hide Popup", _scene.Events[^1]);
    }

    [Fact]
    public void A_popup_stays_usable_while_the_window_changes()
    {
        var popup = Show(Popup);
        _scene.Run(0.2);
        var clicks = 0;
        var body = popup.Object.Find("root")!;
        ButtonEvent.Get(body).OnClick(() => clicks++);
        // At each size the popup has to fill the canvas and its body has to take one tap, which
        // makes four clicks for four sizes.
        foreach ((var width, var height) in new[] { (360, 640), (2560, 1440), (500, 2000), (720, 1440) })
        {
            _scene.World.Screen.Resize(width, height);
            _scene.Pass(0.2);
            Assert.Equal(_scene.Canvas.Box!.Size, popup.Box!.Size);
            _scene.Tap(body);
        }
        Assert.Equal(4, clicks);
    }

    [Fact]
    public void Hiding_cuts_a_popup_short()
    {
        // Hidden 0.02 seconds into its opening, the popup must get its full scale back at once.
        // The broken-off animation must not report a showing later, so the hide event stands
        // alone.
        var popup = Show(Popup);
        _scene.Pass(0.02);
        popup.Hide();
        Assert.Equal(Vector2.One, popup.Object.Find("root")!.Scale);
        _scene.Run(0.3);
        Assert.Equal(["hide Popup"], _scene.Events);
    }

    [Fact]
    public void Tables_name_screens_by_their_entries()
    {
        // Find goes by the entry's key, not by the name stored in it: "UiShop" leads to an entry
        // named "UiShops", and that name itself finds nothing.
        Assert.Equal("UiShops", UiConfig.Find("UiShop")!.Value.name);
        Assert.Null(UiConfig.Find("UiShops"));
        Assert.Equal((UiActionType.Anything, false, 1.05f), (UiConfig.UiSeasonPass.actionType, UiConfig.UiSeasonPass.canLostFocus, UiConfig.UiSeasonPass.popOvershootScale));
    }
}
