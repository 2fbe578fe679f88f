
/*
 * Tests the loading bar, the sharing out of its progress, and the small waiting screen with a
 * countdown. Screens are built from markup in a UiScene, whose Pass and Run move time on by the
 * given seconds, so the glide and the countdown can be checked without real waiting. What the
 * player would see is read back from the slider and the labels.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class LoadingScreenTests
{
    private readonly UiScene _scene = new();

    private UiLoading MakeLoadingScreen()
    {
        var screen = _scene.Read("Loading", """
            <Object>
              <UiLoading progress="#bar" progressInfo="#info" progressPercent="#percent"/>
              <Object name="bar" size="100 20"><Slider/></Object>
              <Object name="info"><Label/></Object>
              <Object name="percent"><Label/></Object>
            </Object>
            """).Make(_scene.Canvas.Object, active: true).Get<UiLoading>()!;
        screen.Show();
        return screen;
    }

    private static string Percent(UiLoading screen) => screen.Object.Find("percent")!.Get<Label>()!.Text;

    [Fact]
    public void The_bar_glides_to_its_progress_and_back()
    {
        var screen = MakeLoadingScreen();
        var bar = screen.Object.Find("bar")!.Get<Slider>()!;
        screen.UpdateProgress(0.5f, "tables");
        // Game time is held from here on, and the bar must glide all the same.
        GlobalData.Instance.Pause(this);
        _scene.Pass(1 / 60.0);
        // The speed grows with the gap: 0.08 plus 14.92 times the gap, per second. With a gap of
        // 0.5 that is 7.54, so one frame of a sixtieth moves the bar by about 0.1257.
        Assert.Equal((0.08 + 14.92 * 0.5) / 60, bar.Value, 4);
        float last = 0;
        // Two seconds of frames may neither step back nor overshoot. The constant 0.08 lets the
        // bar land on exactly 0.5, where a purely proportional speed would only creep closer.
        for (var frame = 0; frame < 120; frame++)
        {
            _scene.Pass(1 / 60.0);
            Assert.InRange(bar.Value, last, 0.5f);
            last = bar.Value;
        }
        Assert.Equal((0.5f, "50%"), (bar.Value, Percent(screen)));

        // Progress beyond 1 is cut to 1, and a null text empties the label.
        screen.UpdateProgress(1.7f, null);
        _scene.Run(2);
        Assert.Equal((1f, ""), (bar.Value, screen.Object.Find("info")!.Get<Label>()!.Text));
        screen.UpdateProgress(0, "failed");
        _scene.Run(2);
        Assert.Equal((0f, "0%"), (bar.Value, Percent(screen)));
    }

    [Theory]
    [InlineData(0.12345f, "12.35%")]
    [InlineData(0.5f, "50%")]
    [InlineData(0.3333333f, "33.33%")]
    public void The_percentage_has_two_places_at_most(float progress, string text)
    {
        var screen = MakeLoadingScreen();
        screen.SetDisplayProgress(progress);
        Assert.Equal(text, Percent(screen));
    }

    /// <summary>
    /// The share done is cut to 1 and then scaled to the given range: 1 of 4 is 0.25, which becomes
    /// 0.125 of a bar that ends at 0.5. A total of zero yields the start of the range.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 0.5f)]
    [InlineData(9, 5, 0.5f)]
    [InlineData(1, 4, 0.125f)]
    [InlineData(3, 0, 0f)]
    public void A_part_of_the_load_is_a_part_of_the_bar(int done, int total, float expected) =>
        Assert.Equal(expected, LoadingManager.RemapProgress(done, total, 0, 0.5f));

    [Fact]
    public void A_wait_counts_down_and_opens_anew_the_next_time()
    {
        _scene.AddTemplate(UiConfig.ComLoading, """
            <Object>
              <ComLoading info="#info" waitInfo="#seconds"><points><Item>#dot</Item></points></ComLoading>
              <Object name="info"><Label/></Object>
              <Object name="seconds"><Label/></Object>
              <Object name="dot"/>
            </Object>
            """);
        var wait = Open(seconds: 2);
        Assert.False(wait.Object.Find("dot")!.ActiveSelf);
        _scene.Run(2.9);
        Assert.True(wait.IsValid());
        _scene.Run(0.3);
        Assert.False(wait.IsValid());

        // The result is dropped on purpose: the old variable becomes valid again below because the
        // manager reuses the same screen.
        Open(seconds: 30);
        // ShowInfo got 1 as its second argument, so an event that carries 2 must leave the screen
        // open.
        EventManager.sendEvent(EventName.System_ForceExitLoading, 2);
        Assert.True(wait.IsValid());
        EventManager.sendEvent(EventName.System_ForceExitLoading, 1);
        Assert.False(wait.IsValid());

        ComLoading Open(int seconds)
        {
            ComLoading? shown = null;
            _scene.Manager.Show<ComLoading>(UiConfig.ComLoading, screen => (shown = screen)!.ShowInfo("等待支付结果中", 1, seconds));
            Assert.True(shown!.IsValid());
            return shown;
        }
    }
}
