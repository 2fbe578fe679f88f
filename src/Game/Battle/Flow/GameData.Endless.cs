/*
 * Holds the growth factors, the batch counter and the limit of living monsters for endless
 * battles. Init resets the counter and the limit, while the factors keep their values until
 * SetEndlessGrowthFactors is called.
 */
namespace Game;

// Waves without an end: each batch of monsters is stronger than the one before, and too many alive at once end the battle.
public sealed partial class GameData
{
    public const int DefaultEndlessMaxAliveEnemyCount = 300;

    private int endlessSpawnBatchCount;

    /// <summary>0 lets any number live.</summary>
    public int EndlessMaxAliveEnemyCount { get; private set; }

    public int EndlessSpawnBatchCount => endlessSpawnBatchCount;

    public float EndlessAtkGrowthFactorPerWave { get; private set; } = 0.03f;

    public float EndlessHpGrowthFactorPerWave { get; private set; } = 0.01f;

    public float EndlessMoveSpeedGrowthFactorPerWave { get; private set; } = 0.00375f;

    public bool IsEndlessMode() => GameStateManager.Peek is { IsEndlessMode: true };

    /// <summary>
    /// Reaching the limit is enough: with 300, the 300th living monster gives true. Summoned ones
    /// are not counted.
    /// </summary>
    public bool CheckEndlessMonsterCountLimit() =>
        IsEndlessMode() && EndlessMaxAliveEnemyCount > 0 && m_curLifeEnemy >= EndlessMaxAliveEnemyCount;

    /// <summary>
    /// Has to come after Init, which puts the default back. A negative count becomes 0 and so lifts
    /// the limit.
    /// </summary>
    public void SetEndlessMaxAliveEnemyCount(int count) => EndlessMaxAliveEnemyCount = Math.Max(0, count);

    public void ResetEndlessSpawnBatchCount() => endlessSpawnBatchCount = 0;

    /// <summary>
    /// The first call after a reset gives 1. At int.MaxValue it stays, as one more would wrap to a
    /// negative number.
    /// </summary>
    public int NextEndlessSpawnBatchCount() =>
        endlessSpawnBatchCount = endlessSpawnBatchCount == int.MaxValue ? int.MaxValue : endlessSpawnBatchCount + 1;

    public void SetEndlessGrowthFactors(float atk, float hp, float moveSpeed)
    {
        EndlessAtkGrowthFactorPerWave = Math.Max(0, atk);
        EndlessHpGrowthFactorPerWave = Math.Max(0, hp);
        EndlessMoveSpeedGrowthFactorPerWave = Math.Max(0, moveSpeed);
    }
}
