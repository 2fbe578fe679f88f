namespace Tables;

/// <summary>A screen, page and function that others can jump to.</summary>
public sealed class CsvPageJump : CsvDataBase
{
    public string Target { get; set; } = "";
    public int Page { get; set; }
    public int Func { get; set; }

    /// <summary>The part of the game that has to be open; see <see cref="CsvFeatureUnlock"/>.</summary>
    public string FeatureKey { get; set; } = "";
}
