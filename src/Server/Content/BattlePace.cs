using Tables;

namespace Server;

/// <summary>How fast a battle can go at most.</summary>
internal static class BattlePace
{
    /// <summary>The highest speed at which clients play.</summary>
    public const int MostSpeed = 3;

    /// <summary>A wave whose leaders are beaten ends after so many seconds of the battle.</summary>
    private const int SecondsAfterLeaders = 3;

    /// <summary>Seconds for which the player has fought at least when this wave of a stage begins.</summary>
    public static int LeastSecondsTo(this TableStore tables, int stage, int wave)
    {
        var template = tables.Find<CsvGameStage>(stage)?.StageTemplate;
        var waves = tables.Rows<CsvLevelWave>().Where(row => row.Stage == template && row.Progress < wave).GroupBy(static row => row.Progress);
        var begins = 0;
        foreach (var before in waves.OrderBy(static rows => rows.Key))
        {
            var ends = Math.Max(begins, before.Max(static row => row.Time));
            begins = before.Any(static row => ((EnemyType)row.MonsterType & (EnemyType.Elite | EnemyType.Boss)) != 0)
                ? Math.Min(ends, begins + SecondsAfterLeaders)
                : ends;
        }
        return begins / MostSpeed;
    }
}
