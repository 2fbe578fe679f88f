namespace Game;

// What must be there before a group starts.
public sealed partial class GuideManager
{
    private const string Stage1BagEquipGuideKey = "guide_stage1_bag_equip";
    private const string Stage1ChestGuideKey = "guide_stage1_chest";
    private const string AbilityGuideKey = "guide_ability";
    private const string Stage2TowerEquipGuideKey = "guide_stage2_tower_equip";
    private const string Stage11CaptureGuideKey = "guide_stage11_capture_equipment";
    private const string Stage12ClaimRewardGuideKey = "guide_stage12_claim_stage_reward";
    private const string Stage13ReforgeGuideKey = "guide_stage13_reforge";
    private const string Stage16StatueGuideKey = "guide_stage16_statue";

    private const int GuideEquipItemId = 2101;
    private const int GuideTowerItemId = 6090;
    private const int GearKeyItemId = 1021;
    private const int HeroSelectGuideHeroId = 7002;
    private const int LeastRarityToReforge = 3;

    private static bool HasSeenWhatComesBefore(CsvGuideGroup group)
    {
        var missing = group.PreGuideKeys?.FirstOrDefault(static key => key.Length > 0 && !GuideTaskManager.Instance.HasGuideStarted(key));
        if (missing != null)
        {
            Tell($"StartBlockedPreGuide guide={group.Key} missingPreGuide={missing}");
        }
        return missing == null;
    }

    /// <summary>A guide that comes with its screen or with a new part of the game waits until the player can do what it shows.</summary>
    public static bool HasWhatItShows(CsvGuideGroup group) => group switch
    {
        { Key: Stage1BagEquipGuideKey } => Owns(GuideEquipItemId),
        { Key: Stage2TowerEquipGuideKey } => Owns(GuideTowerItemId),
        { Key: Stage1ChestGuideKey } => UserManager.Current?.GetItemCount(GearKeyItemId) > 0,
        { Key: AbilityGuideKey } => UserManager.Current?.GetItemCount(ItemIds.AbilityPoint) > 0,
        // Its button takes a placed one off.
        { Key: Stage16StatueGuideKey } => InventoryManager.Instance.GetEquipmentStatue().id == 0,
        _ when group.TriggerValue == UiConfig.UiHeroSelect.name =>
            UserManager.Current?.Hero?.Exists(static hero => hero is { id: HeroSelectGuideHeroId, level: > 0, in_use: 0 }) == true,
        _ => true,
    };

    /// <summary>A guide that comes after a battle does not wait: without anything to show, the player has missed it for good.</summary>
    private void StartOrPassOver(CsvGuideGroup group)
    {
        var (need, holds) = group.Key switch
        {
            Stage11CaptureGuideKey => ("capture_equipment_available", InventoryManager.Instance.GetCaptureEquipents().Length > 0),
            Stage12ClaimRewardGuideKey => ("claimable_stage_reward_available", UserManager.Current?.HasClaimableStageReward() == true),
            Stage13ReforgeGuideKey => ("reforge_weapon_available", OwnsWeaponToReforge()),
            _ => ("", true),
        };
        if (!holds)
        {
            Warn($"GuideSkippedMissingRuntimePrerequisite guide={group.Key} prerequisite={need}");
            GuideTaskManager.Instance.MarkGuideStarted(group.Key);
            GuideTaskManager.Instance.MarkGuideFinished(group.Key);
            return;
        }
        if (need.Length > 0)
        {
            Tell($"RuntimePrerequisiteSatisfied guide={group.Key} prerequisite={need}");
        }
        StartGuide(group, 0);
    }

    private static bool Owns(int itemId) => InventoryManager.Instance.GetInventory(itemId) != null;

    private static bool OwnsWeaponToReforge() => CsvConfigManager.GetConfig<CsvItem>().Exists(static row =>
        (ItemType)row.Type is ItemType.PrimaryWeapon or ItemType.SecondaryWeapon && row.RarityType >= LeastRarityToReforge && Owns(row.ID));
}
