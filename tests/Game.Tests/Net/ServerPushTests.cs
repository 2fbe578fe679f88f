using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ServerPushTests
{
    private readonly RecordingPlayer _player = new();

    public ServerPushTests()
    {
        StaticServices.Reset();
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
        tables.SetAsset(new TextAsset("CsvExp", "ID,Hero3Exp,Tower2Exp\nint,int,int\n1,6,8\n"));
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, tables, null, null));
        ServerPush.Effects = _player;
        ServerPush.Instance.Init();
        EventManager.addEvent<int>(EventName.System_ForceExitLoading, _ => _player.Lines.Add("stop waiting"));
    }

    private static Item Goods(int tid, int num) => new() { tid = tid, num = num };

    private static ChangeInfo Change(int cat, long? old, long? now) => new() { cat = cat, old1 = old, new1 = now };

    private void Push(S_To_C_2001 push, params string[] expected)
    {
        _player.Lines.Clear();
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Equal(expected, _player.Lines);
    }

    [Fact]
    public void A_reward_is_shown_first_then_entered_then_the_counters_follow() => Push(
        new S_To_C_2001
        {
            item_flag = 1,
            item = [Goods(1001, 5), Goods(2001, 3), Goods(1001, 2), Goods(2001, 4), Goods(999, 1), Goods(8002, 0), Goods(12001, 0)],
            change = [Change(1, 10, 17), Change(3, null, 50), Change(1003, 0, 2), Change(10001, null, 1)],
            stamina_next_recover_at = 8,
            sweep_next_recover_at = 9,
        },
        "shown UiGetReward",
        "popup [1001x7, 2001x3, 2001x4, 12001x0]",
        "flight",
        "heroes []",
        "equipment [2001 L3]",
        "captured [2001 L4]",
        "towers []",
        "statues [12001 L0]",
        "red diamonds 10>17",
        "experience >50",
        "items [1003x2]",
        "pass True>True",
        "recover 8 9");

    [Theory]
    [InlineData(5, "heroes [7001 L0+5]")]
    [InlineData(6, "heroes [7001 L1+0 new]")]
    [InlineData(20, "heroes [7001 L1+14 new]")]
    public void Fragments_unlock_the_first_level_at_its_price(int count, string expected)
    {
        _player.Tower = [new Tower { tid = 6020, level = 2, exp = 1 }];
        S_To_C_2001 push = new() { item_flag = 1, item = [Goods(7001, count - 2), Goods(6020, 100)], extra_item = [Goods(7001, 2)] };
        EventManager.sendEvent(EventName.Msg_UserDataPush, push);
        Assert.Contains(expected, _player.Lines);
        Assert.Contains("towers [6020 L2+101]", _player.Lines);
    }

    [Fact]
    public void An_entry_without_values_does_not_cost_those_after_it() => Push(
        new S_To_C_2001 { change = [Change(1, null, null), Change(1003, 1, null), Change(999, 1, 2), Change(1003, null, 4), Change(2, 1, 2)] },
        "red diamonds >",
        "items [1003x4]",
        "diamonds 1>2",
        "recover 0 0");

    [Theory]
    [InlineData(0, false, "recover 0 0")]
    [InlineData(1, false, "recover 0 0")]
    [InlineData(2, false, "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(2, true, "stop waiting", "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(4, false, "addiction tips", "recover 0 0")]
    [InlineData(6, false, "tips", "recover 0 0")]
    public void A_push_without_lists_is_only_its_flag(int flag, bool shop, params string[] expected)
    {
        _player.IsShopShown = shop;
        Push(new S_To_C_2001 { item_flag = flag }, expected);
    }

    [Theory]
    [InlineData(2, false, "heroes []", "equipment []", "captured []", "towers []", "statues []", "diamonds 1>2", "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(
        2, true, "stop waiting", "shop popup [8001x3, 1001x1]", "flight",
        "heroes []", "equipment []", "captured []", "towers []", "statues []", "diamonds 1>2", "ask shop", "ask growth packs", "recover 0 0")]
    [InlineData(3, false, "stop waiting", "toast", "ask limits", "diamonds 1>2", "recover 0 0")]
    [InlineData(5, false, "shop popup [8001x3, 1001x1]", "diamonds 1>2", "recover 0 0")]
    [InlineData(6, false, "tips", "diamonds 1>2", "recover 0 0")]
    public void The_flag_decides_what_is_shown_and_entered(int flag, bool shop, params string[] expected)
    {
        _player.IsShopShown = shop;
        Push(
            new S_To_C_2001
            {
                item_flag = flag,
                item = [Goods(8001, 1), Goods(8001, 2)],
                extra_item = [Goods(1001, 1)],
                change = [Change(2, 1, 2)],
            },
            expected);
    }

    [Theory]
    [InlineData(4, TerminalFailReason.Addiction, "addiction tips")]
    [InlineData(6, TerminalFailReason.KickedByOtherLogin, "tips")]
    public void The_server_can_end_the_connection_before_the_login_is_done(int flag, TerminalFailReason reason, string expected)
    {
        _player.IsLoggedIn = false;
        Push(new S_To_C_2001 { item_flag = flag, change = [Change(2, 1, 2)] }, expected);
        Assert.Equal((NetState.Failed, reason), (SocketManager.Instance.State, SocketManager.Instance.FailReason));
    }

    [Fact]
    public void The_other_pushes_ask_for_what_changed()
    {
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        _player.State = 1;
        EventManager.sendEvent(EventName.Msg_AddictionPush, default(S_To_C_2003));
        EventManager.sendEvent(EventName.Msg_QuestPush, default(S_To_C_2004));
        Assert.Equal(["addiction tips", "ask quests"], _player.Lines);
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
        Assert.Equal(expected, _player.Lines);
    }
}
