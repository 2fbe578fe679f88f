namespace Tables;

/// <summary>When a tutorial step may begin.</summary>
public enum GuideStepStartConditionType
{
    Immediate = 0,
    GameEventTriggered = 1,
}
