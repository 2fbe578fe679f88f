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

    /// <param name="attackBase">Attack points that the player's things add outside the battle.</param>
    public UnitStats(CsvTower config, float attackBase)
    {
        AttackCsvBase = config.Attack;
        AttackExternalBase = attackBase;
        Attack = BigNumber.FromDouble(config.Attack + attackBase);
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
        var battle = GameData.Instance;
        var health = stage.DiffHp * wave.MonsterHealth;
        Attack = BigNumber.FromDouble(stage.DiffAtk * wave.MonsterAttack);
        MaxHealthBig = BigNumber.FromDouble(health) * HealthFactorOf(config);
        MoveSpeed = config.MovementSpeed * wave.MonsterSpeed * speedMul;
        if (endlessWaveCount > 0)
        {
            Attack *= (battle.EndlessAtkGrowthFactorPerWave * endlessWaveCount) + 1;
            MaxHealthBig = BigNumber.FromPow(health, battle.EndlessHpGrowthFactorPerWave + 1, endlessWaveCount) * HealthFactorOf(config);
            MoveSpeed = Math.Min(MoveSpeed + (battle.EndlessMoveSpeedGrowthFactorPerWave * endlessWaveCount), FastestEndlessWalk);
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

    /// <summary>As strong as another unit, though not necessarily as fast or of its reach.</summary>
    public UnitStats(UnitStats other)
    {
        (Attack, AttackCsvBase, AttackExternalBase) = (other.Attack, other.AttackCsvBase, other.AttackExternalBase);
        (MaxHealthBig, DamageReduction) = (other.MaxHealthBig, other.DamageReduction);
        (CritRate, CritDamage, AttackSpeed) = (other.CritRate, other.CritDamage, other.AttackSpeed);
        (ProjectileCount, AttackSplashRange, AttackSplashDamage) = (other.ProjectileCount, other.AttackSplashRange, other.AttackSplashDamage);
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

    /// <summary>The part that the player's things give it.</summary>
    public float AttackExternalBase { get; set; }

    /// <summary>For the log: by which fraction both parts were raised outside the battle.</summary>
    public float AttackExternalModifier { get; set; }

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

    public void AddBonus(float attackBonusPercent, float hpBonusPercent)
    {
        AddAttackBouns(attackBonusPercent / 100);
        MaxHealthBig *= 1 + (hpBonusPercent / 100);
    }

    /// <param name="attackBonusPercent">A fraction, in spite of its name.</param>
    public void AddAttackBouns(float attackBonusPercent) => Attack *= 1 + attackBonusPercent;

    // A monster with less would count as dead from the start, and nobody could stop it.
    private static BigNumber AtLeastOne(BigNumber health) => BigNumber.Max(health, BigNumber.FromDouble(1));

    // The server may have made this battle easier or harder.
    private static float HealthFactorOf(CsvMonster config) =>
        config.dyn_diff == 1 && GameData.Instance.CurHpFactor > 0 ? GameData.Instance.CurHpFactor : 1;
}
