/*
 * Lets a full game play on a separate server, chosen through the connUrl of its edition. Each test
 * starts an OtherServer with its own settings, then a TestPlayer, and calls UseEdition before it
 * waits for a screen. The settings switch on trial payments or the demand for real names, and the
 * tests check what the player then sees. Where a test needs played time or progress, it changes
 * the player on the server directly and lets a push or a new line tell the game.
 */
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>A game whose edition names a server plays there, and not on the one in its own program.</summary>
public sealed class OtherServerTests
{
    [Fact]
    public void It_speaks_the_player_s_language_takes_his_statistics_and_lets_him_try_to_pay()
    {
        using OtherServer server = new("""{ "trialPayments": true }""");
        using TestPlayer player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.ZH_TW));
        // With two dollar signs only doubled braces are filled in, so the single ones stay part of
        // the JSON.
        player.UseEdition($$"""{"connUrl": "{{server.Address}}", "supportedLanguages": ["EN_US", "ZH_TW", "FA_IR"]}""");
        player.WaitFor("UiHallMain");
        Assert.Equal("小牧人", UserManager.Current!.Name);
        Assert.Contains(UserManager.Current.Email!, static letter => letter.title == "歡迎來到蜜溪草甸");

        LocalizedUtil.Instance.SwitchLanguage(LanguageType.FA_IR);
        // The letters come from the server, so they change only after it has heard of the new
        // language and sent them again.
        player.WaitUntil(static () => UserManager.Current!.Email!.Exists(static letter => letter.title == "به دره خوش آمدی"), "the letters in Persian");

        // An empty queue shows that the events were taken. If the server refused them they would
        // stay in it and the wait would fail.
        player.WaitUntil(static () => DotSystem.Instance.GetQueueCount() == 0, "the server to take all events");

        ShopManager.Instance.Buy(ProductType.Recharge, 7005, null, 0);
        player.Tap("TrialPay/root/take");
        player.WaitUntil(static () => UserManager.Current!.RedDiamond > 0, "the rubies");
    }

    [Fact]
    public void It_never_hears_of_trial_payments_by_order_so_nobody_can_make_one()
    {
        using OtherServer server = new("""{ "trialPayments": true }""");
        using TestPlayer player = new();
        // The server would allow trial payments, but the edition names only another provider. The
        // purchase must therefore fail with a message and not open the trial window.
        player.UseEdition($$"""{"connUrl": "{{server.Address}}", "payProviders": ["alipay"]}""");
        player.WaitFor("UiHallMain");
        ShopManager.Instance.Buy(ProductType.Recharge, 7005, null, 0);
        player.WaitForText("The payment did not work");
        Assert.Null(player.Find("TrialPay"));
    }

    [Fact]
    public void Whoever_may_not_play_on_after_a_lost_line_finds_the_login_and_no_hall_that_answers_nothing()
    {
        using OtherServer server = new("""{ "realNames": true, "guestMinutes": 1 }""");
        using TestPlayer player = new();
        player.UseEdition($$"""{"connUrl": "{{server.Address}}"}""");
        player.WaitFor("UiHallMain");
        // One minute is all a guest has here, so this uses up his time on the server. The game
        // learns of it only through the reconnect below.
        server.Server.Change(UserManager.Current!.UserId, static visit => visit.Player.Deeds.Add(QuestCondition.MinutePlayed, 1, visit.Calendar));
        SocketManager.Instance.GoReconnect("test");
        player.Tap("UiAddictionTips:btnClose");
        // Checked before the form is closed: the hall must already be gone when the notice has
        // been read.
        Assert.Null(player.Find("UiHallMain"));
        player.Tap("UiAddiction:closeBtn");
        player.WaitFor("UiLogin");
    }

    [Fact]
    public void It_asks_for_the_real_name_until_it_is_right()
    {
        using OtherServer server = new("""{ "realNames": true, "guestMinutes": 0 }""");
        using TestPlayer player = new();
        player.UseEdition($$"""{"connUrl": "{{server.Address}}"}""");
        // The notice says why, and the form waits below it.
        player.Tap("UiAddictionTips:btnClose");
        // A blank gets past the game's own check but not the server's, which is what brings up the
        // second notice below.
        player.Type("UiAddiction:id_name", " ");
        player.TapLink("UiAddiction:agreementLink", "userAgreement");
        player.Tap("UiServiceTerm:btnClose");
        // Sixteen characters are too few, so the game refuses with a toast. The "7x" typed later
        // is added to them and makes eighteen.
        player.Type("UiAddiction:id_code", "1234567890123456");
        player.Tap("UiAddiction/root/agree/off");
        player.Tap("UiAddiction:nextBtn");
        player.WaitForText(LocalizedUtil.Instance.StringHelper("6cca74ee-3f0b-4bef-b321-b5293e6f59fa"));
        player.Type("UiAddiction:id_code", "7x");
        player.Tap("UiAddiction:nextBtn");
        // What was typed before the terms were read is still there, but the server wants more than a blank.
        player.Tap("UiAddictionTips:btn2");
        // Only the name is typed again. The number and the tick for the agreement are still in the
        // form from the first try.
        player.Type("UiAddiction:id_name", "Anna");
        player.Tap("UiAddiction:nextBtn");
        player.Tap("UiAddictionTips:btn1");
        player.WaitFor("UiHallMain");
        Assert.Null(player.Find("UiAddiction"));
    }

    [Fact]
    public void Who_learns_only_from_the_next_line_that_his_name_was_taken_finds_no_form_in_the_hall()
    {
        using OtherServer server = new("""{ "realNames": true, "guestMinutes": 0 }""");
        using TestPlayer player = new();
        player.UseEdition($$"""{"connUrl": "{{server.Address}}"}""");
        var answered = 0;
        // Hears all questions but loses each answer to 1101. The counter is raised first, so the
        // comparison is true from the first answer on, and the test can see that the server has
        // replied.
        SocketManager.CreateSocket = address => new DeafLine(address, player.World.MainLoop, static _ => false)
        {
            LosesAnswer = id => id == 1101 && ++answered > 0,
        };
        player.Tap("UiAddictionTips:btnClose");
        player.Type("UiAddiction:id_name", "Anna");
        player.Type("UiAddiction:id_code", "12345678901234567x");
        player.Tap("UiAddiction/root/agree/off");
        player.Tap("UiAddiction:nextBtn");
        player.WaitUntil(() => answered == 1, "the server");
        // The server has accepted the name, though the game does not know it. The login on the
        // next line succeeds, and the open form has to go.
        SocketManager.Instance.GoReconnect("test");
        player.WaitFor("UiHallMain");
        // Time for the form or the login screen to turn up late over the hall.
        player.Pass(1);
        Assert.Null(player.Find("UiAddiction"));
        Assert.Null(player.Find("UiLogin"));
    }

    /// <summary>It says so by itself, or as an answer to the login after a lost line.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_asks_guests_for_the_real_name_when_their_time_is_up_and_keeps_what_they_have_earned_by_then(bool byItself)
    {
        using OtherServer server = new("""{ "realNames": true, "guestMinutes": 1 }""");
        using TestPlayer player = new();
        player.UseEdition($$"""{"connUrl": "{{server.Address}}"}""");
        player.WaitFor("UiHallMain");
        var user = UserManager.Current!.UserId;
        server.Server.Change(user, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        // The server has to know the stage before the battle starts, or what is earned in it would
        // not fit the player's progress there.
        GameManager.Instance.StartLesson(1);
        player.WaitFor("UiGameMain/picks");
        // Wave 8 of 15 begins without being finished, so seven waves are complete. That is the 7
        // expected at the end.
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 8, 15);
        server.Server.Change(user, static visit => visit.Player.Deeds.Add(QuestCondition.MinutePlayed, 1, visit.Calendar));
        // Either the server pushes the news over the open line, or the game finds out when it logs
        // in again. Both must lead to the same notice.
        if (byItself)
        {
            server.Server.Push(user, new S_To_C_2001 { item_flag = (int)ServerPush.ChangeInfoType.Addiction });
        }
        else
        {
            SocketManager.Instance.GoReconnect("test");
        }
        player.WaitFor("UiAddictionTips");
        // The battle must have ended by itself, since nobody can go on playing below the notice.
        Assert.Null(player.Find("UiGameMain"));
        Assert.Equal(LocalizedUtil.Instance.StringHelper("2b44b765-d870-4bfe-8dc3-e3061a71aa40"), player.TextOf("UiAddictionTips:tipsText"));
        player.Tap("UiAddictionTips:btnClose");
        player.Type("UiAddiction:id_name", "Anna");
        player.Type("UiAddiction:id_code", "11010519800229004X");
        player.Tap("UiAddiction/root/agree/off");
        player.Tap("UiAddiction:nextBtn");
        player.Tap("UiAddictionTips:btn1");
        player.WaitFor("UiGetReward");
        // The reward and the progress arrive after the name is accepted: stage 1 with 7 waves,
        // although the battle was cut off.
        Assert.Equal((1, 7), (UserManager.Current!.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }
}
