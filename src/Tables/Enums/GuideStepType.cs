namespace Tables;

/// <summary>What a tutorial step does.</summary>
public enum GuideStepType
{
    HintOnly = 1,
    HighlightClickTarget = 2,
    WaitUiState = 3,
    WaitGameEvent = 4,
}
