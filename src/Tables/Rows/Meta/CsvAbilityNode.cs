/*
 * Stores a talent's strength in seven columns and picks one by level; a CsvAbilityTree node
 * supplies the talent and level.
 */
namespace Tables;

/// <summary>One talent with its value at each level.</summary>
public sealed class CsvAbilityNode : CsvDataBase
{
    public string Desc_L { get => Localized(field); set; } = "";
    /// <summary>
    /// ValueAt clamps to these seven: level 0 reads Value_1 and level 9 reads Value_7. Another
    /// column needs a wider clamp and switch.
    /// </summary>
    public float Value_1 { get; set; }
    public float Value_2 { get; set; }
    public float Value_3 { get; set; }
    public float Value_4 { get; set; }
    public float Value_5 { get; set; }
    public float Value_6 { get; set; }
    public float Value_7 { get; set; }
    public string Icon { get; set; } = "";
    public int Ratity { get; set; }

    /// <summary>In percent.</summary>
    /// <param name="level">1 to 7.</param>
    public float ValueAt(int level) => Math.Clamp(level, 1, 7) switch
    {
        1 => Value_1,
        2 => Value_2,
        3 => Value_3,
        4 => Value_4,
        5 => Value_5,
        6 => Value_6,
        _ => Value_7,
    };
}
