namespace Game;

/// <summary>Kinds of stages that are played for one kind of reward. A stage's id is its kind plus the difficulty.</summary>
public enum ResourceStageType
{
    None = 0,
    Gold = StageIds.Gold,
    Exp = StageIds.Exp,
}
