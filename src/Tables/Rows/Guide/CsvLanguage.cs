namespace Tables;

/// <summary>A language to choose from. The id is its LanguageType.</summary>
[OneOf(typeof(LanguageType))]
public sealed class CsvLanguage : CsvDataBase
{
    public string Languages { get; set; } = "";
    public string Name { get; set; } = "";
}
