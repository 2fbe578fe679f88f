namespace Tables;

/// <summary>Where and in which order an activity pops up by itself.</summary>
public sealed class CsvActivityQueue : CsvDataBase
{
    public int[]? PopScene { get; set; }

    /// <summary>Its place in the scene of the same entry.</summary>
    public int[]? Order { get; set; }
}
