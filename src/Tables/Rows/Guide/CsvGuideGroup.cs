namespace Tables;

/// <summary>A piece of the tutorial: when it starts, when it is done.</summary>
public sealed class CsvGuideGroup : CsvDataBase
{
    public string Key { get; set; } = "";
    public string Name_L { get => Localized(field); set; } = "";

    [OneOf(typeof(GuideTriggerType))]
    public int TriggerType { get; set; }

    /// <summary>A stage, a screen or an event, by the kind of trigger.</summary>
    public string TriggerValue { get; set; } = "";

    public string TriggerUiName { get; set; } = "";
    public int TriggerStage { get; set; }

    [RowOf(typeof(CsvGuideGroup), Key = nameof(Key))]
    public string[]? PreGuideKeys { get; set; }

    [OneOf(typeof(GuideTaskCompleteConditionType))]
    public int CompleteConditionType { get; set; }

    public string CompleteConditionValue { get; set; } = "";
    public bool IsForce { get; set; }
    public bool CanSkip { get; set; }

    /// <summary>Players of this level and above need it no more; 0 counts for nobody.</summary>
    public int SkipLevel { get; set; }

    public bool Repeatable { get; set; }
}
