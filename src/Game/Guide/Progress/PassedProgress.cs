/*
 * Works out progress from the tables of guides and features when no usable stored progress exists.
 * Rebuild tests each row against the current user and marks what he has passed as started or
 * unlocked; BeforeTestGuide goes by the group's ID alone. Both return data in the stored form, so
 * the repository hands it to the managers like a loaded file.
 */
namespace Game;

/// <summary>
/// What a player must have seen by now, judged by his level and stage: on a new device nobody is taught again what he has known for long.
/// </summary>
internal static class PassedProgress
{
    /// <summary>
    /// battle_stage_3_clear loses 13 characters in front and 6 behind, which leaves 3. The key must
    /// be longer than 19: in battle_stage_clear the two parts overlap, and cutting it would throw.
    /// </summary>
    private const string ClearKeyStart = "battle_stage_";
    private const string ClearKeyEnd = "_clear";
    private const string StageWord = "stage";

    public static GuideFeatureProgressData Rebuild()
    {
        GuideFeatureProgressData progress = new();
        if (UserManager.Current is not { } user)
        {
            return progress;
        }
        progress.UserId = user.UserId;
        // Several rows may share a key, hence Distinct: one passed row is enough to mark the whole
        // key as started.
        progress.GuideTasks.AddRange(CsvConfigManager.GetConfig<CsvGuideGroup>()
            .Where(row => row.Key.Length > 0 && HasPassed(user, row))
            .Select(static row => row.Key).Distinct()
            .Select(static key => new GuideTaskProgressData(key, HasStarted: true)));
        progress.FeatureUnlocks.AddRange(CsvConfigManager.GetConfig<CsvFeatureUnlock>()
            .Where(row => row.FeatureKey.Length > 0 && HasReached(user, row))
            .Select(static row => row.FeatureKey).Distinct()
            .Select(static key => new FeatureUnlockProgressData(key, IsUnlocked: true, HasPlayedPopup: true)));
        return progress;
    }

    /// <summary>For developers: everything before one guide is over.</summary>
    public static GuideFeatureProgressData BeforeTestGuide(int groupId) => new()
    {
        UserId = UserManager.Current?.UserId ?? 0,
        GuideTasks =
        [
            .. from row in CsvConfigManager.GetConfig<CsvGuideGroup>()
               where row.ID < groupId && row.Key.Length > 0
               select new GuideTaskProgressData(row.Key, HasStarted: true),
        ],
    };

    /// <summary>True when level or stage alone open a feature. Other events open it only when they happen.</summary>
    public static bool HasReached(UserData user, CsvFeatureUnlock row) => (FeatureUnlockConditionType)row.UnlockConditionType switch
    {
        FeatureUnlockConditionType.PlayerLevelReached =>
            int.TryParse(row.UnlockConditionValue, out var level) && user.GetLevel() >= level,
        FeatureUnlockConditionType.GameEventTriggered => HasWonStageOf(user, row.UnlockConditionValue),
        _ => false,
    };

    /// <summary>
    /// One satisfied rule is enough. The skip level and the completing event are tried first,
    /// because they hold whatever the trigger is; a SkipLevel of 0 means no such level.
    /// </summary>
    private static bool HasPassed(UserData user, CsvGuideGroup row)
    {
        if (row.SkipLevel > 0 && user.GetLevel() >= row.SkipLevel)
        {
            return true;
        }
        if (row.CompleteConditionType == (int)GuideTaskCompleteConditionType.GameEventTriggered && HasWonStageOf(user, row.CompleteConditionValue))
        {
            return true;
        }
        // A guide with another trigger counts as not passed, so it can still come. For EnterUi the
        // stage is read from the key, and a key without a number gives 0, which IsBeyond refuses.
        return (GuideTriggerType)row.TriggerType switch
        {
            GuideTriggerType.EnterUi => IsBeyond(user, StageIn(row.Key)),
            GuideTriggerType.EnterBattle => int.TryParse(row.TriggerValue, out var stage) && user.HasClearedStage(stage),
            GuideTriggerType.FeatureUnlock =>
                CsvConfigManager.GetConfig<CsvFeatureUnlock>().Exists(feature => feature.GuideGroupId == row.ID && HasReached(user, feature)),
            GuideTriggerType.UiClosedWithStage => IsBeyond(user, row.TriggerStage),
            _ => false,
        };
    }

    // The event that tells of a won stage, such as battle_stage_3_clear.
    private static bool HasWonStageOf(UserData user, string eventKey) =>
        eventKey.Length > ClearKeyStart.Length + ClearKeyEnd.Length
        && eventKey.StartsWith(ClearKeyStart, StringComparison.Ordinal) && eventKey.EndsWith(ClearKeyEnd, StringComparison.Ordinal)
        && int.TryParse(eventKey.AsSpan()[ClearKeyStart.Length..^ClearKeyEnd.Length], out var stage) && user.HasClearedStage(stage);

    /// <summary>
    /// The stage itself does not count: at stage 6, stage 5 is passed and 6 is not. While the
    /// player is in a guide stage, ordinary stages are not taken as passed, even if their numbers
    /// are lower.
    /// </summary>
    private static bool IsBeyond(UserData user, int stage) =>
        stage > 0 && stage < user.StageInfo.stage && (GlobalData.IsGuideStage(stage) || !GlobalData.IsGuideStage(user.StageInfo.stage));

    /// <summary>The number behind "stage" in a guide's key, such as 5 in guide_stage5_hero_select; 0 without one.</summary>
    private static int StageIn(string guideKey)
    {
        var start = guideKey.IndexOf(StageWord, StringComparison.Ordinal);
        if (start < 0)
        {
            return 0;
        }
        var digits = guideKey.AsSpan(start + StageWord.Length);
        // In guide_stage5_hero_select the word begins at 6, the digits at 11, and the end is 1,
        // which leaves 5. The end is -1 when digits run to the end of the key, and 0 when none
        // follow; the empty text then fails to parse and gives 0.
        var end = digits.IndexOfAnyExceptInRange('0', '9');
        return int.TryParse(end < 0 ? digits : digits[..end], out var stage) ? stage : 0;
    }
}
