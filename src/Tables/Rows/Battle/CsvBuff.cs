namespace Tables;

/// <summary>One buff, debuff or card effect that a battle can offer or apply.</summary>
public sealed class CsvBuff : CsvDataBase
{
    /// <summary>100: strengthens the monsters. 300: stays out of the towers' offers.</summary>
    public int BuffType { get; set; }

    public string Explain_L { get => Localized(field); set; } = "";

    [RowOf(typeof(CsvTower), Key = nameof(CsvTower.TowerType))]
    public int TowerType { get; set; }

    public int TowerLevel { get; set; }

    [RowOf(typeof(CsvHero))]
    public int RoleID { get; set; }

    public int RoleLevel { get; set; }
    public string Icon { get; set; } = "";

    /// <summary>Share in random offers; 0 is never drawn.</summary>
    public int Weight { get; set; }

    public int IsBasic { get; set; }
    public float Value_1 { get; set; }
    public float Value_2 { get; set; }
    public float Value_3 { get; set; }
    public float Value_4 { get; set; }

    /// <summary>How often the buff may be picked; 0 has no limit.</summary>
    public int Num { get; set; }

    /// <summary>This buff takes that one's place in the offers; that row must stand further up.</summary>
    [RowOf(typeof(CsvBuff))]
    public int ReplaceBuff { get; set; }

    public int TiggerType { get; set; }
    public int EffectType { get; set; }

    public float[] GetValues() => [Value_1, Value_2, Value_3, Value_4];
}
