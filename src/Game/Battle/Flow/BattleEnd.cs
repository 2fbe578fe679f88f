using MessageStruct;

namespace Game;

/// <summary>
/// What happens when a battle is decided: a second chance after a monster came through, then the result, its settlement with the server
/// and the way back into the hall.
/// </summary>
public sealed class BattleEnd
{
    private const string RevivalFailedKey = "e8f54477-7a98-4e3a-9efa-e88d7e9947ae";
    private const string StillSettlingKey = "7a9ce43f-2437-4e82-b799-7cdb4575af4a";

    // What message 1038 calls the two ways to pay.
    private const int PaidByAd = 1;
    private const int PaidByCurrency = 2;
    private const int NotEnough = 2;

    private readonly GameManager m_battle;
    private readonly EventManager.EventHandlerList m_events;
    private readonly Action m_onEndPoint;
    private readonly BattlePurchase<S_To_C_1038> m_revival = new();
    private int m_gameRevivalCount;
    private int m_gameRevivalAdCount;

    public BattleEnd(GameManager battle, EventManager.EventHandlerList events)
    {
        (m_battle, m_events) = (battle, events);
        m_onEndPoint = OnEnemyMoveEndPoint;
        EventManager.addEvent<GameOverState>(EventName.Game_Over, OnGameOver, events);
        EventManager.addEvent(EventName.DebugEndGame, () => GameData.Instance.TrySendGameOver(GameOverState.NormalEnd), events);
        WatchEndPoint();
    }

    /// <summary>The battle is decided. From then on nothing is offered and nobody is revived.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>The player leaves before the end. What he has earned by then stays his.</summary>
    public static void GiveUp()
    {
        GameData.Instance.CurIsGiveUp = true;
        EventManager.sendEvent(EventName.Game_Over, GameOverState.PlayerQuit);
    }

    /// <summary>
    /// The player is taken out of the battle. What he has earned by then counts with his next login, as if he had given up; a lesson begins
    /// anew, and who has earned nothing yet gets back what the battle has cost.
    /// </summary>
    public void BreakOff()
    {
        if (!HasBegun && GameData.Instance.CurWave > 1 && !GlobalData.IsGuideStage(m_battle.CurStage))
        {
            GameData.Instance.CurIsGiveUp = true;
            KeptSettlement.Keep(Settlement.Of(m_battle, GameOverState.PlayerQuit));
        }
    }

    /// <summary>For what was settled last. The reward is shown in the hall, before anything else.</summary>
    public static void FetchReward(bool isDoubled)
    {
        FeatureUnlockManager.Peek?.NotifyStageEndRewardClaimRequested();
        C_To_S_1020 request = new() { is_double = isDoubled };
        if (isDoubled)
        {
            // With the next login the server pays the reward by itself, but not its double.
            ShopManager.Instance.AskForAdReward(request, OnAnswer, new AdReward(AdManager.Placement_GameEndDoubleReceive, "stage_end_reward"));
        }
        else
        {
            SocketManager.Instance.SendMsg(() => request, OnAnswer);
        }

        static void OnAnswer(S_To_C_1020 reply)
        {
            if (reply.ret != 1)
            {
                // It comes with a later push, and nothing else waits for it.
                FeatureUnlockManager.Peek?.NotifyRewardPopupSkipped();
            }
        }
    }

    private bool CanShowGameRevival =>
        m_gameRevivalCount < GameFuncConfig.MaxReviveCount && !GlobalData.IsGuideStage(m_battle.CurStage)
        && !GameData.IsRewardStage(m_battle.CurStage) && !GameData.IschallengeStage(m_battle.CurStage) && !GameData.Instance.IsEndlessMode();

    private void WatchEndPoint() => EventManager.addEvent(EventName.Game_Enemy_Move_End_Point, m_onEndPoint, m_events);

    // Those that arrive while the question is open change nothing.
    private void OnEnemyMoveEndPoint()
    {
        EventManager.removeEvent(EventName.Game_Enemy_Move_End_Point, m_onEndPoint);
        if (!CanShowGameRevival)
        {
            Lose();
            return;
        }
        m_battle.Questions.AskFirst(() => AskRevival);
    }

    private void AskRevival() => GameManager.Screens.AskRevival(screen => screen.SetData(m_gameRevivalCount, m_gameRevivalAdCount,
        () => PayRevival(screen), () => ReviveByAd(screen), Lose));

    private static void Lose() => EventManager.sendEvent(EventName.Game_Over, GameOverState.MonsterReachedGoal);

    // The advertisement was watched already, so the server is only told.
    private void ReviveByAd(IRevivalScreen screen)
    {
        if (IsRevivalLeft(screen) && m_gameRevivalAdCount < GameFuncConfig.MaxAdReviveCount)
        {
            m_revival.Tell(new C_To_S_1038 { cat = PaidByAd });
            m_gameRevivalAdCount++;
            Revive(screen);
            return;
        }
        screen.UnlockInput();
    }

    private void PayRevival(IRevivalScreen screen)
    {
        if (!IsRevivalLeft(screen))
        {
            return;
        }
        if (!m_revival.IsUnanswered && !CanAffordGameRevival())
        {
            Refuse(screen, CommonTextKeys.NotEnough);
            return;
        }
        m_revival.Send(new C_To_S_1038 { cat = PaidByCurrency }, reply =>
        {
            if (reply.ret == 1)
            {
                Revive(screen);
            }
            else if (reply.ret != NotEnough && !string.IsNullOrEmpty(reply.info))
            {
                GameManager.Screens.SayWords(reply.info);
                screen.UnlockInput();
            }
            else
            {
                Refuse(screen, reply.ret == NotEnough ? CommonTextKeys.NotEnough : RevivalFailedKey);
            }
        }, lost: () => Refuse(screen, RevivalFailedKey));
    }

    private bool IsRevivalLeft(IRevivalScreen screen)
    {
        if (m_gameRevivalCount < GameFuncConfig.MaxReviveCount)
        {
            return true;
        }
        screen.UnlockInput();
        Lose();
        return false;
    }

    private static void Refuse(IRevivalScreen screen, string textKey)
    {
        GameManager.Screens.Say(textKey);
        screen.UnlockInput();
    }

    private bool CanAffordGameRevival()
    {
        var cost = GameFuncConfig.GetReviveCost(m_gameRevivalCount + 1);
        return cost <= 0 || UserManager.Current is { } user && user.GetItemCount(GameFuncConfig.ReviveCurrencyType) >= cost;
    }

    private void Revive(IRevivalScreen screen)
    {
        m_gameRevivalCount++;
        screen.UpdateRevivalCounts(m_gameRevivalCount, m_gameRevivalAdCount);
        screen.Close();
        m_battle.Questions.Rest();
        var hits = MonsterManager.Instance.DestroyMonstersInGameRevivalRange(BattleStatistics.Instance.GetGameRevivalUnit());
        ZyLog.Log(LogModule.Battle, $"[GameRevival] hitCount={hits}", "yellow");
        if (!HasBegun)
        {
            WatchEndPoint();
        }
        m_battle.Questions.Answered();
    }

    private void OnGameOver(GameOverState state)
    {
        if (HasBegun)
        {
            return;
        }
        HasBegun = true;
        m_battle.Questions.End();
        EventManager.sendEvent(EventName.Battle_Board_Shake, BoardShake.ShakeTier.Collapse);
        BattleReport.Track(m_battle.CurStage, state);
        if (state == GameOverState.NetErrorQuit)
        {
            Leave();
            return;
        }
        if (state == GameOverState.NormalEnd)
        {
            GuideManager.Peek?.NotifyGameEvent($"battle_stage_{m_battle.CurStage}_clear");
        }
        // On the picnic, which has no end, reaching the last wave is the victory.
        var isWon = GameData.IschallengeStage(m_battle.CurStage) ? GameData.Instance.IsEndlessMode() : state == GameOverState.NormalEnd;
        AudioManager.Instance?.PlaySound(isWon ? "Battle_success" : "Battle_defeat");
        AudioManager.Instance?.StopMusic();
        GameManager.Screens.ShowResult(screen => ShowResult(screen, state, isWon));
    }

    private void ShowResult(IResultScreen screen, GameOverState state, bool isWon)
    {
        screen.SetState(isWon);
        if (m_battle.CurStage == StageIds.FirstLesson && state != GameOverState.NormalEnd)
        {
            // Who has just begun shall win once before he sees the rest. The server forgets a battle that is never settled. Whoever gave
            // up finds the lesson in the hall, where all battles begin.
            Action leave = state == GameOverState.PlayerQuit ? Leave : RepeatLesson;
            screen.SetClosing(_ => leave(), static () => true);
            screen.SetData([]);
            return;
        }
        BattleSettlement settlement = new(m_battle, screen, state);
        screen.SetClosing(Close, () => CanClose(screen, settlement));
        settlement.Start();
    }

    private static bool CanClose(IResultScreen screen, BattleSettlement settlement)
    {
        if (!screen.HasData)
        {
            GameManager.Screens.Say(StillSettlingKey);
            settlement.TryAgainIfRefused();
        }
        return screen.HasData;
    }

    private static void Close(bool isDoubled)
    {
        FetchReward(isDoubled);
        Leave();
    }

    private static void RepeatLesson()
    {
        EventManager.sendEvent(EventName.System_LeaveGame);
        GameManager.Instance.StartLesson(StageIds.FirstLesson, refused: static () => EventManager.sendEvent(EventName.System_EnterHall));
    }

    private static void Leave()
    {
        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
    }
}
