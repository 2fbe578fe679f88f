namespace Tables;

/// <summary>What starts a tutorial piece.</summary>
public enum GuideTriggerType
{
    EnterUi = 1,
    EnterBattle = 2,
    ManualCheck = 3,
    FeatureUnlock = 4,
    UiClosedWithStage = 5,
    GameEventTriggered = 6,
}
