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
    private int m_message;
    private int m_sendCount;
    private bool m_wasRestored;
    private bool m_isSettled;
    private bool m_isRefused;

    public void Start()
    {
        battle.SetNetworkSilent(!screen.IsOpenAnimationFinished);
        var data = GameData.Instance;
        var treasure = GameStateManager.Instance.GetOpenedTreasureIds();
        var (kills, bosses, ads) = (data.TotalEnemyDeathCount, data.BossEnemyDeathCount, data.PlayAdCount);
        if (GameData.IsRewardStage(battle.CurStage))
        {
            C_To_S_1031 resource = new()
            {
                step = Step(),
                difficulty = battle.CurDifficulty,
                buff_reward = data.RewardStageBaseScore,
                treasure = treasure,
                kill_enemy = kills,
                kill_boss = bosses,
                ad_count = ads,
                battle_id = data.CurBattleId,
            };
            Send(resource, reply => Finish(reply.ret, reply.info, reply.reward, user => user.SetResourceStageProgress(reply.resource_stage_progress)));
        }
        else if (GameData.IschallengeStage(battle.CurStage))
        {
            C_To_S_1032 challenge = new()
            {
                step = data.CurWave,
                cur_score = m_score,
                treasure = treasure,
                kill_enemy = kills,
                kill_boss = bosses,
                ad_count = ads,
                battle_id = data.CurBattleId,
            };
            Send(challenge, reply => Finish(reply.ret, reply.info, reply.reward, user =>
            {
                user.SetChallengeStageProgress(reply.challenge_stage_progress);
                screen.SetTimes(m_score, user.GetChallengeStageProgress(battle.CurStage).best_score);
            }));
        }
        else
        {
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
            Send(stage, reply => Finish(reply.ret, reply.info, reply.reward, user => Advance(user, reply)));
        }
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

    private void Send<TReply>(IRequest<TReply> request, Action<TReply> answered)
        where TReply : struct
    {
        m_message = MessageCatalogue.IdOf<TReply>();
        SocketManager.Instance.SendMsg(
            () =>
            {
                m_sendCount++;
                return request;
            },
            answered,
            OnLost);
    }

    private void OnLost()
    {
        switch (SocketManager.Instance.State)
        {
            case NetState.Connected when m_sendCount < BattleSettleMaxSendCount:
                ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] settle timeout, resend once. funcID={m_message}</color>");
                Start();
                break;
            case NetState.Connected:
                GiveUp();
                break;
            case NetState.Failed:
                Recover();
                break;
            default:
                SocketManager.Instance.OnDisconnected += OnDisconnected;
                // The server takes nothing before the login.
                EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete);
                break;
        }
    }

    private void OnLoginComplete()
    {
        StopWaiting();
        ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[BattleEnd] login complete after reconnect, send settle. funcID={m_message}</color>");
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
        GameManager.Screens.ShowSettleFailed();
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
        m_isSettled = true;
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
