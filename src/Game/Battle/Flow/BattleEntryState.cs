namespace Game;

/// <summary>How far the player is on the way into a battle.</summary>
public enum BattleEntryState
{
    Idle = 0,
    RequestingStage = 1,
    StageAccepted = 2,
    LoadingBattleAssets = 3,
    InitializingBattle = 4,
    InBattle = 5,
}
