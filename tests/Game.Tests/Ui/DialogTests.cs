/*
 * Checks the messages, questions, waits and hints that the game lays over its screens. Show
 * registers a template under a screen's config, has the scene's manager open it and hands back the
 * screen. The tests then move time on with Pass or Run, send taps, and read labels and flags back
 * from the objects. UiTips.ShowNotice and UiToast.ShowContent are static and reach the same scene
 * without being given it, so the template must be registered before they are called.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class DialogTests
{
    private readonly UiScene _scene = new();

    /// <summary>
    /// The result is what the callback stored, so this relies on the manager calling back before
    /// its own Show returns. A later call would give the test null despite the exclamation mark.
    /// </summary>
    private T Show<T>(UiConfigStruct config, string template)
        where T : UiBase, new()
    {
        _scene.AddTemplate(config, template);
        T? shown = null;
        _scene.Manager.Show<T>(config, screen => shown = screen);
        return shown!;
    }

    [Fact]
    public void Messages_rise_side_by_side_and_their_rows_are_used_again()
    {
        var toast = Show<UiToast>(UiConfig.UiToast, UiScene.Toast);
        List<string> gone = [];
        toast.SetContent("<b>one</b>", callback: () => gone.Add("one"));
        toast.SetContent("two", delay: 2);
        // A frame of no length comes first, and the times below count from it.
        _scene.Pass(0);
        _scene.Pass(0.5);
        Assert.Equal(("<b>one</b>", 200), Row(1));
        Assert.Equal("two", Row(2).Text);
        Assert.InRange(Row(2).Height, 1, 199);
        // A second to notice it, and a twentieth for each of its three letters.
        _scene.Pass(0.64);
        Assert.Empty(gone);
        // Now 1.16 seconds have passed, just over the 1.15 that three letters earn; at 1.14 the
        // callback had not run. The tags are not counted, as ten characters would have earned 1.5
        // seconds.
        _scene.Pass(0.02);
        Assert.Equal(["one"], gone);

        toast.SetContent("three");
        // The new text takes over the row that "one" left and starts again at height 0, so the
        // number of children stays at three.
        Assert.Equal(("three", 0), Row(1));
        Assert.Equal(3, toast.Object.Find("rows")!.Children.Count);

        (string Text, float Height) Row(int index)
        {
            var row = toast.Object.Find("rows")!.Children[index];
            return (row.Get<Label>()!.Text, MathF.Round(row.Position.Y, 2));
        }
    }

    [Fact]
    public void The_waiting_screen_shows_one_text_and_goes_by_itself_when_told()
    {
        var wait = Show<UiWaitFor>(UiConfig.UiWaitFor, """
            <Object>
              <UiWaitFor><texts><Item>#a</Item><Item>#b</Item></texts></UiWaitFor>
              <Object name="a"/><Object name="b"/>
            </Object>
            """);
        // Loading picks the second item of the texts and switches the first off. A value outside
        // the enum hides the text that was showing and logs a line instead of throwing.
        wait.SetContent(UiWaitFor.WaitForType.Loading);
        Assert.Equal((false, true), (wait.Object.Find("a")!.ActiveSelf, wait.Object.Find("b")!.ActiveSelf));
        wait.SetContent((UiWaitFor.WaitForType)9);
        Assert.False(wait.Object.Find("b")!.ActiveSelf);
        Assert.Contains("Invalid WaitForType: 9", _scene.Lines[^1]);

        // Zero calls off the time set just before, so six seconds later the screen still stands.
        // The next call starts a fresh count: open after 4.9 seconds, gone after 5.1.
        wait.SetSafeTime(5);
        wait.SetSafeTime(0);
        _scene.Pass(6);
        Assert.True(wait.IsValid());
        wait.SetSafeTime(5);
        _scene.Pass(4.9);
        Assert.True(wait.IsValid());
        _scene.Pass(0.2);
        Assert.False(wait.IsValid());
    }

    /// <summary>
    /// The template puts no button component on "cancel", so WaitMask itself has to make that
    /// object answer the tap and then close.
    /// </summary>
    [Fact]
    public void The_mask_over_a_loading_battle_can_be_given_up()
    {
        var mask = Show<WaitMask>(UiConfig.WaitMask, """
            <Object><WaitMask btnCancel="#cancel"/><Object name="cancel" size="100 100"/></Object>
            """);
        _scene.Pass(1);
        _scene.Tap(mask.Object.Find("cancel")!);
        Assert.False(mask.IsValid());
    }

    [Fact]
    public void A_dialog_answers_before_it_closes()
    {
        var tips = Show<UiTips>(UiConfig.UITips, UiScene.Dialog);
        List<string> answers = [];
        Ask();
        tips.SetButtonText(confirm: "Leave");
        Assert.Equal("Leave", tips.Object.Find("yes")!.Get<Label>()!.Text);
        // A tap that follows a new text too closely is not answered, as the double click in the
        // next test shows, so half a second passes first.
        _scene.Run(0.5);
        _scene.Tap(tips.Object.Find("yes")!);
        Assert.False(tips.IsValid());

        tips.Show();
        Ask();
        _scene.Run(0.5);
        _scene.Tap(tips.Object.Find("close")!);
        // "yes True" was written while the dialog was still valid, so the answer ran before the
        // closing. The close button gives the same answer as "no".
        Assert.Equal(["yes True", "no"], answers);

        tips.SetContent("Done.", () => answers.Add("fine"));
        // With a single callback there is nothing to refuse, so both other buttons are off.
        // ActiveSelf is an object's own flag and can be read although the dialog was closed by the
        // last tap.
        Assert.False(tips.Object.Find("no")!.ActiveSelf || tips.Object.Find("close")!.ActiveSelf);

        void Ask() => tips.SetContent("Leave?", () => answers.Add($"yes {tips.IsValid()}"), () => answers.Add("no"));
    }

    /// <summary>
    /// Messages pile up and the newest is answered first, down to the question at the bottom. The
    /// repeated "No packs." moves to the top instead of standing there twice, so it appears once in
    /// the answers. A callback that throws must not keep the messages beneath it from coming back.
    /// </summary>
    [Fact]
    public void Whatever_a_dialog_says_gets_its_answer_however_much_comes_in_between()
    {
        List<string> answers = [];
        var tips = Show<UiTips>(UiConfig.UITips, UiScene.Dialog);
        tips.SetContent("Sell it?", () => answers.Add("sold"), () => answers.Add("kept"));
        Notice("You are out.", "Quit");
        Notice("No packs.", "");
        Notice("No line.", "");
        UiTips.ShowNotice("Broken.", "", static () => throw new InvalidOperationException());
        Notice("No packs.", "");
        Answer("No packs.");
        // A message that is still to be seen, and a wait above the dialog.
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        _scene.AddTemplate(UiConfig.UiWaitFor, "<Object><UiWaitFor/></Object>");
        UiToast.ShowContent("Hm.");
        _scene.Manager.Show(UiConfig.UiWaitFor);
        // The wait covers the dialog, which is not valid until the wait is hidden and then returns
        // with "Broken." on it.
        Assert.False(tips.IsValid());
        _scene.Manager.Hide(UiConfig.UiWaitFor);
        Assert.True(tips.IsValid());
        Answer("Broken.");
        Answer("No line.");
        // The button's text belongs to its message and comes back together with it.
        Assert.Equal("Quit", tips.Object.Find("yes")!.Get<Label>()!.Text);
        Answer("You are out.");
        Assert.True(tips.Object.Find("no")!.ActiveSelf);
        // The second click of a double click sells nothing.
        var yes = tips.Object.Find("yes")!;
        var pixel = _scene.Canvas.Camera.ToScreen(yes.ToWorldPoint(yes.Box!.Rect.Centre));
        // The click is posted by hand right after the last answer, with no time run in between. If
        // it counted, "sold" would be among the answers.
        _scene.Post(InputKind.PointerDown, pixel);
        _scene.Post(InputKind.PointerUp, pixel);
        _scene.Run(1);
        _scene.Tap(tips.Object.Find("no")!);
        Assert.Equal(["No packs.", "No line.", "You are out.", "kept"], answers);
        Assert.False(tips.IsValid());

        void Notice(string text, string button) => UiTips.ShowNotice(text, button, () => answers.Add(text));

        void Answer(string text)
        {
            _scene.Run(1);
            Assert.Equal(text, tips.Object.Find("text")!.Get<Label>()!.Text);
            _scene.Tap(tips.Object.Find("yes")!);
        }
    }

    /// <summary>
    /// The live time is not the exact time on screen: 0.5 still shows at 1.1 seconds. A negative
    /// value falls back to a time that ends between 1.4 and 1.8, and zero keeps the hint until it
    /// is told to hide, which is the row where gone is null.
    /// </summary>
    [Theory]
    [InlineData(-1, 1.4, 1.8)]
    [InlineData(0.5, 1.1, 1.5)]
    [InlineData(3, 2.9, 3.3)]
    [InlineData(0, 60, null)]
    public void A_hint_pops_up_at_its_place_for_its_time(float liveTime, double stillShown, double? gone)
    {
        var widget = _scene.Read("hint", """
            <Object><ComUiToast point="Hero" root="#body" textSize_cn="30" textSize_en="24"/><Object name="body"><Label/></Object></Object>
            """).Make(_scene.Canvas.Object);
        var body = widget.Find("body")!;
        _scene.World.Clock.Speed = 0;
        // The hint answers to its own point, so an event for Loot leaves the body of a Hero hint
        // hidden.
        EventManager.sendEvent(EventName.UI_ComUiToast_Show, ComUiToastPoint.Loot, "elsewhere", liveTime);
        Assert.False(body.ActiveSelf);
        EventManager.sendEvent(EventName.UI_ComUiToast_Show, ComUiToastPoint.Hero, "here", liveTime);
        _scene.Run(stillShown);
        Assert.Equal((true, "here"), (body.ActiveSelf, body.Get<Label>()!.Text));
        if (gone is { } time)
        {
            _scene.Run(time - stillShown);
        }
        else
        {
            EventManager.sendEvent(EventName.UI_ComUiToast_Hide, ComUiToastPoint.Hero);
            _scene.Run(0.2);
        }
        // Hiding must leave the scale at one, whatever the closing motion did to it, or the next
        // hint would start out misshapen.
        Assert.Equal((false, Vector2.One), (body.ActiveSelf, body.Scale));
    }
}
