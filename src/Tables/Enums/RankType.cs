namespace Tables;

/// <summary>Rank lists; also the ids of their reward rows.</summary>
public enum RankType
{
    Level = 0,
    Stage = 1,
    RedDiamondCost = 2,
    BlueDiamondCost = 3,
    EndlessStage = 4,
    Endless = EndlessStage,
}
