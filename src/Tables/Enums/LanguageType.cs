namespace Tables;

/// <summary>Languages of the game. The names are also columns of the text tables and parts of asset labels.</summary>
public enum LanguageType
{
    ZH_CN = 0,
    ZH_TW = 1,
    EN_US = 2,
    FA_IR = 3,
}
