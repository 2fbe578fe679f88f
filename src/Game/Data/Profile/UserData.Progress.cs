using MessageStruct;

namespace Game;

// Progress in the stages.
public sealed partial class UserData
{
    /// <summary>How far the player got in the normal stages.</summary>
    public void SetStageInfo(int stage, int wave) => StageInfo = new StageInfo { stage = stage, wave = wave };

    public void SetRewardStageInfo(int stage, int wave) => RewardStageInfo = new StageInfo { stage = stage, wave = wave };

    /// <summary>The first lessons count as no stage.</summary>
    public static StageInfo WithoutLessons(StageInfo place) => GlobalData.IsGuideStage(place.stage) ? default : place;

    /// <summary>Won for good: the player is beyond it, or in it with its last wave behind him. In the first lessons no later stage counts.</summary>
    public bool HasClearedStage(int stage)
    {
        if (stage <= 0 || (GlobalData.IsGuideStage(StageInfo.stage) && !GlobalData.IsGuideStage(stage)))
        {
            return false;
        }
        var lastWave = CsvConfigManager.GetConfig(stage).Select(static wave => wave.Progress).DefaultIfEmpty().Max();
        return stage < StageInfo.stage || (stage == StageInfo.stage && lastWave > 0 && StageInfo.wave >= lastWave);
    }

    /// <summary>True when a wave has been reached whose reward still waits.</summary>
    public bool HasClaimableStageReward()
    {
        var (reached, claimed) = (WithoutLessons(StageInfo), WithoutLessons(RewardStageInfo));
        foreach (var row in CsvConfigManager.GetConfig<CsvGameStage>())
        {
            for (var i = 0; i < row.RewardTask?.Length; i++)
            {
                var wave = row.RewardTask[i];
                if (wave > 0 && row.GetReward(i) > 0 && reached.Covers(row.ID, wave) && !claimed.Covers(row.ID, wave))
                {
                    return true;
                }
            }
        }
        return false;
    }

    public void SetResourceStageProgress(List<ResourceStageProgress>? progress) => ResourceStageProgress = progress ?? [];

    public void SetChallengeStageProgress(List<ChallengeStageProgress>? progress) => ChallengeStageProgress = progress ?? [];

    /// <summary>The difficulty to play next.</summary>
    public int GetResourceStageDifficulty(int stageId) => FindResourceStage(stageId).difficulty + 1;

    public int GetResourceStageReward(int stageId) => FindResourceStage(stageId).max_pass_reward;

    /// <summary>All zero while the stage was not played.</summary>
    public ChallengeStageProgress GetChallengeStageProgress(int stageId) => ChallengeStageProgress.Find(progress => progress.stage_id == stageId);

    private ResourceStageProgress FindResourceStage(int stageId)
    {
        var first = GameData.GetResourceBattleStageID(stageId, 1);
        return ResourceStageProgress.Find(progress => progress.stage_id == first);
    }
}
