namespace Tables;

/// <summary>One line of a wave: which monsters come, how many and how strong.</summary>
public sealed class CsvLevelWave : CsvDataBase
{
    public int Stage { get; set; }

    /// <summary>Number of the wave; lines with the same number come together.</summary>
    public int Progress { get; set; }

    /// <summary>Second of the battle at which the wave ends, or the whole battle if the wave is endless. Of its lines the latest counts.</summary>
    public int Time { get; set; }

    /// <summary>Seconds during which this line sends monsters; below 0 it never ends.</summary>
    public int Duration { get; set; }

    public float SpawnInterval { get; set; }

    [RowOf(typeof(CsvMonster))]
    public int MonsterID { get; set; }

    [OneOf(typeof(EnemyType))]
    public int MonsterType { get; set; }

    public int MonsterNum { get; set; }
    public int MonsterHealth { get; set; }
    public int MonsterAttack { get; set; }
    public float MonsterSpeed { get; set; }
}
