using MessageStruct;

namespace Game;

/// <summary>Progress in the stages, and the saved line-ups.</summary>
public sealed partial class UserData
{
    public List<LoadoutSlotView>? LoadoutSlots { get; set; }

    /// <summary>The id of the slot whose line-up is worn.</summary>
    public int ActiveLoadoutSlot { get; set; }

    public void SetRewardStageInfo(int stage, int wave) => RewardStageInfo = new StageInfo { stage = stage, wave = wave };

    public void SetResourceStageProgress(List<ResourceStageProgress>? progress) => ResourceStageProgress = progress ?? [];

    public void SetChallengeStageProgress(List<ChallengeStageProgress>? progress) => ChallengeStageProgress = progress ?? [];

    /// <summary>The difficulty to play next.</summary>
    public int GetResourceStageDifficulty(int stageId) => FindResourceStage(stageId).difficulty + 1;

    public int GetResourceStageReward(int stageId) => FindResourceStage(stageId).max_pass_reward;

    /// <summary>All zero while the stage was not played.</summary>
    public ChallengeStageProgress GetChallengeStageProgress(int stageId) => ChallengeStageProgress.Find(progress => progress.stage_id == stageId);

    public void SetLoadoutSlots(List<LoadoutSlotView>? slots, int activeSlot)
    {
        LoadoutSlots = slots ?? [];
        ActiveLoadoutSlot = activeSlot;
    }

    public void SetActiveLoadoutSlot(int slotId)
    {
        ActiveLoadoutSlot = slotId;
        for (int i = 0; i < LoadoutSlots?.Count; i++)
        {
            LoadoutSlots[i] = LoadoutSlots[i] with { is_active = LoadoutSlots[i].slot_id == slotId };
        }
    }

    /// <summary>Replaces the slot with the same id, or adds it. A slot that says itself that it is active becomes so too.</summary>
    public void UpsertLoadoutSlot(LoadoutSlotView slot, bool setActive)
    {
        LoadoutSlots ??= [];
        slot.is_active |= setActive;
        int index = LoadoutSlots.FindIndex(known => known.slot_id == slot.slot_id);
        if (index < 0)
        {
            LoadoutSlots.Add(slot);
        }
        else
        {
            LoadoutSlots[index] = slot;
        }
        if (slot.is_active)
        {
            SetActiveLoadoutSlot(slot.slot_id);
        }
    }

    public bool TryGetLoadoutSlot(int slotId, out LoadoutSlotView slot)
    {
        int index = LoadoutSlots?.FindIndex(known => known.slot_id == slotId) ?? -1;
        slot = index < 0 ? default : LoadoutSlots![index];
        return index >= 0;
    }

    public bool TryGetActiveLoadoutSlot(out LoadoutSlotView slot) => TryGetLoadoutSlot(ActiveLoadoutSlot, out slot);

    private ResourceStageProgress FindResourceStage(int stageId)
    {
        int first = GameData.GetResourceBattleStageID(stageId, 1);
        return ResourceStageProgress.Find(progress => progress.stage_id == first);
    }
}
