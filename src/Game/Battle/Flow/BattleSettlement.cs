using MessageStruct;

namespace Game;

/// <summary>
/// Tells the server how a battle ended and brings its answer to the result screen. Sent again once when no answer comes, and once more
/// when a broken connection is restored; the server pays only once.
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
                    step = StepWithBoss(),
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
                    Finish(reply.ret, reply.info, reply.reward, user => user.SetChallengeStageProgress(reply.challenge_stage_progress)));
            default:
                C_To_S_1008 stage = new()
                {
                    step = GlobalData.IsGuideStage(battle.CurStage) ? GuideStep : StepWithBoss(),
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

    // The server sees by it that the leader of the last wave is beaten.
    private static int StepWithBoss()
    {
        var data = GameData.Instance;
        if (data.BossEnemyDeathCount == 0)
        {
            return data.CurWave;
        }
        ZyLog.Log(LogModule.Battle, $"当前波次{data.CurWave}");
        return data.CurWave + 1;
    }

    private void Advance(UserData user, in S_To_C_1008 reply)
    {
        if (state == GameOverState.NormalEnd)
        {
            StoreReviewManager.RecordFirstNormalStageClear(battle.CurStage, user.StageInfo.stage, reply.stage, reply.ret);
            if (battle.CurStage == BattleReport.SecondLesson)
            {
                AppsFlyerChannelEvents.TutorialCompleted();
            }
        }
        user.SetStageInfo(reply.stage, reply.wave);
    }

    // A refused settlement says nothing of the player's progress; the screen can be closed all the same.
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
            screen.SetData([]);
            return;
        }
        if (UserManager.Current is { } user)
        {
            apply(user);
        }
        screen.SetData(rewards ?? []);
    }
}
