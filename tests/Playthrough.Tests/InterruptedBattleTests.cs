/*
 * Breaks battles off at chosen moments and compares what the player owns before and afterwards.
 * Start must come first: it creates the game, puts a DeafLine between it and the server, and
 * records each settlement in _settled. StartAgain ends the game in order and starts it in the same
 * folder, while Die goes on with what a crash leaves behind. Enter brings the player into a battle
 * he can see, Begin only pays for one. Owned takes the balance, and Paid works out what it must be
 * after a victory that was settled once.
 */
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>
/// The program ends in the middle of a battle, or with its reward unfetched, or its server hears nothing of the end. A battle that is
/// decided counts all the same, and once.
/// </summary>
public sealed class InterruptedBattleTests : IDisposable
{
    /// <summary>
    /// Not readonly, because Die moves on to another folder. It carries the identity and any unsent
    /// settlement from one program to the next.
    /// </summary>
    private string _folder = Directory.CreateTempSubdirectory("interrupted-").FullName;
    private TestPlayer _player = null!;
    /// <summary>
    /// The newest connection. It is replaced whenever the game opens a socket, so a filter set on
    /// it does not carry over to a later line.
    /// </summary>
    private DeafLine _line = null!;

    /// <summary>What the game has heard of a battle last, in whichever program.</summary>
    private S_To_C_1008? _settled;

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private (int Stamina, int Diamonds, long Experience, int Gear, StageInfo Reached, long Victories) Owned
    {
        get
        {
            var user = UserManager.Current!;
            var victories = 0L;
            // Victories are read on the server, the other values from the game. Change is used
            // here for reading only, and its callback has run by the time it returns.
            _player.Game.Host.Server!.Change(user.UserId, visit => victories = visit.Player.Deeds.Ever(QuestCondition.Victory));
            return (Stamina, user.Diamond, user.Exp, user.Equip!.Count + user.Scratch!.Count, user.StageInfo, victories);
        }
    }

    private static int Stamina => UserManager.Current!.GetItemCount(ItemIds.Stamina);

    [Fact]
    public void Only_a_battle_that_came_to_its_end_has_cost_something_and_its_reward_waits()
    {
        StartInFirstStage();
        var full = Stamina;
        Begin();

        // The line breaks and comes back: the battle goes on.
        var logins = 0;
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        _player.Game.Host.StopServer();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        _player.StartServer();
        _player.WaitUntil(() => logins == 1, "the login");
        // Coming back in the same program neither returns the price of the entry nor takes it
        // again.
        Assert.Equal(full - 1, Stamina);

        StartAgain();
        // A new program cannot go on with the battle, and no end was reported, so the one stamina
        // comes back.
        Assert.Equal(full, Stamina);

        Begin();
        Reward[]? reward = null;
        C_To_S_1008 end = new() { step = 8, battle_id = GameData.Instance.CurBattleId };
        // Reports the end by hand, past the game's own reward screen. So the battle is settled on
        // the server, but nobody has fetched the reward.
        SocketManager.Instance.SendMsg(() => end, reply => reward = reply.reward);
        _player.WaitUntil(() => reward is not null, "the settlement");
        // Taken after the settlement and before the restart: the reward must still be missing from
        // it, since the next start is expected to add it exactly once.
        var diamonds = UserManager.Current!.Diamond;
        StartAgain();
        Assert.Equal(full - 1, Stamina);
        Assert.Equal(diamonds + reward!.Single(static item => item.tid == ItemIds.Diamond).num, UserManager.Current!.Diamond);
        // Step 8 means that the eighth wave was being fought, so seven count as reached.
        Assert.Equal((1, 7), (UserManager.Current.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }

    [Fact]
    public void Who_closes_the_window_in_a_battle_gives_up_and_keeps_what_he_has_earned()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        // The stage was changed on the server behind the game's back; the new start makes the game
        // read it.
        StartAgain();
        var diamonds = UserManager.Current!.Diamond;
        Enter(1);
        // The event alone puts the battle into wave 8, without seven waves being fought.
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 8, 15);
        // Leaves in the orderly way, with the battle still running, so the game has a chance to
        // settle it. Die is the case without that chance.
        _player.Game.Host.Leave();
        StartAgain();
        Assert.Equal((1, 7), (UserManager.Current!.StageInfo.stage, UserManager.Current.StageInfo.wave));
        Assert.True(UserManager.Current.Diamond > diamonds);
    }

    /// <summary>His playing time is over, or the server wants him to log in anew.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(8)]
    public void Who_is_logged_out_in_a_battle_keeps_what_he_has_earned_or_has_paid_nothing(int wave)
    {
        StartInFirstStage();
        var before = Owned;
        Enter(1);
        _player.AnswerOffers();
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, wave, 15);
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        // In wave 1 nothing has been earned, so the hall comes at once; in wave 8 a reward is
        // waiting first.
        _player.WaitFor(wave == 1 ? "UiHallMain" : "UiGetReward");
        _player.WaitForServer();
        // For wave 1 the stamina is unchanged and the wave reached is 0. For wave 8 one stamina is
        // gone and the wave is 7.
        Assert.Equal((before.Stamina - (wave == 1 ? 0 : 1), wave - 1), (Owned.Stamina, Owned.Reached.wave));
        Assert.Equal(wave > 1, Owned.Diamonds > before.Diamonds);
    }

    [Fact]
    public void Whose_account_was_used_elsewhere_while_the_line_was_lost_keeps_what_he_has_earned()
    {
        Start();
        LoginManager.Instance.ReturnToInitialLogin();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "the line");
        // The test needs a player with a password, because he has to log in by hand once his token
        // is refused. The visitor from Start has none.
        LoginManager.Instance.RegisterWithAcc("anna", "secret");
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        _player.Game.ReadProfile();
        Enter(1);
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 8, 15);
        // Each login has a token of its own, and only the newest one holds.
        StoredIdentity.Keep("anna", StoredIdentity.Token + 1, StoredIdentity.Uid);
        SocketManager.Instance.GoReconnect("test");
        _player.WaitFor("UiLogin");
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "the line");
        LoginManager.Instance.LoginWithAcc("anna", "secret");
        _player.WaitFor("UiGetReward");
        Assert.Equal((1, 7), (UserManager.Current.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }

    /// <summary>Each time the program dies a little later.</summary>
    [Fact]
    public void Whenever_the_program_dies_a_battle_has_paid_once_or_cost_nothing()
    {
        StartInFirstStage();
        // The moments run from before the result to after the reward, and every round goes on with
        // the same player, so a mistake in one round would also shift the next.
        foreach (var moment in (ReadOnlySpan<string>)["fight", "unheard result", "unheard answer", "result", "tap on the reward", "hall"])
        {
            var before = Owned;
            // Cleared, so that a settlement found later belongs to this battle and not to the
            // previous round.
            _settled = null;
            Enter(1);
            if (moment == "unheard result")
            {
                _player.Game.Host.StopServer();
            }
            // Has to be set in each round, since Die and StartAgain bring a new line. The server
            // hears the end and settles it, but its answer is lost.
            _line.LosesAnswer = id => moment == "unheard answer" && id == (int)EventName.Msg_EndGame;
            if (moment != "fight")
            {
                Newcomer.WinBattle();
                _player.WaitFor("UiGameReward");
            }
            if (moment == "unheard answer")
            {
                // The game cannot tell that the server has settled, so the test asks the server.
                // Dying earlier would turn this into the case of the unheard result.
                _player.WaitUntil(() => Owned.Victories > before.Victories, "the server");
            }
            if (moment is "result" or "tap on the reward" or "hall")
            {
                _player.WaitUntil(() => _settled != null, "the settlement");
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
            // Only the fight without a result must leave everything as it was. In the unheard
            // cases _settled is filled by the next program, which reports the end again. The
            // moment is part of both tuples so that a failure names it.
            Assert.Equal((moment, moment == "fight" ? before : Paid(before, _settled!.Value)), (moment, Owned));
        }
    }

    /// <summary>The player reads that the line is lost and quits, or does not wait for it. In between somebody else plays on this computer.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1001, false)]
    public void What_was_won_without_a_line_waits_for_the_login_of_who_has_won_it(int stage, bool waits)
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
            visit.Player.Purse.Add(ItemIds.Experience, 1_000_000);
        });
        StartAgain();
        Enter(stage);
        _player.Game.Host.StopServer();
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 10, 15);
        GameData.Instance.AddGoldSummonerBaseRewardAmount(10_000);
        EventManager.sendEvent(EventName.DebugEndGame);
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        if (waits)
        {
            _player.Tap("UiTips:btnCancel");
            Assert.True(_player.World.QuitRequested);
        }
        // Kept, because the current user changes with the next login.
        var winner = UserManager.Current!.UserId;
        _player.StartServer();
        LoginManager.Instance.ReturnToInitialLogin();
        _player.WaitFor("UiLogin:btnRealVisitor");
        LoginManager.Instance.RegisterWithAcc("anna", "secret");
        _player.WaitFor("UiHallMain");
        Assert.NotEqual(winner, UserManager.Current!.UserId);
        Assert.Equal((StageIds.FirstLesson, 0), (UserManager.Current.StageInfo.stage, UserManager.Current.Diamond));
        // The file carries the winner's number and is still there after the other player's login,
        // so it was neither sent in his name nor thrown away.
        Assert.Equal($"settlement-{winner}.json", Path.GetFileName(Assert.Single(Directory.GetFiles(_folder, "settlement-*"))));

        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiGetReward");
        Assert.Equal(winner, UserManager.Current!.UserId);
        _player.WaitUntil(static () => UserManager.Current.Diamond > 0, "the reward");
        var diamonds = UserManager.Current.Diamond;
        StartAgain();
        // Time for a second reward window to appear, if the settlement were paid again.
        _player.Pass(1);
        Assert.Null(_player.Find("UiGetReward"));
        Assert.Equal(diamonds, UserManager.Current!.Diamond);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_tries_a_lost_line_again_gets_what_his_battle_has_brought(bool isLineAlive)
    {
        StartInFirstStage();
        var before = Owned;
        Enter(1);
        if (isLineAlive)
        {
            // The connection stays up, but the end of the battle never reaches the server. Nothing
            // here lifts this again, so the second try has to go over a new line, which Start
            // creates with a filter that answers false.
            _line.IsDeafFor = static id => id == (int)EventName.Msg_EndGame;
        }
        else
        {
            _player.Game.Host.StopServer();
        }
        Newcomer.WinBattle();
        if (isLineAlive)
        {
            _player.WaitUntil(() => _line.Missed == 1, "the settlement");
            // An open line gives no sign that a message was lost; only the time without an answer
            // brings up the question whether to try again.
            _player.Pass(15.5);
            _player.Pass(15.5);
        }
        _player.WaitFor("UiTips:btnConfirm");
        if (!isLineAlive)
        {
            _player.StartServer();
        }
        _player.Tap("UiTips:btnConfirm");
        // The reward screen can be open before its data has come; a tap before that would not
        // fetch what the settlement holds.
        _player.WaitUntil(static () => UiManager.Instance.GetUi(UiConfig.UiGameReward) is UiGameReward { HasData: true }, "the settlement");
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiHallMain");
        _player.WaitUntil(() => Owned.Diamonds > before.Diamonds, "the reward");
        Assert.Equal(Paid(before, _settled!.Value), Owned);
    }

    /// <summary>To wake up he needs the server, to give up he does not.</summary>
    [Fact]
    public void Who_is_asked_to_wake_up_without_a_line_can_give_up_and_keeps_what_he_has_earned()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        StartAgain();
        Enter(1);
        _player.AnswerOffers();
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 8, 15);
        // An enemy at the end point brings up the offer to wake up.
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        _player.WaitFor("UiGameRevival");
        _player.Game.Host.StopServer();
        _player.WaitFor("UiWaitFor");
        _player.Pass(1);
        // The game is waiting for the lost line at this moment, and giving up must work all the
        // same.
        _player.TapAt("UiGameRevival:abandonBtn");
        _player.WaitFor("UiGameReward");
        StartAgain();
        _player.WaitFor("UiGetReward");
        Assert.Equal((1, 7), (UserManager.Current!.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }

    /// <summary>
    /// Example: with 100 stamina and 20 diamonds before, and a settlement of 30 diamonds and one
    /// piece of gear, he must own 99 stamina, 50 diamonds, one more piece and one more victory.
    /// </summary>
    private static (int, int, long, int, StageInfo, long) Paid(
        (int Stamina, int Diamonds, long Experience, int Gear, StageInfo Reached, long Victories) before, S_To_C_1008 end)
    {
        // Gear is counted by entries of the reward whose item has an equipment slot; a negative
        // slot means that it is something else.
        return (before.Stamina - 1, before.Diamonds + (int)Sum(ItemIds.Diamond), before.Experience + Sum(ItemIds.Experience),
            before.Gear + end.reward!.Count(static item => ItemKind.EquipmentSlot(item.tid) >= 0),
            new StageInfo { stage = end.stage, wave = end.wave }, before.Victories + 1);

        // Adds up entries of the same item and gives 0 if there is none.
        long Sum(int item) => end.reward!.Where(reward => reward.tid == item).Sum(static reward => reward.num);
    }

    private void Enter(int stage)
    {
        // The callback raises the event for the scene itself, and the battle counts as entered
        // once the picks are on the screen.
        GameManager.Instance.RequestStartStage(
            GameData.GetResourceBattleStageID(stage, 1), stage, () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 1), null, isAd: false);
        _player.WaitFor("UiGameMain/picks");
    }

    private void Begin()
    {
        var before = Stamina;
        // Without callbacks no battle scene is entered; only the server's acceptance and the price
        // are of interest here.
        GameManager.Instance.RequestStartStage(1, null, null, isAd: false);
        _player.WaitUntil(() => Stamina == before - 1, "the price of the entry");
        Assert.Equal(BattleEntryState.StageAccepted, GameManager.Instance.EntryState);
    }

    private void Start()
    {
        _player = new TestPlayer(_folder);
        // Both hooks must be in place before WaitFor lets the game run, or the first connection
        // would bypass DeafLine and an early settlement would go unnoticed.
        SocketManager.CreateSocket = address => _line = new DeafLine(address, _player.World.MainLoop, static _ => false);
        // Messages of other kinds leave the last settlement as it is.
        EventManager.addEvent<int, object>(EventName.System_Net_MessageReceived, (_, record) => _settled = record as S_To_C_1008? ?? _settled);
        _player.WaitFor("UiHallMain");
    }

    /// <summary>After the lessons.</summary>
    private void StartInFirstStage()
    {
        Start();
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
            // With so much none comes back by itself.
            visit.Player.Purse.Add(ItemIds.Stamina, 100);
        });
        // Makes the game read the stage and stamina that were changed on the server.
        StartAgain();
    }

    private void Die()
    {
        // Must come before Dispose, which ends the game in order and deletes the old folder. Only
        // what was on disk at this moment may reach the next program.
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
