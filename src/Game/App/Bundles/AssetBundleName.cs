namespace Game;

/// <summary>The labels that assets are loaded by; each is one pack.</summary>
public enum AssetBundleName
{
    UiPrefab = 0,
    CsvConfig = 1,
    Audio = 2,
    Prefab = 3,
    Image_Role = 4,
    Material = 5,
    Image = 6,
    GameMap = 7,
    Init = 8,
    HallMain = 9,
    HallOther = 10,
    Common = 11,
    Battle = 12,
    Localized_Table = 13,
    Localized_ZH_CN = 101,
    Localized_ZH_TW = 102,
    Localized_EN_US = 103,
    Localized_FA_IR = 104,
}
