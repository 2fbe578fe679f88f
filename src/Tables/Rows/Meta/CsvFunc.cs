namespace Tables;

/// <summary>One number that tunes the game as a whole.</summary>
public sealed class CsvFunc : CsvDataBase
{
    public int Value { get; set; }
}
