namespace Tables;

/// <summary>What completes a tutorial piece.</summary>
public enum GuideTaskCompleteConditionType
{
    UiOpened = 1,
    UiClosed = 2,
    GameEventTriggered = 3,
    LastStepCompleted = 4,
}
