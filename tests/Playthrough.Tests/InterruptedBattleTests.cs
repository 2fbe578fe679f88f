using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The program ends in the middle of a battle, or with its reward unfetched, and is started again.</summary>
public sealed class InterruptedBattleTests : IDisposable
{
    private string _folder = Directory.CreateTempSubdirectory("interrupted-").FullName;
    private TestPlayer _player = null!;

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private static (int Stamina, int Diamonds, long Experience, int Gear, StageInfo Reached) Owned
    {
        get
        {
            var user = UserManager.Current!;
            return (Stamina, user.Diamond, user.Exp, user.Equip!.Count + user.Scratch!.Count, user.StageInfo);
        }
    }

    private static int Stamina => UserManager.Current!.GetItemCount(ItemIds.Stamina);

    [Fact]
    public void Only_a_battle_that_came_to_its_end_has_cost_something_and_its_reward_waits()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
            // With so much none comes back by itself.
            visit.Player.Purse.Add(ItemIds.Stamina, 100);
        });
        StartAgain();
        var full = Stamina;
        Begin();

        // The line breaks and comes back: the battle goes on.
        var logins = 0;
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        _player.Game.Host.StopServer();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        _player.StartServer();
        _player.WaitUntil(() => logins == 1, "the login");
        Assert.Equal(full - 1, Stamina);

        StartAgain();
        Assert.Equal(full, Stamina);

        Begin();
        Reward[]? reward = null;
        C_To_S_1008 end = new() { step = 8, battle_id = GameData.Instance.CurBattleId };
        SocketManager.Instance.SendMsg(() => end, reply => reward = reply.reward);
        _player.WaitUntil(() => reward is not null, "the settlement");
        var diamonds = UserManager.Current!.Diamond;
        StartAgain();
        Assert.Equal(full - 1, Stamina);
        Assert.Equal(diamonds + reward!.Single(static item => item.tid == ItemIds.Diamond).num, UserManager.Current!.Diamond);
        Assert.Equal((1, 7), (UserManager.Current.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }

    [Fact]
    public void Who_closes_the_window_in_a_battle_gives_up_and_keeps_what_he_has_earned()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        StartAgain();
        var diamonds = UserManager.Current!.Diamond;
        GameManager.Instance.RequestStartStage(1, static () => EventManager.sendEvent(EventName.System_In_GameScene, 1, 0), null, isAd: false);
        _player.WaitFor("UiGameMain/picks");
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 8, 15);
        _player.Game.Host.Leave();
        StartAgain();
        Assert.Equal((1, 7), (UserManager.Current!.StageInfo.stage, UserManager.Current.StageInfo.wave));
        Assert.True(UserManager.Current.Diamond > diamonds);
    }

    /// <summary>Each time the program dies a little later. Only a battle whose result has reached the server counts, and that once.</summary>
    [Fact]
    public void Whenever_the_program_dies_a_battle_has_paid_once_or_cost_nothing()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
            visit.Player.Purse.Add(ItemIds.Stamina, 100);
        });
        StartAgain();
        foreach (var moment in (ReadOnlySpan<string>)["fight", "unheard result", "result", "tap on the reward", "hall"])
        {
            var before = Owned;
            S_To_C_1008? settled = null;
            EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, (_, record) => settled = record as S_To_C_1008? ?? settled);
            GameManager.Instance.RequestStartStage(1, static () => EventManager.sendEvent(EventName.System_In_GameScene, 1, 0), null, isAd: false);
            _player.WaitFor("UiGameMain/picks");
            if (moment == "unheard result")
            {
                _player.Game.Host.StopServer();
            }
            if (moment != "fight")
            {
                Newcomer.WinBattle();
                _player.WaitFor("UiGameReward");
            }
            if (moment is not ("fight" or "unheard result"))
            {
                _player.WaitUntil(() => settled != null, "the settlement");
            }
            if (moment is "tap on the reward" or "hall")
            {
                _player.Tap("UiGameReward:btnGetReward");
            }
            if (moment == "hall")
            {
                _player.WaitFor("UiHallMain");
            }
            Die();
            // Once more, so that what is paid at the start would be paid again.
            StartAgain();
            Assert.Equal((moment, settled == null ? before : Paid(before, settled.Value)), (moment, Owned));
        }

        static (int, int, long, int, StageInfo) Paid((int Stamina, int Diamonds, long Experience, int Gear, StageInfo) before, S_To_C_1008 end)
        {
            return (before.Stamina - 1, before.Diamonds + (int)Sum(ItemIds.Diamond), before.Experience + Sum(ItemIds.Experience),
                before.Gear + end.reward!.Count(static item => ItemKind.EquipmentSlot(item.tid) >= 0), new StageInfo { stage = end.stage, wave = end.wave });

            long Sum(int item) => end.reward!.Where(reward => reward.tid == item).Sum(static reward => reward.num);
        }
    }

    private void Begin()
    {
        var before = Stamina;
        GameManager.Instance.RequestStartStage(1, null, null, isAd: false);
        _player.WaitUntil(() => Stamina == before - 1, "the price of the entry");
        Assert.Equal(BattleEntryState.StageAccepted, GameManager.Instance.EntryState);
    }

    private void Start()
    {
        _player = new TestPlayer(_folder);
        _player.WaitFor("UiHallMain");
    }

    private void Die()
    {
        var left = Crash.LeaveBehind(_folder);
        Dispose();
        _folder = left;
        Start();
    }

    private void StartAgain()
    {
        _player.Dispose();
        Start();
    }
}
