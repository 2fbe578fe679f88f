namespace Tables;

/// <summary>Everything that can be owned: currencies, equipment, towers, heroes, statues, materials.</summary>
public sealed class CsvItem : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";
    public string Icon { get; set; } = "";
    public int Type { get; set; }

    [OneOf(typeof(WeaponType))]
    public int WeaponType { get; set; }

    public int RarityType { get; set; }

    /// <summary>1: melee. 2: ranged.</summary>
    public int WeaponAtkType { get; set; }

    /// <summary>Affixes that a piece of this kind can get.</summary>
    [RowOf(typeof(CsvBaseValueTemplate))]
    public int[]? BonusID { get; set; }

    public bool ShowInUI { get; set; }

    [FilledWith(nameof(ExplainParam))]
    public string Explain_L { get => Localized(field); set; } = "";

    /// <summary>Entry n takes its parameters from BuffValue_n.</summary>
    [RowOf(typeof(CsvBuff))]
    public int[]? ExtraBuffs { get; set; }

    public float[]? BuffValue_1 { get; set; }
    public float[]? BuffValue_2 { get; set; }
    public float[]? BuffValue_3 { get; set; }
    public float[]? BuffValue_4 { get; set; }
    public float Range { get; set; }
    public float AttackInterval { get; set; }
    public float[]? ExplainParam { get; set; }
    public int Sort { get; set; }

    /// <summary>Not empty: can be used from the inventory.</summary>
    public int[]? Usable { get; set; }

    public int RandomNumber { get; set; }

    /// <summary>What it can do. Without parameters it is as strong as the buff's own row says.</summary>
    public IEnumerable<(int Buff, float[]? Values)> GetExtraBuffs() => (ExtraBuffs ?? []).Select((buff, place) =>
        (buff, place switch { 0 => BuffValue_1, 1 => BuffValue_2, 2 => BuffValue_3, 3 => BuffValue_4, _ => null }));
}
