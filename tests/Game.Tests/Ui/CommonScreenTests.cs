/*
 * Runs the small shared screens against a test scene: toasts, the waiting screen, the loading
 * mask, dialogs, hints at fixed places and the sparkle under a tap. Show registers a short
 * template under the name from the UiConfig and opens the screen through the manager, while hints
 * and sparkles are placed on the canvas directly. The tests then drive time with Pass and Run and
 * read the result from the scene objects. Times are checked just before and just after the moment
 * of change, which brackets durations that the screens keep to themselves.
 */
using System.Numerics;

namespace Game.Tests.Ui;

[Collection(StaticServices.Name)]
public sealed class CommonScreenTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// The template must be registered before the manager looks for it. The screen is returned
    /// straight away, so this relies on the manager calling back before its Show returns.
    /// </summary>
    private T Show<T>(UiConfigStruct config, string template)
        where T : UiBase, new()
    {
        m_scene.AddTemplate(config.bundleName, config.name, template);
        T? shown = null;
        m_scene.Manager.Show<T>(config, screen => shown = screen);
        return shown!;
    }

    [Fact]
    public void Messages_rise_side_by_side_and_their_rows_are_used_again()
    {
        UiToast toast = Show<UiToast>(UiConfig.UiToast, """
            <Object>
              <UiToast item="#rows/row" itemRoot="#rows"/>
              <Object name="rows"><Object name="row" active="false"><Label/><Object name="successIcon"/></Object></Object>
            </Object>
            """);
        List<string> gone = [];
        toast.SetContent("one", callback: () => gone.Add("one"));
        toast.SetContent("two", delay: 2);
        m_scene.Pass(0);
        m_scene.Pass(0.5);
        // Child 0 is the inactive row that serves as the pattern, so the messages start at index
        // 1. After half a second the first has reached its height of 200 while the second is still
        // on its way.
        Assert.Equal(("one", 200), Row(1));
        Assert.Equal("two", Row(2).Text);
        Assert.InRange(Row(2).Height, 1, 199);
        // The passes add up to 0.79 seconds and then to 0.81, so the callback is due at about 0.8.
        m_scene.Pass(0.29);
        Assert.Empty(gone);
        m_scene.Pass(0.02);
        Assert.Equal(["one"], gone);

        // The row of the finished message is taken again and starts at height 0, so there are
        // still three children: the pattern and two rows.
        toast.SetContent("three");
        Assert.Equal(("three", 0), Row(1));
        Assert.Equal(3, toast.Object.Find("rows")!.Children.Count);

        (string Text, float Height) Row(int index)
        {
            SceneObject row = toast.Object.Find("rows")!.Children[index];
            return (row.Get<Label>()!.Text, MathF.Round(row.Position.Y, 2));
        }
    }

    [Fact]
    public void The_waiting_screen_shows_one_text_and_goes_by_itself_when_told()
    {
        UiWaitFor wait = Show<UiWaitFor>(UiConfig.UiWaitFor, """
            <Object>
              <UiWaitFor><texts><Item>#a</Item><Item>#b</Item></texts></UiWaitFor>
              <Object name="a"/><Object name="b"/>
            </Object>
            """);
        // The type picks one entry of the texts list, here the second, and hides the other. A type
        // beyond the list hides both and is reported in the log without an exception.
        wait.SetContent(UiWaitFor.WaitForType.Loading);
        Assert.Equal((false, true), (wait.Object.Find("a")!.ActiveSelf, wait.Object.Find("b")!.ActiveSelf));
        wait.SetContent((UiWaitFor.WaitForType)9);
        Assert.False(wait.Object.Find("b")!.ActiveSelf);
        Assert.Contains("Invalid WaitForType: 9", m_scene.Lines[^1]);

        // A time of 0 cancels the 5 seconds set just before, so the screen survives 6 seconds. Set
        // again, the limit counts from that moment: open at 4.9, closed at 5.1.
        wait.SetSafeTime(5);
        wait.SetSafeTime(0);
        m_scene.Pass(6);
        Assert.True(wait.IsValid());
        wait.SetSafeTime(5);
        m_scene.Pass(4.9);
        Assert.True(wait.IsValid());
        m_scene.Pass(0.2);
        Assert.False(wait.IsValid());
    }

    [Fact]
    public void The_mask_over_a_loading_battle_can_be_given_up()
    {
        WaitMask mask = Show<WaitMask>(UiConfig.WaitMask, """
            <Object><WaitMask btnCancel="#cancel"/><Object name="cancel" size="100 100"/></Object>
            """);
        m_scene.Pass(1);
        m_scene.Tap(mask.Object.Find("cancel")!);
        Assert.False(mask.IsValid());
    }

    [Fact]
    public void A_dialog_answers_before_it_closes()
    {
        UiTips tips = Show<UiTips>(UiConfig.UITips, UiScene.Dialog);
        List<string> answers = [];
        // The callback writes down whether the dialog is still valid, so "yes True" proves that it
        // runs before the dialog closes.
        tips.SetContent("Leave?", () => answers.Add($"yes {tips.IsValid()}"), () => answers.Add("no"));
        tips.SetButtonText(confirm: "Leave");
        Assert.Equal("Leave", tips.Object.Find("yes")!.Get<Label>()!.Text);
        m_scene.Run(0.5);
        m_scene.Tap(tips.Object.Find("yes")!);
        Assert.False(tips.IsValid());

        // The closed dialog is opened again and keeps its callbacks. Its close button gives the
        // same answer as no.
        tips.Show();
        m_scene.Run(0.5);
        m_scene.Tap(tips.Object.Find("close")!);
        Assert.Equal(["yes True", "no"], answers);

        // With only one callback there is nothing to refuse, so both the no button and the close
        // button disappear.
        tips.SetContent("Done.", () => answers.Add("fine"));
        Assert.False(tips.Object.Find("no")!.ActiveSelf || tips.Object.Find("close")!.ActiveSelf);
    }

    /// <summary>
    /// A time of -1 means the default, which ends between 1.4 and 1.8 seconds. A time of 0 means no
    /// end at all: the hint is still there after 60 seconds and goes only on the hide event, hence
    /// the null.
    /// </summary>
    [Theory]
    [InlineData(-1, 1.4, 1.8)]
    [InlineData(0.5, 0.4, 0.8)]
    [InlineData(0, 60, null)]
    public void A_hint_pops_up_at_its_place_for_its_time(float liveTime, double stillShown, double? gone)
    {
        SceneObject widget = m_scene.Read("hint", """
            <Object><ComUiToast point="Hero" root="#body" textSize_cn="30" textSize_en="24"/><Object name="body"><Label/></Object></Object>
            """).Make(m_scene.Canvas.Object);
        SceneObject body = widget.Find("body")!;
        // With the game clock stopped, the hint must still appear and go, so its time does not
        // depend on the speed of the game.
        m_scene.World.Clock.Speed = 0;
        // The widget stands at the point Hero and must ignore a hint meant for Loot.
        EventManager.sendEvent(EventName.UI_ComUiToast_Show, ComUiToastPoint.Loot, "elsewhere", liveTime);
        Assert.False(body.ActiveSelf);
        EventManager.sendEvent(EventName.UI_ComUiToast_Show, ComUiToastPoint.Hero, "here", liveTime);
        m_scene.Run(stillShown);
        Assert.Equal((true, "here"), (body.ActiveSelf, body.Get<Label>()!.Text));
        if (gone is { } time)
        {
            m_scene.Run(time - stillShown);
        }
        else
        {
            EventManager.sendEvent(EventName.UI_ComUiToast_Hide, ComUiToastPoint.Hero);
            m_scene.Run(0.2);
        }
        // The scale must be back at one once the hint is hidden, whichever way it ended.
        Assert.Equal((false, Vector2.One), (body.ActiveSelf, body.Scale));
    }

    /// <summary>
    /// Registers the effect under the name ClickEffect before the layer is added, so that the layer
    /// can find it.
    /// </summary>
    private BootstrapClickEffectLayer AddTapLayer(string components)
    {
        m_scene.AddTemplate(AssetBundleName.Init, "ClickEffect", $"""<Object size="50 50"><Image hits="true"/>{components}</Object>""");
        return UiScene.Place("taps", m_scene.Canvas.Object).Add<BootstrapClickEffectLayer>();
    }

    /// <summary>
    /// Counts only active children, because an effect that has ended may stay under EffectRoot
    /// switched off. The query is lazy, so each call looks at the present state.
    /// </summary>
    private IEnumerable<Vector2> TapEffects()
        => m_scene.Canvas.Object.Find("taps/EffectRoot")!.Children.Where(effect => effect.ActiveSelf).Select(effect => effect.Position);

    /// <summary>
    /// A finger may move 15 units and still tap, but 16 make a drag. In the third case it moves 30
    /// away and comes back to its start, which is still a drag, so the way in between counts and
    /// not just the end. A cancelled touch gives neither sparkle nor click.
    /// </summary>
    [Theory]
    [InlineData(15, 0, InputKind.PointerUp, 1)]
    [InlineData(16, 0, InputKind.PointerUp, 0)]
    [InlineData(30, 30, InputKind.PointerUp, 0)]
    [InlineData(0, 0, InputKind.PointerCancel, 0)]
    public void Every_tap_sparkles_but_no_drag(float away, float back, InputKind end, int effects)
    {
        AddTapLayer("");
        m_scene.World.Clock.Speed = 0;
        SceneObject button = UiScene.Place("button", m_scene.Canvas.Object);
        int clicks = 0;
        ButtonEvent.Get(button).OnClick(() => clicks++);
        m_scene.Pass(1);
        Vector2 start = new(100, 200);
        m_scene.Post(InputKind.PointerDown, start);
        m_scene.Post(InputKind.PointerMove, start + new Vector2(away, 0));
        Vector2 finish = start + new Vector2(away - back, 0);
        m_scene.Post(end, finish);
        Assert.Equal(effects, TapEffects().Count());
        // Effects are placed from the middle of the canvas, which lies at (360, 720). A tap that
        // ends at (115, 200) therefore sparkles at (-245, -520). Without effects this check passes
        // by itself, so the count above is needed.
        Assert.All(TapEffects(), place => Assert.Equal(finish - new Vector2(360, 720), place, (a, b) => Vector2.Distance(a, b) < 0.01f));
        // A drag costs the sparkle but not the click, as the button asks only for the release.
        Assert.Equal(end == InputKind.PointerUp ? 1 : 0, clicks);
        m_scene.Pass(0.61);
        Assert.Empty(TapEffects());
    }
}
