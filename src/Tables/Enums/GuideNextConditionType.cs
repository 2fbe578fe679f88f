namespace Tables;

/// <summary>What ends a tutorial step.</summary>
public enum GuideNextConditionType
{
    UiOpened = 1,
    UiClosed = 2,
    GameEventTriggered = 3,
    ManualAdvance = 4,
}
