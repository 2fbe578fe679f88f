namespace Game;

/// <summary>The places in the hall where hints appear.</summary>
public enum ComUiToastPoint
{
    Loot = 0,
    Hero = 1,
    StageClearReward = 2,
}
