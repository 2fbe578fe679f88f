using MessageStruct;

namespace Game;

/// <summary>
/// Tells the server how a battle ended and brings its answer to the result screen. Sent again once when no answer comes, and once more
/// when a broken connection is restored; the server pays only once. A refusal may come from a trouble that passes, so the player's wish to
/// leave sends it anew.
/// </summary>
public sealed class BattleSettlement(GameManager battle, IResultScreen screen, GameOverState state)
{
    private const int BattleSettleMaxSendCount = 2;

    // Guide stages count as passed, won or lost.
    private const int GuideStep = 17;

    private readonly int m_score = (int)GameStateManager.Instance.CurTime;
    private int m_sendCount;
    private bool m_wasRestored;
    private bool m_isSettled;
    private bool m_isRefused;

    // Grows with each attempt, so that what an earlier one still hears is ignored.
    private int m_attempt;

    private EventName Message => GameData.IsRewardStage(battle.CurStage) ? EventName.Msg_ResourceStageEndGame
        : GameData.IschallengeStage(battle.CurStage) ? EventName.Msg_ChallengetageEndGame
        : EventName.Msg_EndGame;

    public void Start()
    {
        SocketManager.Instance.OnConnected += OnConnected;
        SocketManager.Instance.OnDisconnected += OnDisconnected;
        SocketManager.Instance.OnBusinessMessageTimeout += OnTimeout;
        Try();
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

    private void Try()
    {
        var attempt = ++m_attempt;
        battle.SetNetworkSilent(!screen.IsOpenAnimationFinished);
        var isSent = Send();
        // Sending can end this attempt and begin another before it returns.
        if (attempt != m_attempt)
        {
            return;
        }
        if (isSent)
        {
            m_sendCount++;
        }
        else if (SocketManager.Instance.State == NetState.Failed)
        {
            Recover();
        }
    }

    private void OnConnected()
    {
        // The server takes nothing before the login.
        EventManager.removeEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete);
    }

    private void OnLoginComplete()
    {
        EventManager.removeEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] login complete after reconnect, send settle. funcID={(int)Message}</color>");
        Try();
    }

    private void OnTimeout(int message)
    {
        if (message != (int)Message)
        {
            return;
        }
        if (m_sendCount >= BattleSettleMaxSendCount)
        {
            GiveUp();
            return;
        }
        ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] settle timeout, resend once. funcID={message}</color>");
        Try();
    }

    private void OnDisconnected(NetState netState, TerminalFailReason reason, int retry, int mostRetries)
    {
        if (netState == NetState.Failed)
        {
            Recover();
        }
    }

    private void Recover()
    {
        m_attempt++;
        if (!m_wasRestored && m_sendCount < BattleSettleMaxSendCount)
        {
            m_wasRestored = true;
            if (SocketManager.Instance.TryRecoverFromFailed())
            {
                Try();
                return;
            }
        }
        GiveUp();
    }

    private void GiveUp()
    {
        Stop();
        battle.SetNetworkSilent(false);
        GameManager.Screens.ShowSettleFailed();
    }

    private void Stop()
    {
        m_attempt++;
        SocketManager.Instance.OnConnected -= OnConnected;
        SocketManager.Instance.OnDisconnected -= OnDisconnected;
        SocketManager.Instance.OnBusinessMessageTimeout -= OnTimeout;
        EventManager.removeEvent(EventName.System_On_LoginComplete, OnLoginComplete);
    }

    private bool Send()
    {
        var data = GameData.Instance;
        var treasure = GameStateManager.Instance.GetOpenedTreasureIds();
        var (kills, bosses, ads) = (data.TotalEnemyDeathCount, data.BossEnemyDeathCount, data.PlayAdCount);
        var socket = SocketManager.Instance;
        switch (Message)
        {
            case EventName.Msg_ResourceStageEndGame:
                C_To_S_1031 resource = new()
                {
                    step = Step(),
                    difficulty = battle.CurDifficulty,
                    buff_reward = data.RewardStageBaseScore,
                    treasure = treasure,
                    kill_enemy = kills,
                    kill_boss = bosses,
                    ad_count = ads,
                };
                return socket.SendMsg<S_To_C_1031>(Message, resource, reply =>
                    Finish(reply.ret, reply.info, reply.reward, user => user.SetResourceStageProgress(reply.resource_stage_progress)));
            case EventName.Msg_ChallengetageEndGame:
                C_To_S_1032 challenge = new()
                {
                    step = data.CurWave,
                    cur_score = m_score,
                    treasure = treasure,
                    kill_enemy = kills,
                    kill_boss = bosses,
                    ad_count = ads,
                };
                return socket.SendMsg<S_To_C_1032>(Message, challenge, reply =>
                    Finish(reply.ret, reply.info, reply.reward, user =>
                    {
                        user.SetChallengeStageProgress(reply.challenge_stage_progress);
                        screen.SetTimes(m_score, user.GetChallengeStageProgress(battle.CurStage).best_score);
                    }));
            default:
                C_To_S_1008 stage = new()
                {
                    step = GlobalData.IsGuideStage(battle.CurStage) ? GuideStep : Step(),
                    kill_enemy = kills,
                    kill_boss = bosses,
                    ad_count = ads,
                    treasure = treasure,
                    battle_id = data.CurBattleId,
                    is_give_up = data.CurIsGiveUp,
                    max_wave = data.CurMaxWave,
                    cleared_boss_waves = GameStateManager.Instance.GetClearedLeaderWaves(),
                };
                return socket.SendMsg<S_To_C_1008>(Message, stage, reply =>
                    Finish(reply.ret, reply.info, reply.reward, user => Advance(user, reply)));
        }
    }

    // The server sees by it that the last wave is held, which only a victory can say: its boss may have fallen before the others came through.
    private int Step()
    {
        var wave = GameData.Instance.CurWave;
        ZyLog.Log(LogModule.Battle, $"当前波次{wave}");
        return state == GameOverState.NormalEnd ? wave + 1 : wave;
    }

    private void Advance(UserData user, in S_To_C_1008 reply)
    {
        if (state == GameOverState.NormalEnd)
        {
            StoreReviewManager.RecordFirstNormalStageClear(battle.CurStage, user.StageInfo.stage, reply.stage, reply.ret);
            if (battle.CurStage == StageIds.SecondLesson)
            {
                AppsFlyerChannelEvents.TutorialCompleted();
            }
        }
        user.SetStageInfo(reply.stage, reply.wave);
    }

    // A refused settlement says nothing of the player's progress; the screen can be closed after the second all the same.
    private void Finish(int result, string? info, Reward[]? rewards, Action<UserData> apply)
    {
        // One answer reaches everybody who has asked, and this has perhaps asked twice.
        if (m_isSettled)
        {
            return;
        }
        m_isSettled = true;
        Stop();
        if (result != 1)
        {
            if (!string.IsNullOrEmpty(info))
            {
                GameManager.Screens.SayWords(info);
            }
            if (m_isRefused)
            {
                screen.SetData([]);
            }
            m_isRefused = true;
            return;
        }
        if (UserManager.Current is { } user)
        {
            apply(user);
        }
        screen.SetData(rewards ?? []);
    }
}
