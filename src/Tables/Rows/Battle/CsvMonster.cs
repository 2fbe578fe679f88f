namespace Tables;

/// <summary>One kind of monster. Monsters of a wave take health and attack from their wave row instead.</summary>
public sealed class CsvMonster : CsvDataBase
{
    public string Name_L { get => Localized(field); set; } = "";
    public float Health { get; set; }
    public float Defense { get; set; }
    public float Attack { get; set; }
    public float AttackInterval { get; set; }
    public float AttackRange { get; set; }

    /// <summary>Cells per second, before the wave row's factor.</summary>
    public float MovementSpeed { get; set; }

    public string PrefabName { get; set; } = "";
    public int IsFlying { get; set; }

    [RowOf(typeof(CsvBullet))]
    public int BulletId { get; set; }

    public int DeadAnimation { get; set; }

    /// <summary>1: the health factor that the server sends with a battle applies.</summary>
    public int dyn_diff { get; set; }
}
