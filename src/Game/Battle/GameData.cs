namespace Game;

/// <summary>The running battle's data.</summary>
public sealed class GameData : Manager<GameData>
{
    public static readonly int ChallengeStageID = 3001;

    /// <summary>The stage being played, or played last.</summary>
    public int m_curGameStage;

    public static bool IsGoldResourceStage(int stageId) => stageId is >= 1000 and < 2000;

    public static bool IsExpResourceStage(int stageId) => stageId >= 2000 && stageId < ChallengeStageID;

    /// <summary>The stage that is played when a resource stage is entered at a difficulty; other stages have one difficulty.</summary>
    public static int GetResourceBattleStageID(int stageId, int difficulty)
    {
        var type = IsGoldResourceStage(stageId) ? 1000 : IsExpResourceStage(stageId) ? 2000 : 0;
        return type == 0 ? stageId : type + Math.Max(1, difficulty);
    }
}
