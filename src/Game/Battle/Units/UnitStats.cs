namespace Game;

/// <summary>The numbers a unit begins with, as its row gives them.</summary>
public sealed class UnitStats
{
    /// <summary>Monsters walk faster than their rows say.</summary>
    private const float speedMul = 1.2f;

    private const float TowerCritDamage = 1.5f;

    /// <summary>Cells per second.</summary>
    private const float FastestEndlessWalk = 4;

    public UnitStats()
    {
    }

    public UnitStats(CsvTower config)
    {
        AttackCsvBase = config.Attack;
        Attack = BigNumber.FromDouble(config.Attack);
        Level = config.Level;
        AttackInterval = config.AttackInterval;
        AttackSpeed = UnitAttributes.AttackIntervalToSpeed(config.AttackInterval);
        AttackRange = config.AttackRange;
        CritDamage = TowerCritDamage;
    }

    public UnitStats(CsvRole config)
    {
        MoveSpeed = config.MoveSpeed;
        CritRate = config.CriticalChance * 0.01f;
        CritDamage = config.CriticalDamage * 0.01f;
        Level = config.Level;
        MaxHealthBig = BigNumber.FromDouble(config.Health);
        DamageReduction = config.DamageReduction;
    }

    /// <summary>A summoned monster that the stage does not strengthen.</summary>
    public UnitStats(CsvMonster config, float waveMoveSpeed) : this(config)
    {
        Attack = BigNumber.FromDouble(config.Attack);
        MoveSpeed = config.MovementSpeed * waveMoveSpeed * speedMul;
        MaxHealthBig = BigNumber.FromDouble(config.Health);
        AttackSpeed = UnitAttributes.AttackIntervalToSpeed(config.AttackInterval);
    }

    /// <summary>A monster of a wave. In waves without an end each batch is stronger than the one before.</summary>
    /// <param name="endlessWaveCount">Number of the batch from 1 on; 0 in other waves.</param>
    public UnitStats(CsvLevelWave wave, CsvGameStage stage, CsvMonster config, int endlessWaveCount) : this(config)
    {
        var health = stage.DiffHp * wave.MonsterHealth;
        Attack = BigNumber.FromDouble(stage.DiffAtk * wave.MonsterAttack);
        MaxHealthBig = BigNumber.FromDouble(health) * HealthFactorOf(config);
        MoveSpeed = config.MovementSpeed * wave.MonsterSpeed * speedMul;
        if (endlessWaveCount > 0)
        {
            Attack *= (GameData.EndlessAtkGrowthFactorPerWave * endlessWaveCount) + 1;
            MaxHealthBig = BigNumber.FromPow(health, GameData.EndlessHpGrowthFactorPerWave + 1, endlessWaveCount) * HealthFactorOf(config);
            MoveSpeed = Math.Min(MoveSpeed + (GameData.EndlessMoveSpeedGrowthFactorPerWave * endlessWaveCount), FastestEndlessWalk);
        }
        MaxHealthBig = AtLeastOne(MaxHealthBig);
    }

    /// <summary>A monster that a camp sends.</summary>
    public UnitStats(CsvGameStage stage, CsvMonster config, float healthMultiplier, float waveMoveSpeed) : this(config)
    {
        Attack = BigNumber.FromDouble(config.Attack * stage.DiffAtk);
        MaxHealthBig = AtLeastOne(BigNumber.FromDouble(HealthFactorOf(config) * (stage.DiffHp * healthMultiplier * config.Health)));
        MoveSpeed = config.MovementSpeed * waveMoveSpeed * speedMul;
    }

    private UnitStats(CsvMonster config)
    {
        AttackSpeed = 1 / config.AttackInterval;
        AttackInterval = config.AttackInterval;
        ProjectileRange = config.AttackRange;
    }

    public BigNumber Attack { get; set; }

    /// <summary>The part of a tower's attack that its row gives.</summary>
    public float AttackCsvBase { get; set; }

    public BigNumber MaxHealthBig { get; set; }

    public float CritRate { get; set; }

    /// <summary>What a critical hit adds to its factor of 1.</summary>
    public float CritDamage { get; set; }

    public float DamageReduction { get; set; }

    /// <summary>Attacks per second.</summary>
    public float AttackSpeed { get; set; }

    /// <summary>Seconds between two attacks.</summary>
    public float AttackInterval { get; set; }

    /// <summary>In cells. For monsters how far they reach.</summary>
    public float ProjectileRange { get; set; }

    /// <summary>At least 1.</summary>
    public int ProjectileCount { get => Math.Max(1, field); set; }

    /// <summary>A factor, at least 1.</summary>
    public float ProjectileSize { get => Math.Max(1, field); set; }

    /// <summary>In cells.</summary>
    public float AttackRange { get; set; }

    public float AttackSplashRange { get; set; }

    public float AttackSplashDamage { get; set; }

    /// <summary>Cells per second.</summary>
    public float MoveSpeed { get; set; }

    public int Level { get; set; }

    /// <summary>Seconds between two of the special actions that some kinds of towers have.</summary>
    public float SpecialAcionCD { get; set; }

    public void SetAttackSpeedAndkInterval(float attackInterval) => (AttackSpeed, AttackInterval) = (1 / attackInterval, attackInterval);

    // A monster with less would count as dead from the start, and nobody could stop it.
    private static BigNumber AtLeastOne(BigNumber health) => BigNumber.Max(health, BigNumber.FromDouble(1));

    // The server may have made this battle easier or harder.
    private static float HealthFactorOf(CsvMonster config) =>
        config.dyn_diff == 1 && GameData.Instance.CurHpFactor > 0 ? GameData.Instance.CurHpFactor : 1;
}
