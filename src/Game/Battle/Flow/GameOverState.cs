namespace Game;

/// <summary>Why a battle has ended.</summary>
public enum GameOverState
{
    NormalEnd = 0,
    PlayerQuit = 1,
    MonsterReachedGoal = 2,
    MonsterCountLimit = 3,
    EndlessTimeLimit = 4,
    NetErrorQuit = 5,
}
