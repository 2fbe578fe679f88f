namespace Tables;

/// <summary>What each level costs: of the account, of heroes and towers by rarity, of chests.</summary>
public sealed class CsvExp : CsvDataBase
{
    public const int LastHeroLevel = 50;
    public const int LastTowerLevel = 30;
    public const int LastChestLevel = 18;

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

    /// <summary>Pieces that a hero of this rarity needs for the step to this level; more than anybody has for an unknown rarity.</summary>
    public int HeroCost(int rarity) => Cost(rarity, Hero1Exp, Hero2Exp, Hero3Exp);

    /// <summary>The same for a tower.</summary>
    public int TowerCost(int rarity) => Cost(rarity, Tower1Exp, Tower2Exp, Tower3Exp);

    /// <summary>Openings that a chest of this type needs for the step to this level.</summary>
    public int ChestCost(int chestType) => chestType switch
    {
        CsvTreasureChest.Gear => WeaponTreasureExp,
        CsvTreasureChest.Toys => TowerTreasureExp,
        _ => StatueTreasureExp,
    };

    private static int Cost(int rarity, int common, int epic, int legendary) => rarity switch
    {
        1 => common,
        2 => epic,
        3 => legendary,
        _ => int.MaxValue,
    };
}
