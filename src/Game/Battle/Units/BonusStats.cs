namespace Game;

/// <summary>Bonuses of one unit that no buff explains. Fractions unless told otherwise; 0 changes nothing.</summary>
public sealed class BonusStats
{
    public BonusStats()
    {
    }

    /// <summary>What a controller's buffs add up to at this moment.</summary>
    public BonusStats(BuffController controller)
    {
        AttackSpeed = controller.GetAttackSpeedModifiers();
        AttackModifier = controller.GetAttackModifiers();
        HealthModifier = controller.GetHealthModifiers();
        CritRate = controller.GetCriticalModifiers();
        CritDamage = controller.GetCriticalDamageModifiers();
        ProjectileCount = controller.GetProjectileCount();
        ProjectileSpeed = controller.GetProjectileSpeedModifier();
        ProjectileSize = controller.GetProjectileSize();
        AttackSplashRange = controller.GetSplashRangeModifier();
        AttackSplashDamage = controller.GetSplashDamageBonusPercent();
        DamageReduction = controller.GetDamageReduction();
        DamageIncrease = controller.GetDamageIncreasePercent();
        MoveSpeed = controller.GetMoveSpeed();
        Dodge = controller.GetDodge();
    }

    public float AttackModifier { get; set; }

    public float HealthModifier { get; set; }

    public float CritRate { get; set; }

    public float CritDamage { get; set; }

    public float AttackSpeed { get; set; }

    public int ProjectileCount { get; set; }

    public float ProjectileSpeed { get; set; }

    /// <summary>A factor, never below 1.</summary>
    public float ProjectileSize { get => Math.Max(1, field); set; }

    /// <summary>A factor on the attack; 0 reads as 1.</summary>
    public float DamageReducer { get => field == 0 ? 1 : field; set; }

    /// <summary>In cells.</summary>
    public float AttackSplashRange { get; set; }

    public float AttackSplashDamage { get; set; }

    public float DamageReduction { get; set; }

    public float DamageIncrease { get; set; }

    public float MoveSpeed { get; set; }

    public float Dodge { get; set; }
}
