namespace Game;

// Waves without an end: each batch of monsters is stronger than the one before, and too many alive at once end the battle.
public sealed partial class GameData
{
    public const int EndlessMaxAliveEnemyCount = 300;

    public const float EndlessAtkGrowthFactorPerWave = 0.03f;

    public const float EndlessHpGrowthFactorPerWave = 0.01f;

    public const float EndlessMoveSpeedGrowthFactorPerWave = 0.00375f;

    private int endlessSpawnBatchCount;

    public bool IsEndlessMode() => GameStateManager.Peek is { IsEndlessMode: true };

    public bool CheckEndlessMonsterCountLimit() => IsEndlessMode() && m_curLifeEnemy >= EndlessMaxAliveEnemyCount;

    public void ResetEndlessSpawnBatchCount() => endlessSpawnBatchCount = 0;

    public int NextEndlessSpawnBatchCount() =>
        endlessSpawnBatchCount = endlessSpawnBatchCount == int.MaxValue ? int.MaxValue : endlessSpawnBatchCount + 1;
}
