using MessageStruct;

namespace Game;

// Progress in the stages.
public sealed partial class UserData
{
    /// <summary>How far the player got in the normal stages.</summary>
    public void SetStageInfo(int stage, int wave) => StageInfo = new StageInfo { stage = stage, wave = wave };

    public void SetRewardStageInfo(int stage, int wave) => RewardStageInfo = new StageInfo { stage = stage, wave = wave };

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
