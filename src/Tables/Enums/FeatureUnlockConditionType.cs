namespace Tables;

/// <summary>What opens a feature.</summary>
public enum FeatureUnlockConditionType
{
    GuideTaskCompleted = 1,
    PlayerLevelReached = 2,
    GameEventTriggered = 3,
    ManualUnlock = 4,
}
