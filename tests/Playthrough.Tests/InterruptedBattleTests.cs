using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The program ends in the middle of a battle, or with its reward unfetched, and is started again.</summary>
public sealed class InterruptedBattleTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("interrupted-").FullName;
    private TestPlayer _player = null!;

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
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
        _player.Game.Host.StartServer();
        _player.WaitUntil(() => logins == 1, "the login");
        Assert.Equal(full - 1, Stamina);

        StartAgain();
        Assert.Equal(full, Stamina);

        Begin();
        Reward[]? reward = null;
        C_To_S_1008 end = new() { step = 8, battle_id = GameData.Instance.CurBattleId };
        SocketManager.Instance.SendMsg<S_To_C_1008>(EventName.Msg_EndGame, end, reply => reward = reply.reward);
        _player.WaitUntil(() => reward is not null, "the settlement");
        var diamonds = UserManager.Current!.Diamond;
        StartAgain();
        Assert.Equal(full - 1, Stamina);
        Assert.Equal(diamonds + reward!.Single(static item => item.tid == ItemIds.Diamond).num, UserManager.Current!.Diamond);
        Assert.Equal((1, 7), (UserManager.Current.StageInfo.stage, UserManager.Current.StageInfo.wave));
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

    private void StartAgain()
    {
        _player.Dispose();
        Start();
    }
}
