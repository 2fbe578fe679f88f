namespace Tables;

/// <summary>Groups of stages. No rule uses them yet.</summary>
public sealed class CsvGameLevelStage : CsvDataBase
{
    public int[]? Stages { get; set; }
    public int IntervalTime { get; set; }
}
