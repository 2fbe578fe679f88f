/*
 * Describes as data how one feature is locked and presented: a condition with its value, a state
 * and text while locked, and the popup, animation and page target.
 */
namespace Tables;

/// <summary>When a feature opens and what shows it.</summary>
public sealed class CsvFeatureUnlock : CsvDataBase
{
    /// <summary>
    /// CsvPageJump.FeatureKey refers to this text, not to the row id, so a changed key has to
    /// change there too.
    /// </summary>
    public string FeatureKey { get; set; } = "";
    public string FeatureName_L { get => Localized(field); set; } = "";

    [OneOf(typeof(FeatureUnlockConditionType))]
    public int UnlockConditionType { get; set; }

    public string UnlockConditionValue { get; set; } = "";

    [OneOf(typeof(FeatureLockedState))]
    public int LockedState { get; set; }

    public string LockedText_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvGuideGroup))]
    public int GuideGroupId { get; set; }

    public string UnlockPopup { get; set; } = "";
    public string UnlockAnim { get; set; } = "";
    public string PageTarget { get; set; } = "";
    public string TargetField { get; set; } = "";
    public string NodePath { get; set; } = "";
    public bool RepeatPopup { get; set; }
}
