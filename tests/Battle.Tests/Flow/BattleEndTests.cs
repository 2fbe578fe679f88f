/*
 * Drives the end of a battle with scripted server answers and a fake set of screens. A test
 * chooses the answer to one message, triggers the end, and passes time in battle steps until the
 * answer or its absence has taken effect. The fake keeps the callbacks that the game hands to its
 * screens, so a test can press them, and notes what the game then does to the screens.
 */
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>The end of a battle when the server is slow, gone or of another opinion. Nobody is left before a screen that does nothing.</summary>
public sealed class BattleEndTests
{
    private readonly Field _field = new(Field.Quiet);
    private readonly Screens _screens = new();
    private readonly List<EventName> _sent = [];

    public BattleEndTests()
    {
        _field.Run.Begin(Field.Stage, seed: 1);
        GameManager.Screens = _screens;
    }

    /// <summary>
    /// Null stands for an answer that never comes. Messages other than the chosen one succeed, and
    /// each is noted in the order of sending. A later call replaces the earlier script.
    /// </summary>
    private void Answer(EventName message, string? answer) => _field.Run.Line.Answer = asked =>
    {
        _sent.Add(asked);
        return asked == message ? answer : """{"ret":1}""";
    };

    /// <summary>
    /// Runs whole steps, so a time that is no multiple of a step is rounded up; zero runs none.
    /// </summary>
    private void Pass(double seconds)
    {
        for (; seconds > 0; seconds -= BattleRun.StepSeconds)
        {
            _field.Run.Step();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_revival_whose_answer_is_lost_can_be_asked_for_again(bool isLineBroken)
    {
        Answer(EventName.Msg_GameRevival, null);
        // A monster at the end point brings up the revival screen, which is where the fake
        // receives its Pay. Before this, Pay does nothing.
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        _screens.Pay();
        Assert.Equal(0, _screens.Unlocked);
        if (isLineBroken)
        {
            _field.Run.Line.Break();
        }
        // A broken line is noticed within a second, a lost answer only after the wait for it has
        // run out.
        Pass(isLineBroken ? 1 : 20);
        Assert.Equal(1, _screens.Unlocked);
        Assert.False(_screens.IsRevived);

        Pass(5);
        Answer(EventName.Msg_GameRevival, """{"ret":1}""");
        _screens.Pay();
        Pass(1);
        Assert.True(_screens.IsRevived);
        // The battle must run on at normal speed and not stay halted.
        Assert.Equal(1, _field.World.Clock.Speed);
    }

    /// <summary>The player shall see what his revival has done.</summary>
    [Fact]
    public void What_else_there_is_to_ask_waits_two_seconds_after_a_revival()
    {
        Answer(EventName.Msg_GameRevival, """{"ret":1}""");
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        var isAsked = false;
        // The outer function is asked for the question when its turn comes; the inner one puts it.
        GameManager.Instance.Questions.Ask(() => () => isAsked = true);
        _screens.Pay();
        Pass(1.9);
        Assert.Equal((true, false), (_screens.IsRevived, isAsked));
        // Makes 2.4 seconds since the payment, past the pause of two.
        Pass(0.5);
        Assert.True(isAsked);
    }

    [Fact]
    public void A_settlement_without_an_answer_is_sent_twice_and_then_given_up()
    {
        Answer(EventName.Msg_EndGame, null);
        GameData.Instance.TrySendGameOver(GameOverState.PlayerQuit);
        // Long enough for a third try to show up in the list, if there were one.
        Pass(60);
        Assert.Equal([EventName.Msg_EndGame, EventName.Msg_EndGame], _sent);
        Assert.Equal(["settle failed"], _screens.Said);
    }

    /// <summary>The server's disk may have been full for a moment.</summary>
    [Theory]
    [InlineData(true, 6)]
    [InlineData(false, 5)]
    public void A_refused_settlement_is_sent_again_when_the_player_wants_to_go_and_then_lets_him(bool passes, int reached)
    {
        UserManager.Current!.SetStageInfo(5, 3);
        Answer(EventName.Msg_EndGame, """{"ret":0,"info":"Trouble"}""");
        GameData.Instance.TrySendGameOver(GameOverState.NormalEnd);
        Pass(1);
        Assert.Equal(["Trouble"], _screens.Said);
        if (passes)
        {
            Answer(EventName.Msg_EndGame, """{"ret":1,"stage":6}""");
        }
        // Asking whether the screen may close is itself what sends the settlement again. The first
        // call therefore says no, and the second says yes whatever the server has answered.
        Assert.False(_screens.CanClose());
        Pass(1);
        Assert.True(_screens.CanClose());
        Assert.Equal(2, _sent.Count(static message => message == EventName.Msg_EndGame));
        // The stage moves from 5 to 6 only by an accepted answer; after two refusals it stays at
        // 5.
        Assert.Equal(reached, UserManager.Current.StageInfo.stage);
    }

    /// <summary>The server forgets the last battle with the next one.</summary>
    [Fact]
    public void A_refused_settlement_is_sent_once_more_before_the_next_battle()
    {
        Answer(EventName.Msg_EndGame, """{"ret":0}""");
        GameData.Instance.TrySendGameOver(GameOverState.NormalEnd);
        Pass(1);
        // Called for its effect: it uses up the second try, which is refused as well.
        _screens.CanClose();
        Pass(1);
        _field.Run.Leave();
        // Leaves only what the next Begin sends, where the old settlement must come before the new
        // start.
        _sent.Clear();
        Answer(EventName.Msg_EndGame, """{"ret":1}""");
        _field.Run.Begin(Field.Stage, seed: 1);
        Assert.Equal([EventName.Msg_EndGame, EventName.Msg_StartGame], _sent);
    }

    /// <summary>
    /// Plays all three screens at once and hands itself over immediately, so no opening has to be
    /// waited for.
    /// </summary>
    private sealed class Screens : IBattleScreens, IRevivalScreen, IResultScreen
    {
        public Action Pay { get; private set; } = static () => { };

        public int Unlocked { get; private set; }

        public bool IsRevived { get; private set; }

        public Func<bool> CanClose { get; private set; } = static () => false;

        public List<string> Said { get; } = [];

        public bool IsOpenAnimationFinished => true;

        public bool HasData { get; private set; }

        public void AskRevival(Action<IRevivalScreen> shown) => shown(this);

        public void ShowResult(Action<IResultScreen> shown) => shown(this);

        /// <summary>
        /// Declines at once, so that an offer never holds up a battle.
        /// </summary>
        public void OfferBossReward(List<BuffBase> rewards, BuffBase debuff, Action confirm, Action cancel) => cancel();

        public void ExplainTower(TowerBase tower)
        {
        }

        public void Say(string textKey)
        {
        }

        public void SayWords(string text) => Said.Add(text);

        public void ShowSettleFailed() => Said.Add("settle failed");

        public void SetData(int used, int usedByAd, Action payCurrency, Action adWatched, Action abandon) => Pay = payCurrency;

        public void UpdateRevivalCounts(int used, int usedByAd)
        {
        }

        public void UnlockInput() => Unlocked++;

        /// <summary>
        /// The game closes the revival screen only when the revival has succeeded, so this serves
        /// as the sign of it.
        /// </summary>
        public void Close() => IsRevived = true;

        public void SetState(bool isWon)
        {
        }

        public void SetData(Reward[]? rewards) => HasData = true;

        public void SetTimes(int held, int best)
        {
        }

        public void SetClosing(Action<bool> closed, Func<bool> canClose) => CanClose = canClose;
    }
}
