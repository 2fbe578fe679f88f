using System.Text.Json.Serialization;
using MessageStruct;

namespace Game;

/// <summary>How a battle ended, as the server shall hear it: one of three messages, by the kind of its stage.</summary>
public sealed record Settlement
{
    // Guide stages count as passed, won or lost.
    private const int GuideStep = 17;

    public C_To_S_1008? Stage { get; init; }

    public C_To_S_1031? Resource { get; init; }

    public C_To_S_1032? Challenge { get; init; }

    /// <summary>The server has failed to take it once.</summary>
    public bool HadTrouble { get; init; }

    /// <summary>The number of its message; 0 when it says nothing.</summary>
    [JsonIgnore]
    public int FuncID => Stage != null ? (int)EventName.Msg_EndGame
        : Resource != null ? (int)EventName.Msg_ResourceStageEndGame
        : Challenge != null ? (int)EventName.Msg_ChallengetageEndGame
        : 0;

    public static Settlement Of(GameManager battle, GameOverState state)
    {
        var data = GameData.Instance;
        var treasure = GameStateManager.Instance.GetOpenedTreasureIds();
        var (kills, bosses, ads) = (data.TotalEnemyDeathCount, data.BossEnemyDeathCount, data.PlayAdCount);
        if (GameData.IsRewardStage(battle.CurStage))
        {
            return new Settlement
            {
                Resource = new C_To_S_1031
                {
                    step = Step(state),
                    difficulty = battle.CurDifficulty,
                    buff_reward = data.RewardStageBaseScore,
                    treasure = treasure,
                    kill_enemy = kills,
                    kill_boss = bosses,
                    ad_count = ads,
                    battle_id = data.CurBattleId,
                },
            };
        }
        if (GameData.IschallengeStage(battle.CurStage))
        {
            return new Settlement
            {
                Challenge = new C_To_S_1032
                {
                    step = data.CurWave,
                    cur_score = (int)GameStateManager.Instance.CurTime,
                    treasure = treasure,
                    kill_enemy = kills,
                    kill_boss = bosses,
                    ad_count = ads,
                    battle_id = data.CurBattleId,
                },
            };
        }
        return new Settlement
        {
            Stage = new C_To_S_1008
            {
                step = GlobalData.IsGuideStage(battle.CurStage) ? GuideStep : Step(state),
                kill_enemy = kills,
                kill_boss = bosses,
                ad_count = ads,
                treasure = treasure,
                battle_id = data.CurBattleId,
                is_give_up = data.CurIsGiveUp,
                max_wave = data.CurMaxWave,
                cleared_boss_waves = GameStateManager.Instance.GetClearedLeaderWaves(),
            },
        };
    }

    /// <param name="answered">Hears what the server says. The player's progress is known by then.</param>
    /// <param name="sending">Called when its turn has come.</param>
    public void Send(Action<SettlementAnswer> answered, Action lost, Action? sending = null)
    {
        if (Stage is { } stage)
        {
            Ask(stage, reply => Answer(reply.ret, reply.info, reply.reward, user => user.SetStageInfo(reply.stage, reply.wave)));
        }
        else if (Resource is { } resource)
        {
            Ask(resource, reply => Answer(
                reply.ret, reply.info, reply.reward, user => user.SetResourceStageProgress(reply.resource_stage_progress)));
        }
        else if (Challenge is { } challenge)
        {
            Ask(challenge, reply => Answer(
                reply.ret, reply.info, reply.reward, user => user.SetChallengeStageProgress(reply.challenge_stage_progress)));
        }

        void Ask<TReply>(IRequest<TReply> request, Action<TReply> read)
            where TReply : struct => SocketManager.Instance.SendMsg(
            () =>
            {
                sending?.Invoke();
                return request;
            },
            read,
            lost);

        // A refusal says nothing of the progress.
        void Answer(int ret, string? info, Reward[]? reward, Action<UserData> advance)
        {
            if (ret == 1 && UserManager.Current is { } user)
            {
                advance(user);
            }
            answered(new SettlementAnswer(ret, info, reward ?? []));
        }
    }

    // The server sees by it that the last wave is held, which only a victory can say: its boss may have fallen before the others came through.
    private static int Step(GameOverState state)
    {
        var wave = GameData.Instance.CurWave;
        ZyLog.Log(LogModule.Battle, $"当前波次{wave}");
        return state == GameOverState.NormalEnd ? wave + 1 : wave;
    }
}

/// <param name="Ret">1 when the battle counts.</param>
/// <param name="Info">The server's words to the player, if it has any.</param>
public readonly record struct SettlementAnswer(int Ret, string? Info, Reward[] Reward);
