using System.Numerics;

namespace Tables;

/// <summary>One tower kind at one level. The id is the kind's value plus the level.</summary>
public sealed class CsvTower : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";

    /// <summary>Counts in tens. Only kinds that code speaks of have a name, see <see cref="Tables.TowerType"/>.</summary>
    public int TowerType { get; set; }

    public float Attack { get; set; }

    /// <summary>Seconds between two attacks.</summary>
    public float AttackInterval { get; set; }

    /// <summary>In cells.</summary>
    public float AttackRange { get; set; }

    public string PrefabName { get; set; } = "";
    public string SoundName { get; set; } = "";

    /// <summary>Footprint in cells, x by y.</summary>
    public Vector2 Size { get; set; }

    public int Level { get; set; }

    [RowOf(typeof(CsvBullet))]
    public int BulletId { get; set; }

    public int MaxLevel { get; set; }

    [RowOf(typeof(CsvBuff))]
    public int[]? Buffs { get; set; }

    /// <summary>1: the common attack buff may be offered for this kind.</summary>
    public int HasAttackBuff { get; set; }

    /// <summary>1: the common attack speed buff may be offered for this kind.</summary>
    public int HasAttackSpeedBuff { get; set; }

    [FilledWith(nameof(ExplainParam))]
    public string Explain_L { get => Localized(field); set; } = "";

    /// <summary>Fills the explanation; summoners also take their timings from here.</summary>
    public float[]? ExplainParam { get; set; }

    public string TagExplain_L { get => Localized(field); set; } = "";

    /// <summary>The same tower at a level for which there is no row. Its id stays that of this row.</summary>
    public CsvTower AtLevel(int level, int maxLevel)
    {
        var row = (CsvTower)MemberwiseClone();
        (row.Level, row.MaxLevel) = (level, maxLevel);
        return row;
    }
}
