namespace Game;

/// <summary>The leaders of one wave: how many come, which have come, how many are beaten.</summary>
public sealed class LeaderWaveRecord(GameLevelWave wave, int expectedCount)
{
    public readonly GameLevelWave Wave = wave;
    public readonly int Progress = wave.GetProgressID();
    public readonly int ExpectedCount = expectedCount;
    public readonly List<CsvLevelWave> SpawnedLeaders = [];
    public int DefeatedCount;

    public bool IsCleared => DefeatedCount == ExpectedCount && DefeatedCount == SpawnedLeaders.Count;
}
