namespace Game;

/// <summary>
/// Tells the server how a battle ended and brings its answer to the result screen. Sent again once when no answer comes, and once more
/// when a broken connection is restored; the server pays only once. A refusal may come from a trouble that passes, so the player's wish to
/// leave sends it anew. What stays unanswered is sent by the next login, see <see cref="KeptSettlement"/>.
/// </summary>
public sealed class BattleSettlement(GameManager battle, IResultScreen screen, GameOverState state)
{
    private const int BattleSettleMaxSendCount = 2;

    private readonly Settlement m_settlement = Settlement.Of(battle, state);

    /// <summary>How far the player had come before.</summary>
    private readonly int m_reachedStage = UserManager.Current?.StageInfo.stage ?? 0;

    private int m_sendCount;
    private bool m_wasRestored;
    private bool m_isSettled;
    private bool m_isRefused;

    public void Start()
    {
        battle.SetNetworkSilent(!screen.IsOpenAnimationFinished);
        KeptSettlement.Keep(m_settlement);
        m_settlement.Send(Finish, OnLost, sending: () => m_sendCount++);
    }

    /// <summary>Once: whoever is refused again may go.</summary>
    public void TryAgainIfRefused()
    {
        if (m_isRefused && m_isSettled)
        {
            (m_isSettled, m_sendCount) = (false, 0);
            Start();
        }
    }

    private void OnLost()
    {
        switch (SocketManager.Instance.State)
        {
            case NetState.Connected when m_sendCount < BattleSettleMaxSendCount:
                ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] settle timeout, resend once. funcID={m_settlement.FuncID}</color>");
                Start();
                break;
            case NetState.Connected:
                GiveUp();
                break;
            case NetState.Failed:
                Recover();
                break;
            default:
                WaitForLine();
                break;
        }
    }

    private void WaitForLine()
    {
        SocketManager.Instance.OnDisconnected += OnDisconnected;
        // The server takes nothing before the login.
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        EventManager.addEvent(EventName.System_Logout, StopWaiting);
    }

    private void OnLoginComplete()
    {
        StopWaiting();
        ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] login complete after reconnect, send settle. funcID={m_settlement.FuncID}</color>");
        Start();
    }

    private void OnDisconnected(NetState netState, TerminalFailReason reason, int retry, int mostRetries)
    {
        if (netState == NetState.Failed)
        {
            StopWaiting();
            Recover();
        }
    }

    private void StopWaiting()
    {
        SocketManager.Instance.OnDisconnected -= OnDisconnected;
        EventManager.removeEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        EventManager.removeEvent(EventName.System_Logout, StopWaiting);
    }

    private void Recover()
    {
        if (!m_wasRestored && m_sendCount < BattleSettleMaxSendCount)
        {
            m_wasRestored = true;
            if (SocketManager.Instance.TryRecoverFromFailed())
            {
                Start();
                return;
            }
        }
        GiveUp();
    }

    private void GiveUp()
    {
        battle.SetNetworkSilent(false);
        // The player may try for a better one.
        WaitForLine();
        GameManager.Screens.ShowSettleFailed();
    }

    // The screen can be closed after the second refusal all the same.
    private void Finish(SettlementAnswer answer)
    {
        m_isSettled = true;
        if (answer.Ret != 1)
        {
            if (!string.IsNullOrEmpty(answer.Info))
            {
                GameManager.Screens.SayWords(answer.Info);
            }
            if (m_isRefused)
            {
                screen.SetData([]);
            }
            m_isRefused = true;
            return;
        }
        KeptSettlement.Forget();
        if (UserManager.Current is { } user)
        {
            Report(user);
        }
        screen.SetData(answer.Reward);
    }

    private void Report(UserData user)
    {
        if (m_settlement.Challenge is { } challenge)
        {
            screen.SetTimes(challenge.cur_score, user.GetChallengeStageProgress(battle.CurStage).best_score);
        }
        else if (m_settlement.Stage != null && state == GameOverState.NormalEnd)
        {
            StoreReviewManager.RecordFirstNormalStageClear(battle.CurStage, m_reachedStage, user.StageInfo.stage, settleResult: 1);
            if (battle.CurStage == StageIds.SecondLesson)
            {
                AppsFlyerChannelEvents.TutorialCompleted();
            }
        }
    }
}
