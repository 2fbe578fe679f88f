using MessageStruct;

namespace Game;

// What the waves of all stages pay. A tap claims everything up to the reward that was tapped.
public sealed partial class UiStageSelectNormalPage
{
    /// <summary>Above this column stands the heading.</summary>
    private const int MiddleColumn = 2;

    [Authored] private GridRecyclableScrollViewConfig m_rewardShowConfig;

    /// <summary>For each column a place for the guide's word that rewards wait. They are as high as a line at the very start of the list wants.</summary>
    [Authored] private Box[] m_hints = [];

    private GridRecyclableScrollView<RewardShowItem, StageRewardShowData> m_rewardScrollView;
    private float m_hintHeight;

    /// <summary>How far the list was scrolled when the hint got its place.</summary>
    private float m_hintScroll;

    public Box? GetGuideFirstClaimableRewardTarget() => m_rewardScrollView.ItemsInView.FirstOrDefault(static item => item.m_isClaimable)?.Box;

    /// <param name="startIndex">
    /// Where the shown stage begins, or rather the second reward of the one before it, which the player may have left behind.
    /// </param>
    public List<StageRewardShowData> BuildRewardShowData(UserData user, out int startIndex)
    {
        List<StageRewardShowData> rewards = [];
        startIndex = 0;
        var isFound = false;
        foreach (var row in CsvConfigManager.GetConfig<CsvGameStage>().OrderBy(static row => row.ID))
        {
            if (GlobalData.IsGuideStage(row.ID) || row.RewardTask is not { Length: > 0 } waves)
            {
                continue;
            }
            if (row.ID == m_state && !isFound)
            {
                startIndex = rewards.Count;
            }
            for (var i = 0; i < waves.Length; i++)
            {
                if (row.GetReward(i) <= 0)
                {
                    continue;
                }
                if (i == 1 && m_state == row.ID + 1)
                {
                    startIndex = rewards.Count;
                    isFound = true;
                }
                rewards.Add(CreateRewardShowData(row.ID, waves[i], CsvConfigManager.GetConfig<CsvReward>(row.GetReward(i)), user));
            }
        }
        return rewards;
    }

    /// <summary>The rewards after one position, up to and with another.</summary>
    public static List<int> GetRewardIdList(int old_stage, int old_wave, int new_stage, int new_wave)
    {
        StageInfo from = new() { stage = old_stage, wave = old_wave };
        StageInfo to = new() { stage = new_stage, wave = new_wave };
        List<int> ids = [];
        foreach (var row in CsvConfigManager.GetConfig<CsvGameStage>().OrderBy(static row => row.ID))
        {
            for (var i = 0; i < row.RewardTask?.Length; i++)
            {
                if (to.Covers(row.ID, row.RewardTask[i]) && !from.Covers(row.ID, row.RewardTask[i]))
                {
                    ids.Add(row.GetReward(i));
                }
            }
        }
        return ids;
    }

    private void CreateRewardList()
    {
        m_rewardScrollView = new(m_rewardShowConfig);
        m_hintHeight = m_hints[0].Offset.Y;
        m_rewardShowConfig.scrollRect!.Moved += () =>
        {
            if (m_rewardShowConfig.content.Offset.Y != m_hintScroll)
            {
                PointAt(null);
            }
        };
    }

    private void ShowRewards(UserData user)
    {
        var rewards = BuildRewardShowData(user, out var startIndex);
        m_rewardScrollView.SetData(rewards, startIndex);
        var waiting = m_rewardScrollView.ItemsInView.Where(static item => item.m_isClaimable).Select(static item => item.Box!).ToList();
        var line = waiting.FindAll(reward => reward.Offset.Y == waiting[0].Offset.Y);
        PointAt(line.FindLast(static reward => ColumnOf(reward) != MiddleColumn) ?? line.FirstOrDefault());
    }

    private static int ColumnOf(Box reward) => (int)(reward.Offset.X / reward.Size.X);

    /// <summary>Only the hint over this reward can appear. Without a reward none can, and one that is shown goes.</summary>
    private void PointAt(Box? reward)
    {
        m_hintScroll = m_rewardShowConfig.content.Offset.Y;
        for (var i = 0; i < m_hints.Length; i++)
        {
            var isHere = reward != null && ColumnOf(reward) == i;
            m_hints[i].Object.SetActive(isHere);
            if (isHere)
            {
                m_hints[i].Offset = m_hints[i].Offset with { Y = m_hintHeight + reward!.Offset.Y + m_hintScroll };
            }
        }
    }

    private StageRewardShowData CreateRewardShowData(int stage, int wave, CsvReward? reward, UserData user)
    {
        var isClaimed = UserData.WithoutLessons(user.RewardStageInfo).Covers(stage, wave);
        var canClaim = !isClaimed && UserData.WithoutLessons(user.StageInfo).Covers(stage, wave);
        return new StageRewardShowData
        {
            Stage = stage,
            Wave = wave,
            Reward = reward,
            IsLocked = isClaimed,
            ShowRedPoint = canClaim,
            ClickCallback = canClaim ? OnRewardShowItemClick : null,
        };
    }

    private void OnRewardShowItemClick(StageRewardShowData row)
    {
        GuideManager.Instance.NotifyGameEvent("guide_stage_reward_claim_clicked");
        var claimed = UserData.WithoutLessons(UserManager.Current!.RewardStageInfo);
        SocketManager.Instance.SendMsg(
            () => new C_To_S_1019
            {
                stage = row.Stage,
                wave = row.Wave,
                reward_id = GetRewardIdList(claimed.stage, claimed.wave, row.Stage, row.Wave),
            },
            reply =>
            {
                if (reply.ret == 1 && UserManager.Current is { } user)
                {
                    user.SetRewardStageInfo(reply.stage, reply.wave);
                    Browse(m_state);
                }
                UiToast.ShowTrouble(reply.ret, reply.info);
            });
    }
}
