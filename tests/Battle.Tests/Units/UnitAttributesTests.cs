/*
 * Tests the numbers of a single fighter without a field: attack, damage, shields, speed, healing,
 * buffs and the log. Units come from TestUnit, are changed through buffs or their stats, and are
 * hit with CalculateDamage, which works out a hit, or ApplyDamage, which takes it from shields and
 * health. Callbacks and buffs write into _events, and AssertEvents compares that list and empties
 * it. The services behind the units are static, so the constructor resets them before each test
 * and the shared collection keeps the classes in it from running side by side.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class UnitAttributesTests
{
    private readonly List<string> _events = [];

    public UnitAttributesTests() => StaticServices.Reset();

    private static BigNumber Big(double value) => BigNumber.FromDouble(value);

    /// <summary>
    /// A plain hit, not critical and from a hero, so that only the amount and the cause differ
    /// between tests.
    /// </summary>
    private static DamageStruct Damage(double amount, AbnormalState cause = AbnormalState.None) =>
        new(Big(amount), false, UnitType.Hero, cause, Vector2.Zero);

    /// <summary>
    /// Compares the order too, then clears the list, so each call covers just what happened since
    /// the one before. Called without arguments, it demands that nothing happened.
    /// </summary>
    private void AssertEvents(params string[] expected)
    {
        Assert.Equal(expected, _events);
        _events.Clear();
    }

    /// <summary>
    /// Account and level multiply each other: 10 * 1.5 = 15 at level 1, and two more levels at a
    /// half each give 15 * 2 = 30. Simply adding the shares would give 25.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "10")]
    [InlineData(50, 1, "15")]
    [InlineData(50, 3, "30")]
    public void A_towers_attack_grows_with_the_account_and_its_level(int accountLevel, int level, string expected)
    {
        var tower = TestUnit.Tower(attack: 10);
        tower.SetAccountLevelModifier(accountLevel);
        tower.UpLevel(level);
        Assert.Equal(expected, tower.Attack.ToString());
    }

    /// <summary>
    /// Attack and health grow by compounding: 10 * 2 * 1.1 * 1.1 = 24.2, shown as 24, and 100 * 2 *
    /// 0.5 * 2 * 2 = 400. Speed only gains 0.5 for each batch, from 1.2 to 2.2, and is held at 4 in
    /// the last case.
    /// </summary>
    [Theory]
    [InlineData(1, 0, "20", "100", 1.2f)]
    [InlineData(1, 2, "24", "400", 2.2f)]
    [InlineData(5, 2, "24", "400", 4)]
    public void Monsters_of_endless_waves_grow_with_each_batch(float speed, int batch, string attack, string health, float moveSpeed)
    {
        GameData.Instance.SetEndlessGrowthFactors(0.1f, 1, 0.5f);
        GameData.Instance.CurHpFactor = 0.5f;
        CsvMonster row = new() { MovementSpeed = 1, AttackInterval = 2, dyn_diff = 1 };
        CsvLevelWave wave = new() { MonsterAttack = 10, MonsterHealth = 100, MonsterSpeed = speed };
        UnitStats stats = new(wave, new CsvGameStage { DiffAtk = 2, DiffHp = 2 }, row, batch);
        Assert.Equal((attack, health), (stats.Attack.ToString(), stats.MaxHealthBig.ToString()));
        Assert.Equal(moveSpeed, stats.MoveSpeed, 0.0001f);
    }

    [Fact]
    public void Nobody_is_too_weak_to_be_hit()
    {
        CsvMonster row = new() { Health = 1, AttackInterval = 2 };
        CsvGameStage stage = new() { DiffHp = 0.1f };
        // 2 * 0.1 would be 0.2 health, which is raised to 1. The line below asks the same of the
        // other constructor.
        Assert.Equal("1", new UnitStats(new CsvLevelWave { MonsterHealth = 2 }, stage, row, endlessWaveCount: 0).MaxHealthBig.ToString());
        Assert.Equal("1", new UnitStats(stage, row, healthMultiplier: 1, waveMoveSpeed: 1).MaxHealthBig.ToString());
    }

    [Fact]
    public void A_bonus_raises_what_a_copy_begins_with()
    {
        UnitStats stats = new(new CsvTower { Attack = 8, AttackInterval = 2, AttackRange = 5 }, attackBase: 2) { MaxHealthBig = Big(40) };
        stats.AddBonus(50, 25);
        stats.AddAttackBouns(1);
        // The copy starts from the raised values: attack (8 + 2) * 1.5 * 2 = 30 and health 40 *
        // 1.25 = 50. The attack speed is one divided by the interval, 1 / 2 = 0.5.
        UnitStats copy = new(stats);
        Assert.Equal(("30", "50", 2, 0.5f), (copy.Attack.ToString(), copy.MaxHealthBig.ToString(), copy.AttackExternalBase, copy.AttackSpeed));
    }

    [Fact]
    public void One_hit_may_count_otherwise()
    {
        var hero = TestUnit.Hero(attack: 10);
        hero.AddBuff(new AttackBaseBuff("", BuffTargetType.Role, [5]));
        hero.AddBuff(new AttackBoostBuff("", BuffTargetType.Role, [20]));
        // The base is added before the boost: (10 + 5) * 1.2 = 18.
        Assert.Equal("18", hero.Attack.ToString());
        DamageCalcContext context = new() { AttackBase = 5, AttackModifier = 1, DamageMultiplier = 0.5f };
        // The context counts for this one question: (10 + 5 + 5) * 1.2 = 24, then doubled by the
        // modifier of 1 and halved by the multiplier.
        Assert.Equal("24", hero.GetAttack(context).ToString());
        Assert.Equal("20", TestUnit.Monster(attack: 10).Attack.ToString());
    }

    /// <summary>
    /// Half reduction turns 10 into 5, and even a reduction above the whole still lets 1 through.
    /// In the last case the 0.2 of the hitter and the 0.3 of the wound together make 15.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "10")]
    [InlineData(0.5f, 0, "5")]
    [InlineData(1.2f, 0, "1")]
    [InlineData(0, 0.3f, "15")]
    public void A_hit_is_reduced_and_raised(float reduction, float taken, string expected)
    {
        var hero = TestUnit.Hero(attack: 10);
        var monster = TestUnit.Monster();
        monster.m_baseStats.DamageReduction = reduction;
        hero.m_bonusStats.DamageIncrease = taken > 0 ? 0.2f : 0;
        monster.AddDebuff(new Wound(taken));
        var hit = hero.CalculateDamage(monster, AbnormalState.None);
        Assert.Equal((expected, false, UnitType.Hero), (hit.Amount.ToString(), hit.IsCritical, hit.DamageSource));
    }

    [Fact]
    public void A_critical_hit_counts_more_and_a_dodged_one_nothing()
    {
        var tower = TestUnit.Tower(attack: 10);
        var monster = TestUnit.Monster();
        tower.m_baseStats.CritDamage = 1.5f;
        // A chance of 101 percent, like the dodge of 1.1 below, takes the dice out of the test.
        tower.AddBuff(new CriticalChanceBuff("", BuffTargetType.Tower, [101]));
        // The critical part comes on top of the hit: 10 * (1 + 1.5) = 25.
        Assert.Equal("25 True", Roll());
        monster.m_bonusStats.Dodge = 1.1f;
        Assert.Equal("0 True", Roll());
        // A dodged hit counts as an attack but not as a critical one, although it still carries
        // the mark True.
        Assert.Equal((2, 1), (tower.AttacksMade, tower.CriticalHits));

        string Roll()
        {
            var hit = tower.CalculateDamage(monster, AbnormalState.None);
            return $"{hit.Amount} {hit.IsCritical}";
        }
    }

    [Fact]
    public void A_deadly_hit_is_counted_and_told_to_both()
    {
        var hero = TestUnit.Hero();
        var monster = TestUnit.Monster(health: 30);
        // 50 of shield and 30 of health mean that 80 is the most this monster can lose.
        monster.AddShield(null, Big(50), 0, false);
        hero.AddBuff(new Witness(_events));
        monster.AddBuff(new Witness(_events));
        hero.OnStatChanged += (type, old, now) => _events.Add($"{type} {old} {now}");
        var hit = Damage(100.9, AbnormalState.Burn);
        monster.ApplyDamage(hero, ref hit);
        // Damage dealt is what was really taken, 80 and not 100. The figures change before the
        // kill is told, and the hitter hears of it before the victim's death trigger.
        AssertEvents("TotalDamageDealt 0 80", "KillNumber 0 1", "kill", "death");
        Assert.Equal("100", hit.Amount.ToString());
        Assert.Equal((AbnormalState.Burn, "80"), (monster.LastDeathCause, monster.TotalDamageTaken.ToString()));
        Assert.True(monster.IsDead());
        // Another one that came with it.
        monster.ApplyDamage(hero, ref hit);
        AssertEvents();

        // Less than one whole point does nothing: no figure changes and no trigger runs.
        var nothing = Damage(0.5);
        TestUnit.Monster().ApplyDamage(hero, ref nothing);
        AssertEvents();
    }

    [Fact]
    public void Shields_take_a_hit_one_after_another()
    {
        var hero = WatchedHero();
        var first = hero.AddShield(null, Big(50), 0, false)!;
        var second = hero.AddShield(null, Big(30), 0, false)!;
        AssertEvents("added 50", "added 30");
        var hit = Damage(60);
        hero.ApplyDamage(null, ref hit);
        // The older shield gives all of its 50 and is removed, then the second gives the remaining
        // 10. It keeps 20, and health is not touched.
        AssertEvents("consumed 50", "Consumed 50", "consumed 10");
        Assert.Equal("20 100", $"{hero.ShieldBig} {hero.CurHealthBig}");
        Assert.Equal([second], hero.Shields);
        Assert.True(first.IsDepleted);
    }

    [Fact]
    public void A_shield_that_is_filled_up_at_once_stays()
    {
        var hero = TestUnit.Hero();
        var first = hero.AddShield(null, Big(50), 0, false)!;
        var second = hero.AddShield(null, Big(30), 0, false)!;
        // Fills the first shield again from inside the callback, at the moment it is empty.
        // Whether to remove it must therefore be decided after the callback, or a full shield
        // would be thrown away.
        hero.OnShieldConsumed += (shield, _) =>
        {
            if (shield == first)
            {
                shield.Refresh(Big(50), 0);
            }
        };
        var hit = Damage(60);
        hero.ApplyDamage(null, ref hit);
        Assert.Equal([first, second], hero.Shields);
        // The refilled 50 plus the 20 left of the second, which paid the last 10 of the hit.
        Assert.Equal("70", hero.ShieldBig.ToString());
    }

    [Fact]
    public void Shields_run_out_and_are_replaced()
    {
        var hero = WatchedHero();
        var giver = TestUnit.Tower();
        hero.AddShield(giver, Big(10), 2, false);
        // A duration of -1 does not run out: this shield outlives the update below and goes only
        // when health is set anew.
        hero.AddShield(null, Big(20), -1, false);
        // 0.9 is too little for a shield, so null comes back, and the giver's earlier shield stays
        // although replacing was asked for.
        Assert.Null(hero.AddShield(giver, Big(0.9), 2, true));
        // Replaces only the shield of the same giver; the one without a giver remains.
        hero.AddShield(giver, Big(30), 1, true);
        AssertEvents("added 10", "added 20", "Replaced 10", "added 30");
        hero.Update(1);
        AssertEvents("Expired 30");
        hero.SetCurrHealth();
        AssertEvents("Cleared 20");
        Assert.False(hero.HasShield);
    }

    [Fact]
    public void A_shield_is_found_by_who_gave_it_and_taken_away_by_itself()
    {
        var hero = WatchedHero();
        var giver = TestUnit.Tower();
        // Refreshing to zero leaves an empty shield, which must not count as one from this giver.
        hero.AddShield(giver, Big(10), 0, false)!.Refresh(BigNumber.Zero, 0);
        Assert.False(hero.HasShieldFromSource(giver), "Nothing is left of it.");
        var shield = hero.AddShield(giver, Big(20), 0, false)!;
        var other = hero.AddShield(null, Big(30), 0, false)!;
        // Null works as a giver too and finds the shield that came from nobody.
        Assert.Equal((shield, other), (hero.GetShieldFromSource(giver), hero.GetShieldFromSource(null)));
        _events.Clear();
        // Evaluated from left to right: the first call removes the shield by its number, so the
        // second finds nothing, returns false and raises no event.
        Assert.Equal((true, false, true), (hero.RemoveShield(shield.RuntimeId), hero.RemoveShield(shield), hero.RemoveShield(other)));
        AssertEvents("Removed 20", "Removed 30");
    }

    /// <summary>
    /// The slow is taken off a speed of 1 and the result is held at 0.1 or more: 0.95 would leave
    /// 0.05. NaN ends at that floor as well, and a negative slow speeds up, 1 + 0.5 = 1.5.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.7f)]
    [InlineData(0.95f, 0.1f)]
    [InlineData(5, 0.1f)]
    [InlineData(float.NaN, 0.1f)]
    [InlineData(-0.5f, 1.5f)]
    public void Nobody_is_slowed_down_to_a_halt(float slow, float expected)
    {
        var monster = TestUnit.Monster();
        monster.AddDebuff(new Slow(slow));
        Assert.Equal(expected, monster.MoveSpeed, 0.0001f);
    }

    [Fact]
    public void A_slow_above_all_of_the_speed_is_told_once_for_each_new_worst()
    {
        Log.Write = (level, text, _) => _events.Add($"{level}: {text}");
        var monster = TestUnit.Monster();
        monster.SetOwnerTransform(new SceneObject("Bat"));
        // The slows add up to 1, then 1.25, then 1.5. Exactly 1 is not above the whole speed, so
        // only the last two sums are reported.
        foreach (var slow in (float[])[1, 0.25f, 0.25f])
        {
            monster.AddDebuff(new Slow(slow));
            // Reads the speed twice on purpose: the second read finds the same sum and must not
            // write the error again.
            Assert.Equal(monster.MoveSpeed, monster.MoveSpeed);
        }
        AssertEvents("Error: [Battle] 减速效果大于100% 1.25 持有者: Bat", "Error: [Battle] 减速效果大于100% 1.5 持有者: Bat");
    }

    [Fact]
    public void Health_comes_back_up_to_its_limit()
    {
        var hero = TestUnit.Hero(health: 100);
        var hit = Damage(5);
        hero.ApplyDamage(null, ref hit);
        // At 95 of 100 only 5 of the 10 fit, and the return value is what was really gained; at
        // full health it is 0.
        Assert.Equal((5, 0, 0), (hero.Heal(Big(10)), hero.Heal(Big(10)), hero.HealByPercent(0)));
        hit = Damage(50);
        hero.ApplyDamage(null, ref hit);
        // The share is of the full health, 0.2 * 100 = 20, not of the 50 that are left.
        Assert.Equal(20, hero.HealByPercent(0.2f));
        Assert.Equal(0.7f, hero.HealthRatio);
    }

    [Fact]
    public void After_a_defeat_only_lasting_boosts_stay()
    {
        var hero = TestUnit.Hero();
        TestBuff lasting = new();
        hero.AddBuff(lasting);
        // Has a time limit, so it goes, while the one without a limit stays. The debuff below goes
        // although it has no limit either.
        hero.AddBuff(new TestBuff().For(5));
        hero.AddDebuff(new TestBuff());
        hero.ClearRoleDeathRuntimeEffects();
        Assert.Equal([lasting], hero.GetBuffController().GetBuffs());
        Assert.Empty(hero.GetDebuffController().GetBuffs());
    }

    [Fact]
    public void Who_leaves_hears_of_nothing_until_he_comes_back()
    {
        var hero = TestUnit.Hero();
        hero.AddBuff(new Ear(_events));
        hero.AddDebuff(new Ear(_events));
        hero.RemoveEventList();
        Pick();
        AssertEvents();
        // Called twice to show that it does not subscribe twice; otherwise one pick would be heard
        // two times.
        hero.ReactivateEvents();
        hero.ReactivateEvents();
        Pick();
        // What others have done to him never listens.
        AssertEvents("picked");

        static void Pick() => EventManager.sendEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, new TestBuff());
    }

    [Fact]
    public void Developers_read_every_step_of_a_hit()
    {
        Log.Write = (_, text, _) => _events.Add(text);
        Storage.Preferences.Set("ZyLog_LogLevel", (int)LogLevel.Debug);
        // The level is read from the preferences here, so it has to be stored first; the detailed
        // lines are written at Debug.
        ZyLog.RefreshSettings();
        var hero = TestUnit.Hero(attack: 10);
        AttackBoostBuff boost = new("", BuffTargetType.Role, [20]);
        boost.SetSourceGroup(ModifierSourceGroup.InGameSelection);
        hero.AddBuff(boost);
        var monster = TestUnit.Monster(health: 5);
        var hit = hero.CalculateDamage(monster, AbnormalState.None);
        monster.ApplyDamage(hero, ref hit);
        const string group = "groups[InGameSelection=0.2000 (x1.2000)]";
        // Starts without its first letter because the log line writes it as "Buffs" and the unit's
        // own text as "buffs".
        var buffs = $"uffs[AttackBoostBuff(csv:0, value:0.2000, group:InGameSelection, source:InGameSelection, bucket:None, sourceId:0, runtimeId:{boost.RuntimeID})]";
        // The order follows the hit: calculation, result, application, death. 10 * 1.2 = 12 damage
        // meets 5 health, so 5 is effective.
        Assert.Collection(_events,
            line =>
            {
                Assert.StartsWith("[Battle] [AttackCalc] attacker=Hero(Hero) defender=Enemy(Enemy) base=(10+buffBase:0.0000+ctxBase:0.0000)=10 "
                    + $"rawBase=0.000000 | attackModifier=(1+bonus:0.0000)*{group}*ctx(1.0000)=1.2000 | ", line);
                Assert.Contains($" | attackBaseBuffs[none] | attackModifierB{buffs} | attackFactorBuffs[none] | ", line);
            },
            line => Assert.StartsWith("[Battle] [DamageCalc][Result] attacker=Hero(Hero) defender=Enemy(Enemy) base=12 critRate=0 ", line),
            line => Assert.Equal("[Battle] [ApplyDamage] attacker=Hero(Hero) defender=Enemy(Enemy) damage=12 effectiveDamage=5 shieldAbsorbed=0 "
                + "hpDamage=5 hp=5->0/5 shield=0->0 isCritical=False cause=None", line),
            line => Assert.StartsWith("<color=red>[Battle] [ApplyDamage][Death] ", line));
        Assert.Contains($"  Attack: {group} b{buffs}", hero.ToString());
    }

    /// <summary>
    /// Small letters mark a shield given or drained, with the amount drained; a capital comes from
    /// the removal reason, with the amount the shield began with.
    /// </summary>
    private UnitAttributes WatchedHero()
    {
        var hero = TestUnit.Hero();
        hero.OnShieldAdded += shield => _events.Add($"added {shield.InitialAmount}");
        hero.OnShieldConsumed += (_, amount) => _events.Add($"consumed {amount}");
        hero.OnShieldRemoved += (shield, reason) => _events.Add($"{reason} {shield.InitialAmount}");
        return hero;
    }

    private sealed class Wound(float value) : TestBuff(value), IDamageModifier
    {
        public float ModifyDamage() => Value;
    }

    private sealed class Slow(float value) : TestBuff(value), IMoveSpeedModifier
    {
        public float ModifyMoveSpeed() => Value;
    }

    private sealed class Ear(List<string> events) : TestBuff, IAnyGameBuffActivated
    {
        public void OnAnyGameBuffActivated(BuffBase buff) => events.Add("picked");
    }

    /// <summary>
    /// Carried by both sides of a fight: the hitter's copy notes the kill and the victim's the
    /// death, in one shared list.
    /// </summary>
    private sealed class Witness(List<string> events) : TestBuff, IKillTrigger, IOnDeathTrigger
    {
        public void OnKill(UnitAttributes attacker, UnitAttributes target) => events.Add("kill");

        public void OnDeath(UnitAttributes unit) => events.Add("death");
    }
}
