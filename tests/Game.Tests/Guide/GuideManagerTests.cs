/*
 * Drives GuideManager through whole guides and checks which steps begin, when the mask is up, and
 * what starts or ends a group. Each test loads small tables with GuideScene.Load, then opens and
 * closes screens, raises events or lets time run, and reads the outcome from Steps, ShownMask and
 * IsGuideRunning. The field builds the scene, and with it initialises the managers, before the
 * constructor logs the player in. The managers are singletons whose state reaches across tests,
 * which is why the class belongs to the StaticServices collection.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class GuideManagerTests
{
    private readonly GuideScene _guide = new();

    private static GuideManager Guide => GuideManager.Instance;

    public GuideManagerTests() => GuideScene.LogIn();

    [Fact]
    public void Steps_follow_in_their_order_each_by_what_it_waits_for_and_never_again()
    {
        // The rows stand as 13, 11, 12, so the steps come out right only if they are sorted rather
        // than taken as they stand. Step 11 ends when UiMenu opens, step 12 begins on "ready" and
        // ends on "done", and step 13 ends when UiMenu closes.
        GuideScene.Load("1,first,1,UiHallMain,,,,4,,", """
            13,1,3,2,UiHallMain,root/a,1,0,,2,UiMenu,0
            11,1,1,1,UiHallMain,root/a,1,0,,1,UiMenu,0
            12,1,2,1,UiHallMain,root/b,1,1,ready,3,done,0
            """);
        _guide.Open(UiConfig.UiHallMain);
        Assert.NotNull(_guide.ShownMask);
        _guide.Open(UiConfig.UiMenu);
        Assert.Null(_guide.ShownMask);
        // Step 12 has not begun yet, because "ready" is still missing, so this "done" must be lost
        // and not counted later.
        Guide.NotifyGameEvent("done");
        Assert.Equal(["first 0"], _guide.Steps);
        Guide.NotifyGameEvent("ready");
        _guide.Scene.Run(0.1);
        Assert.NotNull(_guide.ShownMask);
        Guide.NotifyGameEvent("done");
        _guide.Scene.Run(0.1);
        _guide.Close(UiConfig.UiMenu);
        // The table counts steps from 1, but the events report them from 0.
        Assert.Equal(["first 0", "first 1", "first 2", "first over"], _guide.Steps);
        Assert.Null(_guide.ShownMask);

        // Opening the page that triggers the group once more must not start it again, now that it
        // is finished.
        _guide.Close(UiConfig.UiHallMain);
        _guide.Open(UiConfig.UiHallMain);
        Assert.False(Guide.IsGuideRunning());
    }

    [Fact]
    public void Whoever_listens_hears_every_turn_of_a_guide()
    {
        List<string> heard = [];
        EventManager.addEvent<string>(EventName.Guide_Task_Changed, guide => heard.Add($"changed {guide}"));
        EventManager.addEvent<string>(EventName.Guide_Group_Start, guide => heard.Add($"start {guide}"));
        EventManager.addEvent<string, int>(EventName.Guide_Step_Finish, (guide, step) => heard.Add($"finish {guide} {step}"));
        EventManager.addEvent<string>(EventName.Guide_Group_Finish, guide => heard.Add($"over {guide}"));
        EventManager.addEvent(EventName.Guide_Mask_Hide, () => heard.Add("hide"));
        GuideScene.Load("1,g,6,x,,,,4,,", """
            11,1,1,2,UiHallMain,root/a,1,0,,4,,0
            12,1,2,2,UiHallMain,root/a,1,0,,4,,0
            """);
        // Nothing raises the event "x" that the group waits for, so the guide is started by hand,
        // and both steps are left only through the calls below.
        Guide.StartGuide(1, 0);
        Guide.AdvanceStep();
        Assert.Equal("g", GuideTaskManager.Instance.GetCurrentGuideKey());
        Assert.Equal(1, GuideTaskManager.Instance.GetOrCreateState("g")!.CurrentStepIndex);
        Guide.FinishGuide();
        // FinishGuide first closes the step that is still open, hence "finish g 1" before "over
        // g". The second "changed g" belongs to the end and still carries the old key, although
        // GetCurrentGuideKey is empty afterwards.
        Assert.Equal(["changed g", "start g", "finish g 0", "finish g 1", "over g", "changed g", "hide"], heard);
        Assert.Equal("", GuideTaskManager.Instance.GetCurrentGuideKey());
        Assert.Equal(0, GuideTaskManager.Instance.GetOrCreateState("g")!.CurrentStepIndex);
    }

    [Theory]
    [InlineData(GuideFailAction.KeepCurrentStep, "g 0")]
    [InlineData(GuideFailAction.SkipCurrentStep, "g 0, g 1")]
    [InlineData(GuideFailAction.AbortCurrentGuide, "g 0, g over")]
    public void A_target_that_is_switched_off_ends_the_step_as_the_table_says(GuideFailAction action, string expected)
    {
        // The first step points at a node that exists but is inactive, and the action under test
        // goes into its FailAction column. Keeping stays on step 0, skipping goes on to root/a as
        // step 1, and aborting ends the group without step 1.
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", $"""
            11,1,1,2,UiHallMain,root/off,1,0,,4,,{(int)action}
            12,1,2,2,UiHallMain,root/a,1,0,,4,,0
            """);
        _guide.Open(UiConfig.UiHallMain);
        Assert.Equal(expected, string.Join(", ", _guide.Steps));
    }

    /// <summary>The player cannot do it the next time either.</summary>
    [Fact]
    public void What_cannot_be_done_on_its_open_screen_is_not_asked_for_again()
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", $"11,1,1,2,UiHallMain,root/off,1,0,,4,,{(int)GuideFailAction.AbortCurrentGuide}");
        _guide.Open(UiConfig.UiHallMain);
        _guide.Close(UiConfig.UiHallMain);
        _guide.Open(UiConfig.UiHallMain);
        // Two openings yield a single "g 0", so an aborted group counts as done just like a
        // completed one.
        Assert.Equal(["g 0", "g over"], _guide.Steps);
    }

    [Fact]
    public void What_happens_while_another_guide_runs_starts_its_own_afterwards()
    {
        GuideScene.Load("1,first,1,UiHallMain,,,,4,,\n2,second,6,happened,,,,4,,", """
            11,1,1,2,UiHallMain,root/a,1,0,,1,UiMenu,0
            21,2,1,2,UiHallMain,root/b,1,0,,4,,0
            """);
        _guide.Open(UiConfig.UiHallMain);
        // The event arrives while "first" is running and is remembered. Opening UiMenu ends the
        // only step of "first", and "second" then starts without a second event.
        Guide.NotifyGameEvent("happened");
        Assert.Equal("first", Guide.GetCurrentGuideKey());
        _guide.Open(UiConfig.UiMenu);
        Assert.Equal("second", Guide.GetCurrentGuideKey());
    }

    [Fact]
    public void Nobody_is_locked_in_by_a_target_that_is_gone()
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", "11,1,1,1,UiHallMain,root/a,1,0,,1,UiMenu,0");
        _guide.Open(UiConfig.UiHallMain);
        _guide.Scene.Manager.GetUi(UiConfig.UiHallMain)!.Object.Find("root/a")!.Destroy();
        // A target that disappears is tolerated for a while: the guide is still there after 2
        // seconds and given up by 5. The group is aborted although FailAction is 0 in its row.
        _guide.Scene.Run(2);
        Assert.True(Guide.IsGuideRunning());
        _guide.Scene.Run(3);
        Assert.False(Guide.IsGuideRunning());
        Assert.Null(_guide.ShownMask);
        Assert.Contains(_guide.Scene.Lines, static line => line.Contains("target missing, abort guide. key=g step=0 page=UiHallMain"));
    }

    [Fact]
    public void Nor_by_one_that_leads_nowhere()
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", "11,1,1,1,UiHallMain,root/a,1,0,,1,UiMenu,0");
        _guide.Open(UiConfig.UiHallMain);
        // The tapped image does nothing, so UiMenu never opens and the step cannot end by its
        // condition. The guide outlasts two rounds of a tap and 4 seconds each, and is gone after
        // the third.
        for (var i = 0; i < 3; i++)
        {
            Assert.True(Guide.IsGuideRunning());
            _guide.Scene.Tap(_guide.Scene.Manager.GetUi(UiConfig.UiHallMain)!.Object.Find("root/a")!);
            _guide.Scene.Run(4);
        }
        Assert.False(Guide.IsGuideRunning());
    }

    [Fact]
    public void A_reward_that_comes_later_is_not_covered()
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", "11,1,1,1,UiHallMain,root/a,1,0,,1,UiMenu,0");
        _guide.Open(UiConfig.UiHallMain);
        // The group is fetched once and kept, because the mask is only made transparent and open
        // to touches under the reward, not closed. The same object has to come back to full alpha
        // afterwards.
        var group = _guide.ShownMask!.Object.Get<CanvasGroup>()!;
        Assert.Equal((1, true), (group.Alpha, group.BlocksHits));
        _guide.Open(UiConfig.UiGetReward);
        _guide.Scene.Run(10);
        Assert.Equal((0, false), (group.Alpha, group.BlocksHits));
        _guide.Close(UiConfig.UiGetReward);
        _guide.Scene.Run(0.5);
        Assert.Equal((1, true), (group.Alpha, group.BlocksHits));
    }

    /// <summary>
    /// Type 1 waits for a page to open, 2 for a scene, 5 for a page from a given stage on, and 6
    /// for an event, if need be until its page opens too. An unfinished guide among the preceding
    /// keys holds a group back. The last row differs from one that starts only in its key, so that
    /// key has a condition of its own.
    /// </summary>
    [Theory]
    [InlineData("1,g,1,UiMenu,,,,4,,", true)]
    [InlineData("1,g,1,UiHallMain,,,,4,,", false)]
    [InlineData("1,g,1,UiMenu,,,\"[\"\"before\"\"]\",4,,", false)]
    [InlineData("1,g,5,,UiMenu,3,,4,,", true)]
    [InlineData("1,g,5,,UiMenu,4,,4,,", false)]
    [InlineData("1,g,6,happened,,,,4,,", true)]
    [InlineData("1,g,6,happened,UiMenu,,,4,,", true)]
    [InlineData("1,g,6,happened,UiGetReward,,,4,,", false)]
    [InlineData("1,g,2,4001,,,,4,,", true)]
    [InlineData("1,g,2,4002,,,,4,,", false)]
    [InlineData("1,guide_stage11_capture_equipment,6,happened,UiMenu,,,4,,", false)]
    public void What_starts_a_group(string group, bool starts)
    {
        GuideScene.LogIn(stage: 3);
        GuideScene.Load("");
        // The hall opens while the tables are empty. A group that waits for UiHallMain has
        // therefore missed its moment, yet the page is there for the step to point at.
        _guide.Open(UiConfig.UiHallMain);
        GuideScene.Load(group, "11,1,1,2,UiHallMain,root/a,1,0,,4,,0");
        EventManager.sendEvent(EventName.System_In_GameScene, 4001, 0);
        Guide.NotifyGameEvent("happened");
        _guide.Open(UiConfig.UiMenu);
        _guide.Close(UiConfig.UiMenu);
        Assert.Equal(starts, Guide.IsGuideRunning());
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Nobody_is_led_to_take_off_his_statue(int place, bool starts)
    {
        InventoryManager.Instance.Init();
        // This replaces the user data from the constructor. A statue at pos 0 lets the group
        // start, while pos 1 counts as worn and holds it back.
        UserManager.SetUserData(new CustomUser { user_id = 7, statue = [new Statue { id = 1, tid = 12001, pos = place }] });
        GuideScene.Load("1,guide_stage16_statue,1,UiMenu,,,,4,,", "11,1,1,2,UiHallMain,root/a,1,0,,4,,0");
        _guide.Open(UiConfig.UiMenu);
        Assert.Equal(starts, Guide.IsGuideRunning());
    }

    [Fact]
    public void A_logout_ends_it_and_the_next_player_has_his_own()
    {
        GuideScene.Load("1,g,1,UiHallMain,,,,4,,", "11,1,1,1,UiHallMain,root/a,1,0,,1,UiMenu,0");
        _guide.Open(UiConfig.UiHallMain);
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Null(_guide.ShownMask);
        // There is no "g over", because a logout drops the guide without reporting it as finished.
        // Since the progress is dropped as well, opening the same page starts the group again.
        Assert.Equal(["g 0"], _guide.Steps);
        _guide.Close(UiConfig.UiHallMain);
        _guide.Open(UiConfig.UiHallMain);
        Assert.True(Guide.IsGuideRunning());
    }
}
