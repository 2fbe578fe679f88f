/*
 * Drives the stage selection from the hall and compares what it shows, and which battles start,
 * with a player's progress set by hand. The constructor waits for the hall and listens for
 * entries, which gather in `_battles` as pairs of stage and difficulty. SetProfile gives server
 * and client the same progress, while Own changes the client's items alone. Tests set these first,
 * then open the page, tap through it and read its texts. One of them also makes the connection
 * lose an answer.
 */
using Desktop.Bots;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The choice of a stage: what it shows of the player's way, and what an entry takes.</summary>
public sealed class StageTests : IDisposable
{
    /// <summary>
    /// Ends in a slash so that names can follow; to find the page itself, the slash is trimmed off.
    /// </summary>
    private const string Journey = "UiStageSelect/root/page@/main/";
    private const string Treasures = "UiStageSelect/root/page@/resources/cards/";

    /// <summary>
    /// The tests compare English texts, so the language is set before the game starts.
    /// </summary>
    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));
    private readonly List<(int Stage, int Difficulty)> _battles = [];
    /// <summary>
    /// The newest connection, replaced whenever the game opens another; a test changes its
    /// behaviour through this field.
    /// </summary>
    private DeafLine? _line;

    public StageTests()
    {
        // Has to be in place before WaitFor lets the game run and connect. The predicate is false
        // for every message, so this line is deaf to none until a test asks for it.
        SocketManager.CreateSocket = address => _line = new DeafLine(address, _player.World.MainLoop, static _ => false);
        _player.WaitFor("UiHallMain");
        SettingsManager.CurrentSettings.stage = 10;
        // An entry is noted here as stage and difficulty, so an empty list means that no battle
        // has begun.
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, (stage, difficulty) => _battles.Add((stage, difficulty)));
    }

    public void Dispose() => _player.Dispose();

    private static UserData User => UserManager.Current!;

    private static StageInfo At(int stage, int wave = 0) => new() { stage = stage, wave = wave };

    private static void Own(params (int Item, int Count)[] items) =>
        User.SetItemList([.. items.Select(static item => new Item { tid = item.Item, num = item.Count })]);

    /// <summary>Level 15 opens the yard, level 25 the library. The server knows of it too, or it would let nobody in.</summary>
    private void SetProfile(StageInfo stage, StageInfo claimed = default, int level = 15, int goldCleared = 0)
    {
        // The level is set through its experience, taken from the table, since both sides are
        // given experience and not a level.
        var exp = CsvConfigManager.GetConfig<CsvExp>(level)!.Exp;
        _player.Game.Host.Server!.Change(User.UserId, visit =>
        {
            visit.Player.Campaign.Reached = stage;
            visit.Player.Campaign.Claimed = claimed;
            visit.Player.Campaign.WinResourceStage(1001, goldCleared, 120);
            // Adds the difference, so the purse ends at exactly `exp` whatever it held: with 300
            // there and 1000 wanted, 700 are added.
            visit.Player.Purse.Add(ItemIds.Experience, exp - visit.Player.Purse.Count(ItemIds.Experience));
        });
        // The client gets the same values as the server. Its next stamina comes 125.5 seconds from
        // now; the sum is in milliseconds and is multiplied by 1000 to give microseconds.
        UserManager.SetUserData(new CustomUser
        {
            user_id = User.UserId,
            exp = exp,
            stage_info = stage,
            reward_stage_info = claimed,
            resource_stage_progress = [new() { stage_id = 1001, difficulty = goldCleared, max_pass_reward = 120 }],
            stamina_next_recover_at = (World.Current.Clock.Utc.ToUnixTimeMilliseconds() + 125_500) * 1000,
        });
    }

    private void Open()
    {
        _player.Tap("UiHallMain:btnStartGame");
        _player.WaitFor("UiStageSelect");
    }

    [Fact]
    public void From_its_first_moment_a_battle_says_how_many_waves_come()
    {
        _player.Game.Enter(1, StageAccount.At(1, seed: 1));
        _player.WaitFor("UiGameMain/progress/bar/wave");
        Assert.Equal("1/15", _player.TextOf("UiGameMain/progress/bar/wave"));
    }

    [Fact]
    public void The_result_of_a_picnic_names_the_time_held_and_the_best_one()
    {
        const int picnic = 3001;
        SetProfile(At(1));
        // A best time of 95 seconds is what the result later writes as 01:35.
        _player.Game.Host.Server!.Change(User.UserId, static visit => visit.Player.Campaign.ScoreChallenge(picnic, 95));
        _player.Game.Enter(picnic, StageAccount.At(1, seed: 1));
        _player.WaitFor("UiGameMain/picks");
        _player.AnswerOffers();
        // Three seconds of battle after the offers are answered give the 00:03 in the result.
        _player.Pass(3);
        EventManager.sendEvent(EventName.Game_Over, GameOverState.MonsterReachedGoal);
        _player.WaitForText("You held out for 00:03. Best time: 01:35");
    }

    private bool IsShown(string path) => _player.Find(path) is not null;

    [Fact]
    public void Opens_on_the_newest_stage_or_on_the_one_played_last_and_goes_where_the_player_types()
    {
        // Once somebody else has played last, and once it was a battle for gold. On a new computer nothing was played yet.
        var (he, another) = (User.UserId, User.UserId + 1);
        // Each row holds the stage played last, who played it, and the stage to be shown when 10
        // is the newest. His own 7 is kept, but 9, directly below the newest, gives way to 10. The
        // last row takes the stage of fresh settings, with 0 for the player.
        foreach (var (last, by, shown) in new[] { (7, he, 7), (7, another, 10), (9, he, 10), (1001, he, 10), (new GameSettings().stage, 0, 10) })
        {
            (SettingsManager.CurrentSettings.stage, SettingsManager.CurrentSettings.stagePlayer) = (last, by);
            SetProfile(At(10));
            Assert.Equal($"Stage {shown}", _player.TextOf("UiHallMain:stage"));
            Open();
            Assert.Equal($"Stage {shown}", _player.TextOf(Journey + "number/Placeholder"));
            Assert.False(IsShown(Journey + "buttons/sweep"));
            Close();
        }
        Open();
        // Spaces around the number do no harm.
        GoTo(" 9 ");
        Assert.Equal("Stage 9", _player.TextOf(Journey + "number/Placeholder"));
        Assert.True(IsShown(Journey + "buttons/sweep"));
        // A Persian digit five counts as 5.
        GoTo("۵");
        Assert.Equal("Stage 5", _player.TextOf(Journey + "number/Placeholder"));
        // Returns to 9 first, so that the refused 12 can be seen to leave the stage as it was.
        GoTo("9");
        GoTo("12");
        _player.WaitForText("You can go to stages 1 to 10");
        Assert.Equal("Stage 9", _player.TextOf(Journey + "number/Placeholder"));
        // SetProfile put the next recovery at 2:05.5 from then, so the prefix leaves about five
        // seconds for the steps in between.
        Assert.StartsWith("02:0", _player.TextOf(Journey + "stamina/recovery/time"));

        void GoTo(string number)
        {
            _player.Type(Journey + "number", number);
            _player.Tap("UiStageSelect/root/tabGroup@/btnList/main");
        }
    }

    [Fact]
    public void The_first_lessons_begin_without_a_choice_and_only_once()
    {
        SetProfile(At(4003));
        var hall = _player.Find("UiHallMain")!.Get<UiHallMain>()!;
        // Two clicks with no time between them must lead to a single entry.
        hall.OnClickStartGame();
        hall.OnClickStartGame();
        _player.WaitUntil(() => _battles.Count > 0, "the lesson");
        // Gives a second entry time to turn up before the list is compared.
        _player.Pass(1);
        Assert.Equal([(4003, 0)], _battles);
    }

    [Fact]
    public void An_entry_takes_the_stages_stamina()
    {
        SetProfile(At(10));
        // Only the client's count changes here, from 1 to 2 further down, and that alone turns the
        // refusal into an entry. The price of stage 10 is thus 2, checked before the battle
        // starts.
        Own((ItemIds.Stamina, 1));
        Open();
        _player.Tap(Journey + "buttons/battle/start");
        _player.WaitForText("Not enough stamina");
        Assert.Empty(_battles);
        Own((ItemIds.Stamina, 2));
        _player.Tap(Journey + "buttons/battle/start");
        _player.WaitUntil(() => _battles.Count > 0, "the battle");
        Assert.Equal([(10, 0)], _battles);
        // The entry is remembered together with the player, which is what decides the stage shown
        // at the next opening.
        Assert.Equal((10, User.UserId), (SettingsManager.CurrentSettings.stage, SettingsManager.CurrentSettings.stagePlayer));
        Assert.False(IsShown("UiStageSelect"));
    }

    [Fact]
    public void Treasures_open_with_the_players_level_and_take_a_ticket()
    {
        const string gold = Treasures + "card/";
        SetProfile(At(10), level: 14, goldCleared: 2);
        Open();
        _player.Tap("UiStageSelect/root/tabGroup@/btnList/resources");
        Assert.Equal("Opens at player level 15", _player.TextOf(gold + "buttons/enter/locked"));
        _player.Tap(gold + "buttons/enter");
        // The sentence already stands on the locked button, so the second occurrence is the
        // message that answers the tap.
        _player.WaitUntil(() => _player.Texts.Count(static text => text == "Opens at player level 15") == 2, "the reason");
        _player.Tap("UiStageSelect/root/tabGroup@/btnList/main");

        // Level 15, the default, opens the yard, and the client's page follows without being
        // opened anew.
        SetProfile(At(10), goldCleared: 2);
        Own((ItemIds.GoldTicket, 1));
        _player.Tap("UiStageSelect/root/tabGroup@/btnList/resources");
        // Level 2 is cleared, and one step onward leads to 3, which can be entered but not yet
        // swept.
        _player.Tap(gold + "level/next");
        Assert.Equal("3", _player.TextOf(gold + "level/number"));
        Assert.False(IsShown(gold + "buttons/sweep"));
        // With one ticket the entry carries the sign of an advertisement; with two it does not.
        Assert.True(IsShown(gold + "buttons/enter/open/ad"));
        Own((ItemIds.GoldTicket, 2));
        Assert.False(IsShown(gold + "buttons/enter/open/ad"));
        // Back on the cleared level 2 the sweep is offered again, with 240 beside it.
        _player.Tap(gold + "level/back");
        Assert.Equal("240", _player.TextOf(gold + "buttons/sweep/cleared"));
        _player.Tap(gold + "level/next");
        // Without any ticket the entry is refused by a message, and no battle may have begun
        // before tickets are given back.
        Own((ItemIds.GoldTicket, 0));
        _player.Tap(gold + "buttons/enter");
        _player.WaitForText("You need a ticket");
        Assert.Empty(_battles);
        Own((ItemIds.GoldTicket, 2));
        _player.Tap(gold + "buttons/enter");
        _player.WaitUntil(() => _battles.Count > 0, "the battle");
        // The entry names stage 1003 with difficulty 3, the level chosen on the page, and not
        // 1001, under which the progress is kept.
        Assert.Equal([(1003, 3)], _battles);
    }

    [Fact]
    public void Nobody_watches_two_advertisements_for_one_entry_when_the_answer_is_lost()
    {
        const string enter = Treasures + "card/buttons/enter";
        SetProfile(At(10));
        // The server needs the single ticket too, since this entry really reaches it. Adding 1
        // minus the present count leaves exactly one: 3 held means −2 added.
        _player.Game.Host.Server!.Change(
            User.UserId, static visit => visit.Player.Purse.Add(ItemIds.GoldTicket, 1 - visit.Player.Purse.Count(ItemIds.GoldTicket)));
        Own((ItemIds.GoldTicket, 1));
        Open();
        _player.Tap("UiStageSelect/root/tabGroup@/btnList/resources");
        // From now on the line loses the answer to the request that starts a battle.
        _line!.LosesAnswer = static message => message == (int)EventName.Msg_StartGame;
        _player.Tap(enter);
        _player.WaitFor("HouseAd/root/done");
        _player.Tap("HouseAd/root/close");
        // The entry must first be seen to begin; waiting only for its end would succeed at once,
        // before the request had been made.
        _player.WaitUntil(static () => GameManager.Instance.IsEnteringOrInBattle, "the question");
        _player.WaitUntil(static () => !GameManager.Instance.IsEnteringOrInBattle, "its end");
        _line.LosesAnswer = static _ => false;
        // No advertisement is closed after this tap, so a second one would keep the battle from
        // coming and fail the wait.
        _player.Tap(enter);
        _player.WaitUntil(() => _battles.Count > 0, "the battle");
    }

    [Fact]
    public void What_the_waves_pay_waits_from_the_last_claim_to_the_wave_reached()
    {
        // Wave 4 of stage 5 is reached and wave 9 of stage 3 was claimed last. Rewards lie three
        // waves apart, five to a stage, so those from 3.12 to 5.3 wait, while 5.6 is still ahead.
        SetProfile(At(5, 4), claimed: At(3, 9));
        Open();
        var page = _player.Find(Journey.TrimEnd('/'))!.Get<UiStageSelectNormalPage>()!;
        var rewards = page.BuildRewardShowData(User, out var start);
        // `start` is the index of a row in the list, here the one for stage 4, wave 6.
        Assert.Equal((4, 6), (rewards[start].Stage, rewards[start].Wave));
        Assert.Equal(
            ["3.12", "3.15", "4.3", "4.6", "4.9", "4.12", "4.15", "5.3"],
            rewards.Where(static row => row.ShowRedPoint).Select(static row => $"{row.Stage}.{row.Wave}"));
        // Locked rows are the claimed ones: five each for stages 1 and 2 and three for stage 3
        // make 13, the last at index 12.
        Assert.Equal((13, true), (rewards.Count(static row => row.IsLocked), rewards[12].IsLocked));
        // The lower end is left out and the upper one counts: after 3.9 and up to 4.6 come 3.12,
        // 3.15, 4.3 and 4.6, hence four ids. With equal ends nothing is left.
        Assert.Equal([4, 6210, 1, 2], UiStageSelectNormalPage.GetRewardIdList(3, 9, 4, 6));
        Assert.Empty(UiStageSelectNormalPage.GetRewardIdList(4, 6, 4, 6));

        // The last one of stage 4 takes along what comes before it.
        var diamonds = User.Diamond;
        _player.TapItem(Journey + "rewards/list/rows", 6190);
        foreach (var item in new[] { 1002, 1008, 1021, 1022, 6190, 6210 })
        {
            _player.WaitForItem("UiGetReward", item);
        }
        Assert.Equal((4, 15), (User.RewardStageInfo.stage, User.RewardStageInfo.wave));
        Assert.Equal(diamonds + 50, User.Diamond);
        // Everything up to 4.15 is claimed now, four stages of five rewards.
        Assert.Equal(20, page.BuildRewardShowData(User, out _).Count(static row => row.IsLocked));

        // The number of a lesson is higher than that of any stage.
        SetProfile(At(4003));
        Assert.DoesNotContain(page.BuildRewardShowData(User, out _), static row => row.ShowRedPoint);
    }

    [Theory]
    // Only the first one of the second line waits; all of the line above do; the middle one alone.
    [InlineData(5, 4, 4, 15, "first")]
    [InlineData(5, 4, 3, 15, "fifth")]
    [InlineData(1, 10, 1, 6, "third")]
    public void The_word_about_rewards_hangs_over_one_that_waits_and_goes_when_none_does(int stage, int wave, int claimed, int claimedWave, string place)
    {
        SetProfile(At(stage, wave), At(claimed, claimedWave));
        Open();
        // In the last case 1.10 is reached and 1.6 claimed, so only 1.9 waits. It is the third of
        // the rewards at waves 3, 6, 9, 12 and 15, hence "third".
        var hint = Journey + "hints/" + place + "/word";
        _player.WaitUntil(() => IsShown(hint), "the hint");
        var page = _player.Find(Journey.TrimEnd('/'))!;
        // Measures the box around the word, not the word itself, in the page's coordinates, so
        // that it can be compared with the rewards.
        var word = _player.Find(hint)!.Parent!.Box!.AreaIn(page);
        Assert.Contains(page.GetAllBelow<RewardShowItem>(withInactive: false), item => item.m_isClaimable && HangsOver(item.Box!.AreaIn(page)));
        // With the claim moved up to the wave reached nothing waits any more; SetData then makes
        // the open page show it.
        SetProfile(At(stage, wave), At(stage, wave));
        page.Get<UiStageSelectNormalPage>()!.SetData();
        Assert.False(IsShown(hint));

        // The reward's far edge in Y must fall between the hint's near edge and its centre, and
        // the two must overlap sideways. For a hint from 100 to 140 an edge at 110 fits, while 125
        // would cover too much of it.
        bool HangsOver(Rect reward) =>
            reward.Max.Y > word.Y && reward.Max.Y < word.Centre.Y && reward.X < word.Max.X && reward.Max.X > word.X;
    }

    private void Close()
    {
        _player.Tap("UiStageSelect:btnClose");
        Assert.False(IsShown("UiStageSelect"));
    }
}
