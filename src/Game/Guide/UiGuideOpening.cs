namespace Game;

/// <summary>Tells a new player how it all began.</summary>
public sealed class UiGuideOpening : UiBase
{
    /// <summary>Runs once, when the story has ended or was skipped.</summary>
    [Runtime] public Action? m_onOpeningFinished;
}
