namespace Tables;

/// <summary>What each level costs: of the account, of heroes and towers by rarity, of chests.</summary>
public sealed class CsvExp : CsvDataBase
{
    public int Level { get; set; }

    /// <summary>Experience collected since the beginning at which this account level starts.</summary>
    public long Exp { get; set; }

    public int Hero1Exp { get; set; }
    public int Hero2Exp { get; set; }
    public int Hero3Exp { get; set; }
    public int Tower1Exp { get; set; }
    public int Tower2Exp { get; set; }
    public int Tower3Exp { get; set; }
    public int WeaponTreasureExp { get; set; }
    public int[][]? WeaponRarityList { get; set; }
    public int TowerTreasureExp { get; set; }
    public int[][]? TowerRarityList { get; set; }
    public int StatueTreasureExp { get; set; }
    public int[][]? StatueRarityList { get; set; }
}
