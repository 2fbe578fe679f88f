namespace Tables;

/// <summary>One text in every language. The language columns are named after <see cref="LanguageType"/>.</summary>
public abstract class LocalizedRow : CsvDataBase
{
    public string Guid { get; set; } = "";

    /// <summary>Where the text appears; a note for translators.</summary>
    public string Original { get; set; } = "";

    public string ZH_CN { get; set; } = "";
    public string ZH_TW { get; set; } = "";
    public string EN_US { get; set; } = "";
    public string FA_IR { get; set; } = "";

    public string GetText(LanguageType language) => language switch
    {
        LanguageType.ZH_CN => ZH_CN,
        LanguageType.ZH_TW => ZH_TW,
        LanguageType.FA_IR => FA_IR,
        _ => EN_US,
    };
}
