using System.Numerics;

namespace Game;

/// <summary>Brings the monsters of waves and camps onto the board.</summary>
public sealed class MonsterManager : Manager<MonsterManager>
{
    public void Init(int stage) => base.Init();

    /// <param name="endlessWaveCount">Which batch of a wave without end it belongs to; 0 in others.</param>
    public void CreateMonster(CsvLevelWave wave, CsvGameStage? stage, Vector2 position, int endlessWaveCount, EnemySpawnSource spawnSource)
    {
    }

    public void SummonMonster(int monsterID, float speed, Vector2 position)
    {
    }

    public void SummonMonster(int monsterID, CsvGameStage stage, float headth, float speed, Vector2 position)
    {
    }

    public void ForEachAliveMonster(Action<MonsterBase> visitor)
    {
    }

    /// <returns>How many were hit.</returns>
    public int DestroyMonstersInGameRevivalRange(UnitAttributes attacker) => 0;
}
