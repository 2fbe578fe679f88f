/*
 * Joins a hero's texts and art to the battle numbers in CsvRole.
 */
namespace Tables;

/// <summary>One hero.</summary>
public sealed class CsvHero : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";
    public string Desc_L { get => Localized(field); set; } = "";
    /// <summary>
    /// CsvExp.HeroCost has prices for 1 to 3; another rarity costs int.MaxValue.
    /// </summary>
    public int Rarity { get; set; }
    public string Icon { get; set; } = "";
    public string SpinePath { get; set; } = "";

    [RowOf(typeof(CsvRole))]
    public int RoleId { get; set; }

    public string PrefabName { get; set; } = "";
    public int Sort { get; set; }
}
