using MessageStruct;
using Tables;

namespace Server;

/// <summary>What follows from the number of a stage.</summary>
internal static class Stages
{
    /// <summary>Gold and experience stages: the first difficulty, by which clients name all of them.</summary>
    public const int Gold = 1001;
    public const int Experience = 2001;
    public const int Challenge = 3001;

    private const int FirstGuide = 4001;
    private const int FirstNormal = 1;

    public static bool IsGuide(int stage) => stage is >= FirstGuide and < 5000;

    public static bool IsNormal(int stage) => stage is >= FirstNormal and < 1000;

    /// <summary>Gold or Experience; 0 for all other stages.</summary>
    public static int ResourceOf(int stage) => stage switch
    {
        >= Gold and < Experience - 1 => Gold,
        >= Experience and < Challenge => Experience,
        _ => 0,
    };

    public static int DifficultyOf(int stage) => ResourceOf(stage) is var first and > 0 ? stage - first + 1 : 0;

    /// <summary>Where the way through the valley leads from a stage that was won. The last stage stays the last.</summary>
    public static StageInfo After(this TableStore tables, int stage)
    {
        if (tables.Find<CsvGameStage>(stage + 1) is not null)
        {
            return new StageInfo { stage = stage + 1 };
        }
        return IsGuide(stage) ? new StageInfo { stage = FirstNormal } : new StageInfo { stage = stage, wave = tables.WavesOf(stage) };
    }

    /// <summary>How many waves a stage has, an endless one included.</summary>
    public static int WavesOf(this TableStore tables, int stage)
    {
        var template = tables.Find<CsvGameStage>(stage)?.StageTemplate;
        return tables.Rows<CsvLevelWave>().Where(row => row.Stage == template).Select(row => row.Progress).DefaultIfEmpty().Max();
    }
}
