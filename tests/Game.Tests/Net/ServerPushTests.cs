using Game.Tests.Ui;
using MessageStruct;

namespace Game.Tests;

/// <summary>Each push is compared with everything it sets off, in its order: what it asks of others, and the events of the profile.</summary>
[Collection(StaticServices.Name)]
public sealed class ServerPushTests : IPushEffects, IDisposable
{
    private readonly UiScene m_scene = new();
    private readonly List<string> m_lines = [];
    private readonly UserData m_user;

    public ServerPushTests()
    {
        LocalBundle tables = new(AssetBundleName.CsvConfig);
        tables.SetAsset(new TextAsset("CsvItem", """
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
            """));
        tables.SetAsset(new TextAsset("CsvHero", "ID,Rarity\nint,int\n7001,3\n"));
        tables.SetAsset(new TextAsset("CsvExp", "ID,Exp,Hero3Exp,Tower2Exp\nint,long,int,int\n1,0,6,8\n"));
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, tables, null, null));
        UserManager.SetUserData(new CustomUser { diamond = 10, tower = [new Tower { tid = 6020, level = 2, exp = 1 }] });
        m_user = UserManager.GetUserData(0)!;
        ServerPush.Effects = this;
        ServerPush.Instance.Init();
        EventManager.addEvent<int>(EventName.System_ForceExitLoading, _ => m_lines.Add("stop waiting"));
        EventManager.addEvent(EventName.System_Exit_Game, () => m_lines.Add("exit"));
        EventManager.addEvent(
            EventName.UI_HeroInfoChanged, () => Note("heroes", m_user.Hero, x => $"{x.id} L{x.level}+{x.exp}{(x.is_new ? " new" : "")}"));
        EventManager.addEvent(EventName.User_Inventory_Equip_Data_Update, () => Note("bag", m_user.Equip, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_Inventory_Scratch_Data_Update, () => Note("captured", m_user.Scratch, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_Inventory_Statue_Data_Update, () => Note("statues", m_user.Statue, x => $"{x.tid} L{x.level}"));
        EventManager.addEvent(EventName.User_ItemList_Changed, () => Note("items", m_user.ItemList, x => $"{x.tid}x{x.num}"));
        EventManager.addEvent(
            EventName.User_BaseInfo_Changed, () => m_lines.Add($"red {m_user.RedDiamond}, blue {m_user.Diamond}, experience {m_user.Exp}"));
        EventManager.addEvent(EventName.UI_SeasonPass_Advenced_Updata, () => m_lines.Add($"pass {m_user.HasAdvencedPass}"));
        EventManager.addEvent(
            EventName.UI_RecoverTime_Update, () => m_lines.Add($"recover {m_user.StaminaNextRecoverAt} {m_user.SweepNextRecoverAt}"));
        EventManager.addEvent<List<MsgEmail>>(EventName.Ui_Email_Update, mails => m_lines.Add($"{mails.Count} mails"));
    }

    public void Dispose() => m_scene.Dispose();

    void IPushEffects.ShowGetReward(List<Item> items) => Note("popup", items, x => $"{x.tid}x{x.num}");

    void IPushEffects.ShowGetShopReward(List<Item> items, List<Item> extraItems) =>
        Note("shop popup", [.. items, .. extraItems], x => $"{x.tid}x{x.num}");

    void IPushEffects.ShowAddictionTips(string text) => m_lines.Add("addiction tips");

    void IPushEffects.NotifyRewardPopupShown(string screenName) => m_lines.Add($"shown {screenName}");

    void IPushEffects.NotifyRewardPopupSkipped(string reason) => m_lines.Add("skipped");

    void IPushEffects.RequestGrowthPacks() => m_lines.Add("ask growth packs");

    void IPushEffects.RefreshShopAfterCashPayment() => m_lines.Add("ask shop");

    void IPushEffects.RefreshPurchaseLimits() => m_lines.Add("ask limits");

    void IPushEffects.CheckMailRedPoint() => m_lines.Add("mail point");

    void IPushEffects.RequestQuests() => m_lines.Add("ask quests");

    private static Item Goods(int tid, int num) => new() { tid = tid, num = num };

    private static ChangeInfo Change(int cat, long? old, long? now) => new() { cat = cat, old1 = old, new1 = now };

    private void Note<T>(string what, List<T>? entries, Func<T, string> write) =>
        m_lines.Add($"{what} [{string.Join(", ", (entries ?? []).Select(write))}]");

    private void Push(S_To_C_2001 push, params string[] expected)
    {
        m_lines.Clear();
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Equal(expected, m_lines);
    }

    private void OpenShop()
    {
        m_scene.AddTemplate(UiConfig.UiShop.bundleName, UiConfig.UiShop.name);
        m_scene.Manager.Show<Shop>(UiConfig.UiShop);
    }

    [Fact]
    public void A_reward_is_shown_first_then_entered_then_the_counters_follow()
    {
        Push(
            new S_To_C_2001
            {
                item_flag = 1,
                item = [Goods(1001, 5), Goods(2001, 3), Goods(1001, 2), Goods(2001, 4), Goods(999, 1), Goods(8002, 0), Goods(12001, 0)],
                change = [Change(1, 0, 7), Change(3, null, 50), Change(1003, 0, 2), Change(10001, null, 1)],
                stamina_next_recover_at = 8,
                sweep_next_recover_at = 9,
            },
            "shown UiGetReward",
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
        Assert.True(CurrencyFlyManager.Instance!.HasPending(CurrencyFlyType.RedDiamond));
    }

    [Theory]
    [InlineData(5, "heroes [7001 L0+5]")]
    [InlineData(6, "heroes [7001 L1+0 new]")]
    [InlineData(20, "heroes [7001 L1+14 new]")]
    public void Fragments_unlock_the_first_level_at_its_price(int count, string expected)
    {
        S_To_C_2001 push = new() { item_flag = 1, item = [Goods(7001, count - 2), Goods(6020, 100)], extra_item = [Goods(7001, 2)] };
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Contains(expected, m_lines);
        Assert.Equal((2, 101), (m_user.Tower![0].level, m_user.Tower[0].exp));
    }

    [Fact]
    public void An_entry_without_values_does_not_cost_those_after_it() => Push(
        new S_To_C_2001 { change = [Change(1, null, null), Change(1003, 1, null), Change(999, 1, 2), Change(1003, null, 4), Change(2, 10, 12)] },
        "red 0, blue 10, experience 0",
        "items [1003x4]",
        "red 0, blue 12, experience 0",
        "recover 0 0");

    [Theory]
    [InlineData(0, false, "recover 0 0")]
    [InlineData(1, false, "recover 0 0")]
    [InlineData(2, false, "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(2, true, "stop waiting", "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(4, false, "addiction tips", "recover 0 0")]
    public void A_push_without_lists_is_only_its_flag(int flag, bool shop, params string[] expected)
    {
        if (shop)
        {
            OpenShop();
        }
        Push(new S_To_C_2001 { item_flag = flag }, expected);
    }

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
        m_scene.AddTemplate(UiConfig.UITips.bundleName, UiConfig.UITips.name, UiScene.Dialog);

        // The other login may come before this one has its profile.
        UserManager.ClearAllUserData();
        Push(new S_To_C_2001 { item_flag = 6, change = [Change(2, 1, 2)] });
        Assert.Equal((NetState.Failed, TerminalFailReason.KickedByOtherLogin), (SocketManager.Instance.State, SocketManager.Instance.FailReason));
        SceneObject dialog = m_scene.Manager.GetUi(UiConfig.UITips)!.Object;
        Assert.False(dialog.Find("no")!.ActiveSelf || dialog.Find("close")!.ActiveSelf);
        m_scene.Run(0.5);
        m_scene.Tap(dialog.Find("yes")!);
        Assert.Equal(["exit"], m_lines);
    }

    [Fact]
    public void Notices_of_playing_time_spare_those_to_whom_it_does_not_apply()
    {
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        m_user.SetData(new CustomUser { state = 1 });
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        EventManager.sendEvent(EventName.Msg_QuestPush, default(S_To_C_2004));
        Assert.Equal(["addiction tips", "ask quests"], m_lines);
    }

    [Theory]
    [InlineData("""{"ret":1,"email_list":[{},{}]}""", "2 mails", "mail point")]
    [InlineData("""{"ret":1}""", "mail point")]
    [InlineData("""{"ret":0,"email_list":[{}]}""")]
    public void New_mail_is_fetched(string reply, params string[] expected)
    {
        ScriptedSocket socket = new("", World.Current.MainLoop);
        SocketManager.CreateSocket = _ => socket;
        SocketManager.Instance.TryConnect();
        socket.Open();
        World.Current.Frame(null);
        EventManager.sendEvent(EventName.Msg_MailPush, default(S_To_C_2002));
        Assert.Equal(1011, Assert.Single(socket.Sent).Head.func_id);
        socket.Answer(1011, reply);
        World.Current.Frame(null);
        Assert.Equal(expected, m_lines);
    }

    private sealed class Shop : UiBase;
}
