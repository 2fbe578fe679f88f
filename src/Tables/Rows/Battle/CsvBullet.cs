namespace Tables;

/// <summary>One kind of projectile.</summary>
public sealed class CsvBullet : CsvDataBase
{
    public float MoveSpeed { get; set; }
    public float AttackRange { get; set; }

    /// <summary>Added to the shooter's own range. 0 in sum is without end.</summary>
    public float ProjectileRange { get; set; }

    public string PrefabName { get; set; } = "";

    [OneOf(typeof(BulletAttackShape))]
    public string AttackShape { get; set; } = "";

    [OneOf(typeof(BulletDamageDistribution))]
    public string DamageDistribution { get; set; } = "";
}
