/*
 * Keeps a hero's battle numbers as plain columns; a CsvHero row leads here through its RoleId.
 * Name and description hand their stored text to Localized on each read, so a reader gets its
 * result, not the raw cell.
 */
namespace Tables;

/// <summary>The battle numbers of a hero.</summary>
public sealed class CsvRole : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";
    public int RoleType { get; set; }
    public int Defense { get; set; }
    public int Health { get; set; }

    /// <summary>Percent.</summary>
    public int CriticalChance { get; set; }

    /// <summary>Percent.</summary>
    public int CriticalDamage { get; set; }

    public int DamageReduction { get; set; }
    public string Description_L { get => Localized(field); set; } = "";
    public string PrefabName { get; set; } = "";
    public int Level { get; set; }
    public int MaxLevel { get; set; }
    public float MoveSpeed { get; set; }
}
