using MessageStruct;
using Tables;

namespace Server;

/// <summary>Stages as clients name them and as the tables lead through them.</summary>
internal static class Stages
{
    /// <summary>The first difficulty, by which clients name all of them.</summary>
    public const int Gold = StageIds.Gold + 1;
    public const int Experience = StageIds.Exp + 1;

    /// <summary>Gold or Experience; 0 for all other stages.</summary>
    public static int ResourceOf(int stage) => StageIds.ResourceOf(stage) is var kind and > 0 ? kind + 1 : 0;

    public static int DifficultyOf(int stage) => StageIds.ResourceOf(stage) is var kind and > 0 ? stage - kind : 0;

    /// <summary>Where the way through the valley leads from a stage that was won. The last stage stays the last.</summary>
    public static StageInfo After(this TableStore tables, int stage)
    {
        if (tables.Find<CsvGameStage>(stage + 1) is not null)
        {
            return new StageInfo { stage = stage + 1 };
        }
        return StageIds.IsLesson(stage) ? new StageInfo { stage = 1 } : new StageInfo { stage = stage, wave = tables.WavesOf(stage) };
    }

    /// <summary>How many waves a stage has, an endless one included.</summary>
    public static int WavesOf(this TableStore tables, int stage)
    {
        var template = tables.Find<CsvGameStage>(stage)?.StageTemplate;
        return tables.Rows<CsvLevelWave>().Where(row => row.Stage == template).Select(row => row.Progress).DefaultIfEmpty().Max();
    }
}
