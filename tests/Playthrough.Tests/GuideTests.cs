/*
 * Drives the guides of the table through the running game and checks that each begins, waits and
 * ends when it should. Most tests call Enter first, which makes the player, gives him everything
 * and leaves him in the hall; the others make _player themselves. A test then either starts a
 * guide directly with Start and goes through it with Follow, or lets the game begin it after
 * LetOnlyThisBegin and Provoke. The managers are reached through static instances, so a test ends
 * the guide of one group before it turns to the next.
 */
using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>All guides of the table, one after another, with a player who owns what they show.</summary>
public sealed class GuideTests : IDisposable
{
    /// <summary>
    /// An ID in the table of guide groups. Groups takes only higher ones, so 101 is left out and
    /// 102 would be in.
    /// </summary>
    private const int FirstBattle = 101;
    /// <summary>
    /// Rounds of Follow for one guide, including those that only close a reward. A guide that is
    /// still current after the twelfth fails the test.
    /// </summary>
    private const int MostTaps = 12;

    private TestPlayer _player = null!;
    /// <summary>
    /// Read when the test object is made, before a test puts its own writer in place, so Dispose
    /// can restore it. Log.Write is static and would otherwise keep the test's writer for later
    /// tests.
    /// </summary>
    private readonly Action<Log.Level, string, object?> _log = Log.Write;
    private readonly List<string> _warnings = [];

    public void Dispose()
    {
        Log.Write = _log;
        _player.Dispose();
    }

    private static GuideManager Guide => GuideManager.Instance;

    private static IEnumerable<CsvGuideGroup> Groups => CsvConfigManager.GetConfig<CsvGuideGroup>().Where(static group => group.ID > FirstBattle);

    /// <summary>
    /// Follow picks a step by its position in this order, so the sorting must agree with the index
    /// that the guide manager counts.
    /// </summary>
    private static IOrderedEnumerable<CsvGuideStep> StepsOf(CsvGuideGroup group) =>
        CsvConfigManager.GetConfig<CsvGuideStep>().Where(step => step.GroupId == group.ID).OrderBy(static step => step.StepIndex);

    [Theory]
    [MemberData(nameof(NewPlayerTests.Languages), MemberType = typeof(NewPlayerTests))]
    public void Each_leads_to_its_end_through_what_it_points_at(LanguageType language)
    {
        Enter(language);
        // The loop below sees only that a guide is no longer current, not why. A guide that gave
        // up would pass for a finished one, so such log lines are kept and must be none at the
        // end. Every line still goes on to the earlier writer.
        Log.Write = (level, text, context) =>
        {
            if (text.Contains("abort guide"))
            {
                _warnings.Add(text);
            }
            _log(level, text, context);
        };
        foreach (var group in Groups)
        {
            Start(group);
            for (var taps = 0; Guide.GetCurrentGuideKey() == group.Key; taps++)
            {
                Assert.True(taps < MostTaps, $"{group.Key} does not end at step {Guide.GetCurrentStepIndex()}");
                Follow(group);
            }
        }
        Assert.Empty(_warnings);
    }

    /// <summary>A reward can lie over what the guide points at, and the player can be gone before he sees it.</summary>
    [Fact]
    public void None_is_used_up_before_the_player_has_seen_it()
    {
        Enter(LanguageType.EN_US);
        foreach (var group in Groups)
        {
            if (group.TriggerType == (int)GuideTriggerType.EnterUi)
            {
                Start(group);
                // Takes the guide's own screen away while its mask may stay. The guide must then
                // stop without being marked as started, or it would not come again.
                UiManager.Instance.HideAllExcept(UiConfig.UiWindowBottomBar, UiConfig.UiGuideMask);
                _player.WaitUntil(static () => !Guide.IsGuideRunning(), $"the end of {group.Key}");
                Assert.False(GuideTaskManager.Instance.HasGuideStarted(group.Key), group.Key);
            }
            Start(group);
            // Opens a reward over the guide that has just started. Two seconds later the guide
            // must still be the current one and at step 0, so it has neither ended nor moved on
            // behind the reward.
            EventManager.sendEvent(EventName.Msg_UserDataPush, new S_To_C_2001 { item_flag = 1, item = [new Item { tid = ItemIds.Diamond, num = 1 }] });
            _player.WaitFor("UiGetReward:closeInfo");
            _player.Pass(2);
            Assert.Equal((group.Key, 0), (Guide.GetCurrentGuideKey(), Guide.GetCurrentStepIndex()));
            _player.WaitForServer();
            _player.TapAt("UiGetReward:closeInfo");
            // An active mask is not enough, since it may still be fading in: only an alpha of
            // exactly 1 counts as shown.
            _player.WaitUntil(
                static () => UiManager.Instance.GetUi(UiConfig.UiGuideMask)!.Object is { IsActive: true } mask && mask.Get<CanvasGroup>() is { Alpha: 1 },
                $"the finger of {group.Key}");
            Guide.FinishGuide();
        }
    }

    /// <summary>A guide must not drag him away from there either.</summary>
    [Fact]
    public void Whoever_is_somewhere_else_when_its_moment_comes_is_led_from_the_hall_later()
    {
        Enter(LanguageType.EN_US);
        foreach (var group in Groups.Where(static group => group.TriggerType != (int)GuideTriggerType.EnterUi))
        {
            _player.Tap("UiWindowBottomBar/bar/tabs/shop");
            _player.WaitFor("UiShops");
            // Comes before Provoke, so that no other guide of the table answers the same event.
            LetOnlyThisBegin(group);
            Provoke(group);
            _player.Pass(1);
            // Neither running nor marked as started, so its turn is still to come.
            Assert.Equal(("", false), (Guide.GetCurrentGuideKey(), GuideTaskManager.Instance.HasGuideStarted(group.Key)));
            _player.Tap("UiWindowBottomBar/bar/tabs/home");
            // Nothing provokes the guide a second time: the return to the hall alone has to bring
            // it.
            _player.WaitUntil(() => _player.Find("UiGuideMask:focusFrame") != null, group.Key);
            Assert.Equal(group.Key, Guide.GetCurrentGuideKey());
            Guide.FinishGuide();
        }
    }

    /// <summary>
    /// The player taps the target of each step without being led. When the screen opens again and
    /// the trigger comes, no guide may begin.
    /// </summary>
    [Fact]
    public void Nobody_is_led_to_what_he_has_found_by_himself()
    {
        Enter(LanguageType.EN_US);
        foreach (var group in Groups)
        {
            LetOnlyThisBegin(group);
            // Shows nothing here, and keeps the others away.
            Guide.StartGuide(FirstBattle, 0);
            OpenItsScreen(group);
            foreach (var step in StepsOf(group))
            {
                SceneObject? target = null;
                _player.WaitUntil(() => (target = FindTarget(step)) is { IsActive: true }, $"what step {step.ID} points at");
                _player.TapAt(target!);
                AnswerWhatFollows();
            }
            // Ends the guide that kept the others away. While it was current, the check below
            // could not tell whether this group stays silent.
            Guide.FinishGuide();
            OpenItsScreen(group);
            Provoke(group);
            _player.Pass(1);
            Assert.Equal("", Guide.GetCurrentGuideKey());
        }
    }

    /// <summary>What he has seen is stored a moment later.</summary>
    [Fact]
    public void News_wait_for_a_player_who_was_logged_out_when_they_came()
    {
        _player = new TestPlayer();
        _player.WaitFor("UiHallMain");
        _player.Pass(1);
        // No game time is let pass between the event and the return to the login, so he leaves
        // before he can look at the news.
        Guide.NotifyGameEvent("battle_stage_1_clear");
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiFeatureUnlock");
    }

    /// <summary>They come after the reward of the battle that has opened something.</summary>
    [Fact]
    public void News_do_not_wait_for_a_reward_that_the_server_cannot_give()
    {
        _player = new TestPlayer();
        // Set before the first wait, so that the game gets this line when it asks for a socket.
        // The test singles out id 1020 and gives it an answer with ret 0.
        SocketManager.CreateSocket = address => new DeafLine(address, _player.World.MainLoop, static id => id == 1020) { Answer = """{"ret":0,"info":"Not now"}""" };
        _player.WaitFor("UiHallMain");
        Guide.NotifyGameEvent("battle_stage_1_clear");
        BattleEnd.FetchReward(isDoubled: false);
        _player.WaitFor("UiFeatureUnlock");
    }

    private static SceneObject? FindTarget(CsvGuideStep step) => GuideUiLocator.FindTarget(step.PageTarget, step.TargetField, step.NodePath);

    /// <summary>
    /// Marks each group but the wanted one as started. With A, B and C in the table and B wanted,
    /// the progress reads A true, B false, C true.
    /// </summary>
    private static void LetOnlyThisBegin(CsvGuideGroup wanted) =>
        GuideTaskManager.Instance.ImportProgress(Groups.Select(group => new GuideTaskProgressData(group.Key, HasStarted: group != wanted)));

    /// <summary>What brings this guide in a player's life.</summary>
    private static void Provoke(CsvGuideGroup group)
    {
        if (group.TriggerType == (int)GuideTriggerType.FeatureUnlock)
        {
            // These guides depend on the unlock manager and not on a stage event, so it takes in
            // its own exported progress and is then asked to present what is pending.
            FeatureUnlockManager.Instance.ImportProgress(FeatureUnlockManager.Instance.ExportProgress());
            FeatureUnlockManager.Instance.TryPlayPendingUnlockPresentation();
            return;
        }
        var stage = UserManager.Current!.StageInfo;
        // A TriggerStage of 3 puts the player on stage 3 for the events that follow; 0 or less
        // keeps the stage he has. The wave stays as it is.
        UserManager.Current.SetStageInfo(group.TriggerStage > 0 ? group.TriggerStage : stage.stage, stage.wave);
        Guide.NotifyGameEvent(group.TriggerValue);
        // Says that the reward window has closed, whether or not one was open, for guides that
        // wait for the end of a reward.
        EventManager.sendEvent(EventName.System_UI_Hide, UiConfig.UiGetReward);
        UserManager.Current.SetStageInfo(stage.stage, stage.wave);
    }

    /// <summary>Rewards, and questions whether he is sure.</summary>
    private void AnswerWhatFollows()
    {
        _player.WaitForServer();
        _player.Pass(1);
        // The question comes first, since confirming it can bring a reward, which the second pass
        // then finds. Whatever is not on the screen is skipped.
        foreach (var answer in new[] { "UiTips:btnConfirm", "UiGetReward:closeInfo" })
        {
            if (_player.Find(answer) is { } button)
            {
                _player.TapAt(button);
                _player.WaitForServer();
                _player.Pass(1);
            }
        }
    }

    private void Enter(LanguageType language)
    {
        _player = new TestPlayer(prepare: preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)language));
        _player.WaitFor("UiHallMain");
        _player.Game.GiveEverything();
        // Who has got so far needs no guide any more.
        GuideTaskManager.Instance.ImportProgress(null);
        // The pages behind the bottom bar are made one by one meanwhile.
        _player.WaitUntil(static () => UiManager.Instance.HasUi(UiConfig.UiShop), "the last page");
        // Wherever he left a page, the guide finds what it shows.
        _player.Tap("UiWindowBottomBar/bar/tabs/talents");
        _player.Tap("UiAbility/root/names/guests");
        _player.Tap("UiWindowBottomBar/bar/tabs/bag");
        _player.Tap("UiInventory/root/tabs/statues");
        // The tests set out from the hall, so he returns there after leaving the other pages on
        // the tabs chosen above.
        _player.Tap("UiWindowBottomBar/bar/tabs/home");
        _player.WaitFor("UiHallMain");
    }

    /// <summary>
    /// The screen is opened first, so that the guide finds its target there. The check at the end
    /// lets callers rely on this guide being the current one.
    /// </summary>
    private void Start(CsvGuideGroup group)
    {
        OpenItsScreen(group);
        Guide.StartGuide(group, 0);
        Assert.Equal(group.Key, Guide.GetCurrentGuideKey());
    }

    private static void OpenItsScreen(CsvGuideGroup group)
    {
        UiManager.Instance.HideAllExcept(UiConfig.UiWindowBottomBar);
        UiManager.Instance.Show<UiHallMain>(UiConfig.UiHallMain);
        if (group.TriggerType == (int)GuideTriggerType.EnterUi)
        {
            // Looks through the public fields of UiConfig for the screen whose name is the group's
            // TriggerValue. First throws if there is none, so a wrong name in the table fails the
            // test.
            var screen = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!).First(screen => screen.name == group.TriggerValue);
            UiManager.Instance.Show<UiBase>(screen);
        }
    }

    /// <summary>
    /// One round for the current step. It may return without a tap on the target, so the caller
    /// repeats it until the guide is no longer current.
    /// </summary>
    private void Follow(CsvGuideGroup group)
    {
        var step = StepsOf(group).ElementAt(Guide.GetCurrentStepIndex());
        SceneObject? target = null;
        // Also ends when the guide does, since the target of a finished guide may never appear. In
        // that case target can be null, which is why the key is checked again before the tap.
        _player.WaitUntil(
            () => Guide.GetCurrentGuideKey() != group.Key || (target = FindTarget(step)) is { IsActive: true },
            $"what step {step.ID} points at");
        if (Guide.GetCurrentGuideKey() != group.Key)
        {
            return;
        }
        _player.Pass(0.5);
        if (_player.Find("UiGetReward:closeInfo") is { } end)
        {
            // The reward of the guide before comes when the server finds time for it.
            _player.TapAt(end);
            _player.Pass(1);
            return;
        }
        // Must come before the tap, which can move the guide on to its next step and change what
        // the mask shows.
        AssertAllIsSeen(step);
        _player.TapAt(target!);
        _player.WaitForServer();
        _player.Pass(0.5);
    }

    /// <summary>Frame, hand and words stay on the screen, and the words cover neither of the others.</summary>
    private void AssertAllIsSeen(CsvGuideStep step)
    {
        var screen = AreaOf(_player.Find("UiGuideMask")!);
        var hand = AreaOf(_player.Find("UiGuideMask:fingerRoom")!);
        // The part of the hand on the screen must have the hand's full size. If 5 units of a hand
        // of 100 by 80 stick out at the side, 95 by 80 remain, which is 5 off and fails.
        Assert.True(IsWithin(screen, hand), $"The hand of step {step.ID} leaves the screen.");
        var frame = AreaOf(_player.Find("UiGuideMask:focusFrame")!);
        Assert.True(IsWithin(screen, frame), $"The frame of step {step.ID} leaves the screen.");
        // A step without words has nothing more to check.
        if (_player.Find("UiGuideMask/tip") is not { } tip)
        {
            return;
        }
        var words = AreaOf(tip);
        Assert.True(IsWithin(screen, words), $"The words of step {step.ID} leave the screen.");
        Assert.False(Overlap(words, frame), $"The words of step {step.ID} cover what they speak of.");
        Assert.False(Overlap(words, hand), $"The words of step {step.ID} cover the hand.");
    }

    /// <summary>But for rounding.</summary>
    private static bool IsWithin(Rect screen, Rect part) => Vector2.Distance(part.Cut(screen).Size, part.Size) < 0.01f;

    /// <summary>
    /// Areas that merely share an edge have a common part with no width or no height and count as
    /// apart.
    /// </summary>
    private static bool Overlap(Rect one, Rect other) => one.Cut(other) is { Width: > 0, Height: > 0 };

    /// <summary>
    /// Measures everything relative to the mask, so that areas from different parents can be
    /// compared. The mask must be visible, or Find gives null.
    /// </summary>
    private Rect AreaOf(SceneObject part) => part.Box!.AreaIn(_player.Find("UiGuideMask")!);
}
