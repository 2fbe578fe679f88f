/*
 * Decides whether a group may start, from the records of GuideTaskManager and from what the player
 * owns. FindFirst asks HasSeenWhatComesBefore during its search; HasWhatItShows is asked when a
 * screen opens and again in the hall. StartOrPassOver stands between a trigger and StartInHall: it
 * settles the few groups in s_needsAtOnce on the spot and sends the others on to wait.
 */
namespace Game;

// What must be there before a group starts.
public sealed partial class GuideManager
{
    /// <summary>
    /// HasWhatItShows compares these with the Key of a group. A group whose key fits none of them
    /// falls through to the later cases, the last of which lets it pass.
    /// </summary>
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

    /// <summary>Guides that do not wait for what they show, with its name for the log: without it the player has missed them for good.</summary>
    private static readonly Dictionary<string, string> s_needsAtOnce = new()
    {
        [Stage11CaptureGuideKey] = "capture_equipment_available",
        [Stage12ClaimRewardGuideKey] = "claimable_stage_reward_available",
        [Stage13ReforgeGuideKey] = "reforge_weapon_available",
    };

    /// <summary>
    /// A group that has started counts as seen, finished or not. Without a list, or with only empty
    /// keys in it, nothing is missing. With the keys a, b and c, of which only a has started, the
    /// log names b and c is not looked at.
    /// </summary>
    private static bool HasSeenWhatComesBefore(CsvGuideGroup group)
    {
        var missing = group.PreGuideKeys?.FirstOrDefault(static key => key.Length > 0 && !GuideTaskManager.Instance.HasGuideStarted(key));
        if (missing != null)
        {
            Tell($"StartBlockedPreGuide guide={group.Key} missingPreGuide={missing}");
        }
        return missing == null;
    }

    /// <summary>The player can do what it shows, and has not done it yet.</summary>
    private static bool HasWhatItShows(CsvGuideGroup group) => group switch
    {
        // The buttons of these three take off what is in use.
        { Key: Stage1BagEquipGuideKey } => InventoryManager.Instance.GetInventory(GuideEquipItemId) is { IsUse: false },
        { Key: Stage2TowerEquipGuideKey } => InventoryManager.Instance.GetInventory(GuideTowerItemId) is { level: > 0, IsTowerUse: false },
        { Key: Stage16StatueGuideKey } => InventoryManager.Instance.GetEquipmentStatue().id == 0,
        { Key: Stage1ChestGuideKey } => UserManager.Current?.GetItemCount(GearKeyItemId) > 0,
        { Key: AbilityGuideKey } => AbilityManager.Instance is { HasLearned: false, CanLearn: true },
        { Key: Stage11CaptureGuideKey } => InventoryManager.Instance.GetCaptureEquipents().Length > 0,
        { Key: Stage12ClaimRewardGuideKey } => UserManager.Current?.HasClaimableStageReward() == true,
        { Key: Stage13ReforgeGuideKey } => UiInventoryList.FindWeaponToReforge() != null,
        _ when group.TriggerValue == UiConfig.UiHeroSelect.name =>
            UserManager.Current?.Hero?.Exists(static hero => hero is { id: HeroSelectGuideHeroId, level: > 0, in_use: 0 }) == true,
        _ => true,
    };

    /// <summary>
    /// Only a group in s_needsAtOnce is judged here. The others go to the hall whatever the player
    /// owns, and StartWaiting asks there for what they show.
    /// </summary>
    private void StartOrPassOver(CsvGuideGroup group)
    {
        if (s_needsAtOnce.TryGetValue(group.Key, out var need))
        {
            if (!HasWhatItShows(group))
            {
                Warn($"GuideSkippedMissingRuntimePrerequisite guide={group.Key} prerequisite={need}");
                // Once it is marked as started, FindFirst no longer picks it and StartGuide
                // refuses it, while groups that name it in PreGuideKeys are no longer held back by
                // it.
                GuideTaskManager.Instance.MarkGuideStarted(group.Key);
                GuideTaskManager.Instance.MarkGuideFinished(group.Key);
                return;
            }
            Tell($"RuntimePrerequisiteSatisfied guide={group.Key} prerequisite={need}");
        }
        StartInHall(group);
    }
}
