namespace Game;

/// <summary>When one line of a wave sends its monsters, and how many have come.</summary>
public sealed class MonsterData(CsvLevelWave row)
{
    public float LastTime;

    public int MonsterID { get; set; } = row.MonsterID;

    public float Interval { get; set; } = row.SpawnInterval;

    /// <summary>Monsters sent so far.</summary>
    public int Count { get; set; }

    public int MaxCount { get; set; } = MostOf(row);

    /// <summary>Monsters that come at once.</summary>
    public int SwapCount { get; set; } = row.MonsterNum;

    public bool IsEndless { get; set; } = row.Duration < 0;

    public bool CheckCD(float battleTime) => battleTime >= LastTime + Interval;

    public bool IsSwapingEnd() => !IsEndless && Count >= MaxCount;

    public void AddCount() => Count = Count == int.MaxValue ? Count : Count + 1;

    public void SetLastTime(float battleTime) => LastTime = battleTime;

    private static int MostOf(CsvLevelWave row)
    {
        if (row.Duration < 0)
        {
            return int.MaxValue;
        }
        // Without an interval everybody comes at once.
        return row.SpawnInterval > 0 ? row.MonsterNum * (int)(row.Duration / row.SpawnInterval) : row.MonsterNum;
    }
}
