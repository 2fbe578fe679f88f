using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>What a player finds in the hall each day: gifts, letters, quests, news and the rankings, all from the real server.</summary>
public sealed class DailyTests : IDisposable
{
    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));

    public DailyTests() => _player.WaitFor("UiHallMain");

    public void Dispose() => _player.Dispose();

    private static UserData User => UserManager.Current!;

    private void Open(UiConfigStruct screen)
    {
        UiManager.Instance.Show(screen);
        _player.WaitFor(screen.name);
    }

    /// <summary>Closes the reward and tells what it showed.</summary>
    private string TakeReward()
    {
        _player.WaitFor("UiGetReward");
        _player.Pass(2);
        var shown = string.Join(", ", _player.World.FindAll<ComItem>()
            .Where(static cell => cell.IsRunning && cell.Object.GetAbove<UiGetReward>() != null)
            .Select(static cell => cell.GetItemID()));
        UiManager.Instance.Hide(UiConfig.UiGetReward);
        return shown;
    }

    [Theory]
    [InlineData(QuestCondition.TowerRaised, "towers")]
    [InlineData(QuestCondition.GearReforged, "gear")]
    [InlineData(QuestCondition.StatueMade, "statues")]
    public void The_button_of_a_quest_leads_to_what_it_asks_for(QuestCondition what, string page)
    {
        Open(UiConfig.UiQuestList);
        PageJumpUtil.Instance.JumpTo(CsvConfigManager.GetConfig<CsvQuestTemplate>().First(row => row.ConditionType == (int)what).PageJump);
        _player.WaitFor("UiInventory/root/pages/" + page);
        Assert.Null(_player.Find("UiQuestList"));
    }

    [Fact]
    public void The_hens_gift_counts_down_in_the_hall_and_in_its_window()
    {
        const string inHall = "UiHallMain/root/left/btn_onlineReward@/countdown@";
        _player.WaitUntil(() => OnlineRewardManager.Instance.HasData, "the hen");
        Open(UiConfig.UiOnlineReward);
        _player.WaitUntil(() => OnlineRewardManager.Instance.CountDown < 240, "a minute");
        _player.Pass(2);
        Assert.StartsWith("03:5", _player.TextOf("UiOnlineReward:cdText"));
        Assert.Equal(_player.TextOf("UiOnlineReward:cdText"), _player.TextOf(inHall));
        Assert.Null(_player.Find("UiOnlineReward:btnReceive"));

        _player.WaitUntil(static () => OnlineRewardManager.Instance.CanReceive, "the gift");
        _player.Pass(1);
        Assert.Equal("Ready!", _player.TextOf(inHall));
        Assert.NotNull(_player.Find("UiHallMain/root/left/btn_onlineReward@/redpoint"));
        var before = User.Diamond;
        _player.Tap("UiOnlineReward:btnReceive");
        Assert.Equal($"{ItemIds.Diamond}", TakeReward());
        _player.WaitUntil(() => User.Diamond == before + 50, "the diamonds");
        Assert.Null(_player.Find("UiHallMain/root/left/btn_onlineReward@/redpoint"));
    }

    [Fact]
    public void A_letter_is_read_emptied_and_thrown_away()
    {
        const string row = "UiEmailList/root/list/rows/mail";
        Assert.NotNull(_player.Find("UiHallMain/root/right/menu/redpoint"));
        Open(UiConfig.UiEmailList);
        _player.Tap(row);
        _player.WaitFor("UiEmailInfo");
        Assert.Contains("Post Stork", _player.TextOf("UiEmailInfo:content"));
        _player.Tap("UiEmailInfo:receiveBtn");
        Assert.Equal($"{ItemIds.Diamond}", TakeReward());
        Assert.Null(_player.Find("UiEmailInfo"));
        Assert.Null(_player.Find("UiHallMain/root/right/menu/redpoint"));
        Assert.Null(_player.Find("UiEmailList:btnAllReceive"));
        _player.Tap(row + "/remove");
        _player.WaitUntil(() => _player.Find(row) == null, "an empty box");
        Assert.Null(_player.Find("UiEmailList:btnAllremove"));
    }

    [Fact]
    public void Finished_quests_stand_first_and_pay()
    {
        Open(UiConfig.UiQuestList);
        _player.WaitFor("UiQuestList:btnReceiveAll");
        // The server's answer fills the list anew.
        _player.WaitUntil(static () => !SocketManager.Instance.IsWaiting, "the quests of today");
        Assert.Equal("Come by today", _player.TextOf("UiQuestList/root/list/rows/row/info"));
        _player.Tap("UiQuestList/root/list/rows/row/receive");
        TakeReward();
        _player.WaitUntil(() => _player.Find("UiQuestList:btnReceiveAll") == null, "nothing more to claim");
        _player.WaitUntil(() => _player.TextOf("UiQuestList/root/list/rows/row/info") == "Win a battle", "the next quest in the first place");
        // What is done names what it paid; the rows of other quests must not keep that.
        Assert.Single(_player.Texts, "Gear Key");
        var list = _player.WaitFor("UiQuestList/root/list").Get<ScrollView>()!;
        list.Position = default;
        _player.Tap("UiQuestList/root/pages/weekly");
        Assert.DoesNotContain("Gear Key", _player.Texts);
        Assert.Equal(1, list.Position.Y);
        _player.Tap("UiQuestList/root/pages/daily");
        // Before the first stage it would lead into a lesson.
        UserManager.Current!.SetStageInfo(1, 0);
        _player.Tap("UiQuestList/root/list/rows/row/move");
        _player.WaitFor("UiStageSelect");
        Assert.Null(_player.Find("UiQuestList"));
    }

    [Fact]
    public void The_player_finds_himself_in_the_ranking_under_his_new_name()
    {
        Open(UiConfig.UiAccount);
        _player.Tap("UiAccount:btnChange");
        _player.Type("UiRename:userNameInput", "Nazila");
        _player.Tap("UiRename:btnConfirm");
        _player.WaitUntil(() => _player.Find("UiRename") == null, "the new name");
        Assert.Equal("Nazila", _player.TextOf("UiAccount:userNickText"));
        _player.Tap("UiAccount:btnClose");

        Open(UiConfig.UiRankList);
        _player.WaitFor("UiRankList:selfRank");
        Assert.Equal("Nazila", _player.TextOf("UiRankList/root/UiRankSelf/player"));
        Assert.Equal("No\nrank", _player.TextOf("UiRankList/root/UiRankSelf/place/number"));
        Assert.Contains("Punch Imp", _player.Texts);
        _player.Tap("UiRankList/root/tabs/stage");
        _player.WaitFor("UiRankList/root/list/rows/row/info@");
        Assert.StartsWith("Stage ", _player.TextOf("UiRankList/root/list/rows/row/info@"));
    }

    [Fact]
    public void A_game_that_sleeps_over_midnight_wakes_up_to_a_new_day()
    {
        const string signIn = "UiHallMain/root/right/attendance/redpoint";
        const string quests = "UiHallMain/root/right/quest/redpoint";
        _player.Game.GiveEverything();
        Open(UiConfig.UiAttendance);
        _player.Tap("UiAttendance:btnRevice");
        TakeReward();
        _player.Tap("UiAttendance/root/pages/streak");
        _player.Tap("UiAttendance:btnRevice");
        TakeReward();
        _player.WaitUntil(() => _player.Find(signIn) == null, "nothing left for today");
        Open(UiConfig.UiSeasonPass);
        _player.WaitUntil(() => _player.TextOf("UiSeasonPass:activityTime").Any(char.IsDigit), "the end of the season");
        _player.Tap("UiSeasonPass:closeBtn");
        List<long> ends = [];
        EventManager.addEvent<long>(EventName.UI_SeasonPass_Time_Updata, ends.Add);

        _player.Game.Sleep(TimeSpan.FromDays(1));
        _player.WaitFor("UiAttendance:btnRevice");
        _player.Tap("UiAttendance:btnClose");
        _player.WaitFor(signIn);
        // The server is asked for the time first.
        _player.WaitForText("Ready!");
        // With the profile the quests came anew; theirs must not have gone out.
        _player.WaitFor(quests);
        _player.WaitUntil(() => ends.Count > 0, "the end of the season, which may be another one");
    }

    [Fact]
    public void Letters_and_news_follow_the_player_into_another_language()
    {
        Open(UiConfig.UiNotice);
        _player.WaitForText("Village news");
        _player.WaitUntil(() => _player.TextOf("UiNotice:text").Contains("MEADOW"), "the news");
        _player.Tap("UiNotice:btnClose");
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.ZH_CN);
        _player.WaitUntil(static () => User.Email![0].title == "欢迎来到蜜溪草甸", "the letter in Chinese");
        Open(UiConfig.UiNotice);
        _player.WaitUntil(() => _player.TextOf("UiNotice:text").Contains("兑换码"), "the news in Chinese");
    }

    /// <summary>While nobody types, a space closes the window.</summary>
    [Fact]
    public void Whoever_is_asked_for_a_name_or_a_code_can_type_at_once()
    {
        foreach (var (screen, field) in (ReadOnlySpan<(UiConfigStruct, string)>)[(UiConfig.UiRename, "userNameInput"), (UiConfig.UiCDK, "inputCDK")])
        {
            Open(screen);
            _player.Pass(1);
            _player.World.Input.Post(new InputEvent(InputKind.Text, Text: "Li"));
            _player.PressKey(Key.Space);
            _player.World.Input.Post(new InputEvent(InputKind.Text, Text: " Lu"));
            _player.Pass(0.5);
            Assert.Equal("Li Lu", _player.WaitFor($"{screen.name}:{field}").Get<InputField>()!.Text);
            _player.PressKey(Key.Escape);
            _player.WaitUntil(() => _player.Find(screen.name) == null, "the hall");
        }
    }

    /// <summary>It closes by itself when the answer is there, and others are open below.</summary>
    [Fact]
    public void Nothing_goes_wrong_when_the_window_for_a_new_name_is_closed_before_the_answer()
    {
        Open(UiConfig.UiAccount);
        _player.Tap("UiAccount:btnChange");
        _player.Type("UiRename:userNameInput", "Nazila");
        using ErrorLog log = new();
        _player.Tap("UiRename:btnConfirm");
        UiManager.Instance.Hide(UiConfig.UiRename);
        _player.WaitUntil(static () => User.Name == "Nazila", "the new name");
        Assert.Empty(log.Errors);
        Assert.NotNull(_player.Find("UiAccount"));
    }

    [Fact]
    public void A_gift_code_works_once()
    {
        Open(UiConfig.UiCDK);
        _player.Type("UiCDK:inputCDK", "meadow");
        _player.Tap("UiCDK:btnConfirm");
        _player.WaitForText("Here is your gift. Enjoy!");
        TakeReward();
        _player.Type("UiCDK:inputCDK", "meadow");
        _player.Tap("UiCDK:btnConfirm");
        _player.WaitForText("You have used this gift code already.");
    }
}
