using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>All guides of the table, one after another, with a player who owns what they show.</summary>
public sealed class GuideTests : IDisposable
{
    private const int FirstBattle = 101;
    private const int MostTaps = 12;

    private TestPlayer _player = null!;
    private readonly Action<Log.Level, string, object?> _log = Log.Write;
    private readonly List<string> _warnings = [];

    public void Dispose()
    {
        Log.Write = _log;
        _player.Dispose();
    }

    private static GuideManager Guide => GuideManager.Instance;

    [Theory]
    [MemberData(nameof(NewPlayerTests.Languages), MemberType = typeof(NewPlayerTests))]
    public void Each_leads_to_its_end_through_what_it_points_at(LanguageType language)
    {
        Enter(language);
        Log.Write = (level, text, context) =>
        {
            if (text.Contains("abort guide"))
            {
                _warnings.Add(text);
            }
            _log(level, text, context);
        };
        foreach (var group in CsvConfigManager.GetConfig<CsvGuideGroup>().Where(static group => group.ID > FirstBattle))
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
        foreach (var group in CsvConfigManager.GetConfig<CsvGuideGroup>().Where(static group => group.ID > FirstBattle))
        {
            if (group.TriggerType == (int)GuideTriggerType.EnterUi)
            {
                Start(group);
                UiManager.Instance.HideAllExcept(UiConfig.UiWindowBottomBar, UiConfig.UiGuideMask);
                _player.WaitUntil(static () => !Guide.IsGuideRunning(), $"the end of {group.Key}");
                Assert.False(GuideTaskManager.Instance.HasGuideStarted(group.Key), group.Key);
            }
            Start(group);
            EventManager.sendEvent(EventName.Msg_UserDataPush, new S_To_C_2001 { item_flag = 1, item = [new Item { tid = ItemIds.Diamond, num = 1 }] });
            _player.WaitFor("UiGetReward:closeInfo");
            _player.Pass(2);
            Assert.Equal((group.Key, 0), (Guide.GetCurrentGuideKey(), Guide.GetCurrentStepIndex()));
            _player.WaitUntil(() => !SocketManager.Instance.IsWaiting && _player.Find("UiWaitFor") == null, "the server");
            _player.TapAt("UiGetReward:closeInfo");
            _player.WaitUntil(
                static () => UiManager.Instance.GetUi(UiConfig.UiGuideMask)!.Object is { IsActive: true } mask && mask.Get<CanvasGroup>() is { Alpha: 1 },
                $"the finger of {group.Key}");
            Guide.FinishGuide();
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
    }

    private void Start(CsvGuideGroup group)
    {
        UiManager.Instance.HideAllExcept(UiConfig.UiWindowBottomBar);
        UiManager.Instance.Show<UiHallMain>(UiConfig.UiHallMain);
        if (group.TriggerType == (int)GuideTriggerType.EnterUi)
        {
            var screen = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!).First(screen => screen.name == group.TriggerValue);
            UiManager.Instance.Show<UiBase>(screen);
        }
        Guide.StartGuide(group, 0);
        Assert.Equal(group.Key, Guide.GetCurrentGuideKey());
    }

    private void Follow(CsvGuideGroup group)
    {
        var step = CsvConfigManager.GetConfig<CsvGuideStep>().Where(step => step.GroupId == group.ID).OrderBy(static step => step.StepIndex)
            .ElementAt(Guide.GetCurrentStepIndex());
        SceneObject? target = null;
        _player.WaitUntil(
            () => Guide.GetCurrentGuideKey() != group.Key
                || (target = GuideUiLocator.FindTarget(step.PageTarget, step.TargetField, step.NodePath)) is { IsActive: true },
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
        AssertWordsHaveRoom(step);
        _player.TapAt(target!);
        _player.WaitUntil(static () => !SocketManager.Instance.IsWaiting, "the server");
        _player.Pass(0.5);
    }

    /// <summary>Nothing that the guide says lies over what it speaks of, or beyond the edge.</summary>
    private void AssertWordsHaveRoom(CsvGuideStep step)
    {
        if (_player.Find("UiGuideMask/tip") is not { } tip)
        {
            return;
        }
        var words = AreaOf(tip);
        var screen = AreaOf(_player.Find("UiGuideMask")!);
        Assert.True(words.Cut(screen) == words, $"The words of step {step.ID} leave the screen.");
        var common = words.Cut(AreaOf(_player.Find("UiGuideMask:focusFrame")!));
        Assert.True(common.Width * common.Height == 0, $"The words of step {step.ID} cover what they speak of.");
    }

    private static Rect AreaOf(SceneObject part)
    {
        var area = part.Box!.Rect;
        return Rect.FromCorners(part.ToWorldPoint(area.Min), part.ToWorldPoint(area.Max));
    }
}
