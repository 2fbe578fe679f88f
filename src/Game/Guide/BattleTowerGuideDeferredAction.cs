namespace Game;

/// <summary>What the guide of a battle does a little later, when hand and field have settled.</summary>
public enum BattleTowerGuideDeferredAction
{
    /// <summary>Points again once the player has chosen.</summary>
    RestoreAfterBuffSelection = 0,

    /// <summary>A card was put back.</summary>
    ReshowBuildGuide = 1,
    TryShowBuildGuide = 2,
    ReshowUpgradeGuide = 3,
    RestoreUpgradeGuideMarker = 4,
    TryShowUpgradeGuide = 5,
    HideBuildGuideArrowAfterDelay = 6,
    CancelHideBuildGuideArrowDelay = 7,
}
