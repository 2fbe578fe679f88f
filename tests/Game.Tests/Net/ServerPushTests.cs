/*
 * Sends server pushes as events and records what they cause, using the real profile and this class
 * as the receiver of effects. The constructor fills the profile, puts itself into
 * ServerPush.Effects and listens to the profile's events. Effects and listeners write into the
 * same list, so one comparison covers both and their order. Most tests go through Push, which
 * clears the list, sends one message and compares at once; the others send the event themselves.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>Each push is compared with everything it sets off, in its order: what it asks of others, and the events of the profile.</summary>
[Collection(StaticServices.Name)]
public sealed class ServerPushTests : IPushEffects
{
    private readonly UiScene _scene = new();
    private readonly List<string> _lines = [];
    private readonly UserData _user;

    public ServerPushTests()
    {
        // ID 999 is missing on purpose; tests use it as an unknown item. There is no Type column,
        // so goods must find their place in the profile without it.
        const string Items = """
            ID,RarityType,Usable
            int,int,int[]
            1001,1,
            1003,1,
            2001,1,
            6020,2,
            7001,1,
            8001,1,"[1]"
            8002,1,
            12001,1,
            """;
        // The hero's rarity 3 selects the column Hero3Exp, which makes 6 fragments the price of
        // level 1. The tower's rarity 2 belongs to Tower2Exp.
        TestTables.Load(
            ("CsvItem", Items),
            ("CsvHero", "ID,Rarity\nint,int\n7001,3\n"),
            ("CsvExp", "ID,Exp,Hero3Exp,Tower2Exp\nint,long,int,int\n1,0,6,8\n"));
        // Set before the listeners below are added, so filling the profile leaves no lines. Tests
        // that compare without clearing first depend on that.
        UserManager.SetUserData(new CustomUser { diamond = 10, tower = [new Tower { tid = 6020, level = 2, exp = 1 }] });
        _user = UserManager.Current!;
        // The effects are caught here instead of opening popups or sending requests.
        ServerPush.Effects = this;
        ServerPush.Instance.Init();
        EventManager.addEvent<int>(EventName.System_ForceExitLoading, _ => _lines.Add("stop waiting"));
        EventManager.addEvent(EventName.System_Exit_Game, () => _lines.Add("exit"));
        // This listener and those for the other lists write what the profile holds at that moment,
        // so a line also proves that the data was entered before its event.
        EventManager.addEvent(
            EventName.UI_HeroInfoChanged, () => Note("heroes", _user.Hero, x => $"{x.id} L{x.level}+{x.exp}{(x.is_new ? " new" : "")}"));
        EventManager.addEvent(EventName.User_Inventory_Equip_Data_Update, () => Note("bag", _user.Equip, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_Inventory_Scratch_Data_Update, () => Note("captured", _user.Scratch, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_Inventory_Statue_Data_Update, () => Note("statues", _user.Statue, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_ItemList_Changed, () => Note("items", _user.ItemList, x => $"{x.tid}x{x.num}"));
        EventManager.addEvent(
            EventName.User_BaseInfo_Changed, () => _lines.Add($"red {_user.RedDiamond}, blue {_user.Diamond}, experience {_user.Exp}"));
        EventManager.addEvent(EventName.UI_SeasonPass_Advenced_Updata, () => _lines.Add($"pass {_user.HasAdvencedPass}"));
        EventManager.addEvent(
            EventName.UI_RecoverTime_Update, () => _lines.Add($"recover {_user.StaminaNextRecoverAt} {_user.SweepNextRecoverAt}"));
        EventManager.addEvent<List<MsgEmail>>(EventName.Ui_Email_Update, mails => _lines.Add($"{mails.Count} mails"));
    }

    /// <summary>
    /// Implemented explicitly, as are the other effects: they are reached through IPushEffects and
    /// not called by the tests directly.
    /// </summary>
    void IPushEffects.ShowGetReward(List<Item> items) => Note("popup", items, x => $"{x.tid}x{x.num}");

    void IPushEffects.ShowGetShopReward(List<Item> items, List<Item> extraItems) =>
        Note("shop popup", [.. items, .. extraItems], x => $"{x.tid}x{x.num}");

    void IPushEffects.ShowAddictionTips(string text, bool isLast) => _lines.Add("addiction tips");

    void IPushEffects.LogInAgain() => _lines.Add("log in again");

    void IPushEffects.NotifyRewardPopupSkipped() => _lines.Add("skipped");

    void IPushEffects.RequestGrowthPacks() => _lines.Add("ask growth packs");

    void IPushEffects.RefreshShopAfterCashPayment() => _lines.Add("ask shop");

    void IPushEffects.RefreshPurchaseLimits() => _lines.Add("ask limits");

    void IPushEffects.CheckMailRedPoint() => _lines.Add("mail point");

    void IPushEffects.RequestQuests() => _lines.Add("ask quests");

    private static Item Goods(int tid, int num) => new() { tid = tid, num = num };

    /// <summary>
    /// cat is a kind of counter or an item ID: in these tests 1 moves the red diamonds, 2 the blue
    /// ones, 3 the experience and 10001 the pass, while 1003 changes an item. Either count may be
    /// null.
    /// </summary>
    private static ChangeInfo Change(int cat, long? old, long? now) => new() { cat = cat, old1 = old, new1 = now };

    /// <summary>
    /// A list that is null reads the same as an empty one.
    /// </summary>
    private void Note<T>(string what, List<T>? entries, Func<T, string> write) =>
        _lines.Add($"{what} [{string.Join(", ", (entries ?? []).Select(write))}]");

    /// <summary>
    /// No frame runs before the comparison, so everything expected has to happen while the event is
    /// being sent.
    /// </summary>
    private void Push(S_To_C_2001 push, params string[] expected)
    {
        _lines.Clear();
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Equal(expected, _lines);
    }

    /// <summary>
    /// Needed where a push behaves differently while the shop is on screen; the window itself has
    /// no content.
    /// </summary>
    private void OpenShop()
    {
        _scene.AddTemplate(UiConfig.UiShop);
        _scene.Manager.Show<Shop>(UiConfig.UiShop);
    }

    [Fact]
    public void A_reward_is_shown_first_then_entered_then_the_counters_follow()
    {
        // 1001 is summed to 7. For 2001 and 12001 the number is a level, so the two pieces of 2001
        // stay separate and a statue at 0 remains, while 8002 with a count of 0 and the unknown
        // 999 drop out. The first piece goes to the bag at level 3, the second to the captured
        // ones at level 4. The counters are entered afterwards, also where the old count is
        // missing, and the recovery times come last.
        Push(
            new S_To_C_2001
            {
                item_flag = 1,
                item = [Goods(1001, 5), Goods(2001, 3), Goods(1001, 2), Goods(2001, 4), Goods(999, 1), Goods(8002, 0), Goods(12001, 0)],
                change = [Change(1, 0, 7), Change(3, null, 50), Change(1003, 0, 2), Change(10001, null, 1)],
                stamina_next_recover_at = 8,
                sweep_next_recover_at = 9,
            },
            "popup [1001x7, 2001x3, 2001x4, 12001x0]",
            // The top bar notes the amounts from before, to fly the rest in.
            "red 0, blue 10, experience 0",
            "heroes []",
            "bag [2001 L3]",
            "captured [2001 L4]",
            "bag [2001 L3]",
            "statues [12001 L0]",
            "red 7, blue 10, experience 0",
            "red 7, blue 10, experience 50",
            "items [1003x2]",
            "pass True",
            "recover 8 9");
        // The profile already says 7, but the display still holds the new diamonds back for the
        // flight.
        Assert.True(CurrencyFlyManager.Instance!.HasPending(CurrencyFlyType.RedDiamond));
    }

    /// <summary>
    /// At a price of 6, 5 fragments stay at level 0, 6 unlock level 1 with nothing left, and 20
    /// leave 14.
    /// </summary>
    [Theory]
    [InlineData(5, "heroes [7001 L0+5]")]
    [InlineData(6, "heroes [7001 L1+0 new]")]
    [InlineData(20, "heroes [7001 L1+14 new]")]
    public void Fragments_unlock_the_first_level_at_its_price(int count, string expected)
    {
        // Two of the fragments come as extra items, so the price is met just when both lists are
        // counted together.
        S_To_C_2001 push = new() { item_flag = 1, item = [Goods(7001, count - 2), Goods(6020, 100)], extra_item = [Goods(7001, 2)] };
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Contains(expected, _lines);
        // The tower is already unlocked: its 100 fragments add to the 1 it had, and no level is
        // bought with them.
        Assert.Equal((2, 101), (_user.Tower![0].level, _user.Tower[0].exp));
    }

    /// <summary>
    /// The entries with no new count and the unknown 999 leave no line, yet 1003 and the blue
    /// diamonds after them are still entered.
    /// </summary>
    [Fact]
    public void An_entry_without_values_does_not_cost_those_after_it() => Push(
        new S_To_C_2001 { change = [Change(1, null, null), Change(1003, 1, null), Change(999, 1, 2), Change(1003, null, 4), Change(2, 10, 12)] },
        "red 0, blue 10, experience 0",
        "items [1003x4]",
        "red 0, blue 12, experience 0",
        "recover 0 0");

    /// <summary>
    /// Flag 1 has nothing to show without items, while flag 2 refreshes the shop regardless. An
    /// open shop is also released from waiting. The recovery times are entered in all cases.
    /// </summary>
    [Theory]
    [InlineData(0, false, "recover 0 0")]
    [InlineData(1, false, "recover 0 0")]
    [InlineData(2, false, "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(2, true, "stop waiting", "ask shop", "ask growth packs", "recover 0 0")]
    public void A_push_without_lists_is_only_its_flag(int flag, bool shop, params string[] expected)
    {
        if (shop)
        {
            OpenShop();
        }
        Push(new S_To_C_2001 { item_flag = flag }, expected);
    }

    /// <summary>
    /// Flag 2 enters the goods, and shows them only if the shop is open. Flag 3 ends the waiting
    /// and asks for limits, 5 shows the goods without entering them, and 6 moves just the counters.
    /// The two entries of 8001 are shown as one with 3.
    /// </summary>
    [Theory]
    [InlineData(2, false, "heroes []", "bag []", "captured []", "bag []", "statues []", "red 0, blue 2, experience 0", "ask shop", "ask growth packs")]
    [InlineData(
        2, true, "stop waiting", "shop popup [8001x3, 1001x1]",
        "heroes []", "bag []", "captured []", "bag []", "statues []", "red 0, blue 2, experience 0", "ask shop", "ask growth packs")]
    [InlineData(3, false, "stop waiting", "ask limits", "red 0, blue 2, experience 0")]
    [InlineData(5, false, "shop popup [8001x3, 1001x1]", "red 0, blue 2, experience 0")]
    [InlineData(6, false, "red 0, blue 2, experience 0")]
    public void The_flag_decides_what_is_shown_and_entered(int flag, bool shop, params string[] expected)
    {
        if (shop)
        {
            OpenShop();
        }
        // Blue falls from 10 to 2, and no line with the earlier amounts comes first, unlike in the
        // tests where counters rise.
        Push(
            new S_To_C_2001
            {
                item_flag = flag,
                item = [Goods(8001, 1), Goods(8001, 2)],
                extra_item = [Goods(1001, 1)],
                change = [Change(2, 10, 2)],
            },
            [.. expected, "recover 0 0"]);
    }

    [Fact]
    public void Thrown_out_by_another_login_the_player_can_only_quit()
    {
        _scene.AddTemplate(UiConfig.UITips, UiScene.Dialog);

        // The other login may come before this one has its profile.
        UserManager.ClearAllUserData();
        // Nothing is expected, not even the recovery times, because there is no profile to enter
        // them in.
        Push(new S_To_C_2001 { item_flag = 6, change = [Change(2, 1, 2)] });
        Assert.Equal((NetState.Failed, TerminalFailReason.KickedByOtherLogin), (SocketManager.Instance.State, SocketManager.Instance.FailReason));
        var dialog = _scene.Manager.GetUi(UiConfig.UITips)!.Object;
        // With "no" and "close" hidden, "yes" is the one way on, and it leads to the exit event.
        Assert.False(dialog.Find("no")!.ActiveSelf || dialog.Find("close")!.ActiveSelf);
        _scene.Run(0.5);
        _scene.Tap(dialog.Find("yes")!);
        Assert.Equal(["exit"], _lines);
    }

    [Fact]
    public void Notices_of_playing_time_spare_those_to_whom_it_does_not_apply()
    {
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        // State 1 is spared: the second notice leaves no line, so "addiction tips" appears once.
        // The quest push does not look at the state.
        _user.SetData(new CustomUser { state = 1 });
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        EventManager.sendEvent(EventName.Msg_QuestPush, default(S_To_C_2004));
        Assert.Equal(["addiction tips", "ask quests"], _lines);
    }

    /// <summary>
    /// Flag 4 ends the connection over playing time. States 0 and 1 log in again; state 2 gets the
    /// notice instead.
    /// </summary>
    [Theory]
    [InlineData(0, "log in again")]
    [InlineData(1, "log in again")]
    [InlineData(2, "addiction tips")]
    public void Whoever_loses_his_line_over_his_playing_time_learns_of_it_or_can_go_on(int state, string expected)
    {
        _user.SetData(new CustomUser { state = state });
        _lines.Clear();
        Push(new S_To_C_2001 { item_flag = 4 }, expected, "recover 0 0");
    }

    /// <summary>
    /// Without a list there is no mail event, but the red point is still checked. A ret of 0 leads
    /// to neither.
    /// </summary>
    [Theory]
    [InlineData("""{"ret":1,"email_list":[{},{}]}""", "2 mails", "mail point")]
    [InlineData("""{"ret":1}""", "mail point")]
    [InlineData("""{"ret":0,"email_list":[{}]}""")]
    public void New_mail_is_fetched(string reply, params string[] expected)
    {
        var socket = ScriptedSocket.Connect();
        // The push carries no mail itself; it makes the client ask with message 1011, and the
        // answer brings the list.
        EventManager.sendEvent(EventName.Msg_MailPush, default(S_To_C_2002));
        Assert.Equal(1011, Assert.Single(socket.Sent).Head.func_id);
        socket.Answer(1011, reply);
        // The answer is handled in a frame, unlike the pushes, so one must run before the
        // comparison.
        World.Current.Frame(null);
        Assert.Equal(expected, _lines);
    }

    private sealed class Shop : UiBase;
}
