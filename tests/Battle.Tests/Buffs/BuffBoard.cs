using System.Numerics;
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>A quiet board on which boosts are tried: two towers of the third level and a hero, who never attack by themselves.</summary>
public sealed class BuffBoard
{
    private const float Strong = 1e6f;
    private const float Slow = 1e-5f;
    private const float Never = 10;
    private const int Walker = 11;
    private const int Flyer = 14;
    private const int MoreStardrops = 30010;
    private const int Recovery = 40000;

    // Nobody reaches a next level, which would bring boosts.
    private readonly Field m_field = new([.. Field.Quiet, ("CsvGamePlayerExp", "ID,UpExp\nint,int\n1,0")]);
    private readonly Dictionary<EventName, double> m_told = [];
    private readonly Dictionary<EventName, int> m_times = [];
    private readonly Dictionary<(UnitType, TowerType), (double Attack, double Speed)> m_quiet = [];

    /// <param name="worn">The hero's equipment.</param>
    public BuffBoard(params int[] worn)
        : this(() => Field.Account(worn))
    {
    }

    /// <param name="player">What he owns. Needs the tables.</param>
    public BuffBoard(Func<CustomUser> player)
    {
        UserManager.SetUserData(player());
        Run.Begin(Field.Stage, seed: 1);
        // The only monster of the stage has come, so that no victory ends it.
        Run.Play(2);
        Hero.WorldPosition = new Vector2(4, -6);
        Tower = Field.Build(TowerType.Cannon, 3, -2, 0);
        Other = Field.Build(TowerType.Arrow, 3, -6, 0);
        foreach (var unit in Units)
        {
            unit.GetBaseStats().Attack = BigNumber.FromDouble(Strong);
            unit.GetBaseStats().AttackSpeed = Slow;
            unit.GetBaseStats().CritRate -= Never;
        }
        HeroUnit.GetBaseStats().MaxHealthBig = BigNumber.FromDouble(Strong);
        HeroUnit.SetCurrHealth();
        AbilityManager.Instance.GetAbilityBuffs().RemoveAll(static buff => (int)buff.CsvID == MoreStardrops);
        // What skills and gear do besides would hide what is tried.
        GameManager.Instance.GetPassiveBuffController()!.RemoveBuffs(IsEffect);
        RoleManager.Instance.m_heroBuffList.Clear();
        foreach (var unit in Units)
        {
            unit.GetBuffController().RemoveBuffs(IsEffect);
            m_quiet[KindOf(unit)] = (unit.GetBuffController().GetAttackModifierFactor(), unit.GetBuffController().GetAttackSpeedModifierFactor());
        }
        EventManager.addEvent<int>(EventName.Buff_AddCard, card => Note(EventName.Buff_AddCard, card));
        EventManager.addEvent<int>(EventName.Buff_AddTower, card => Note(EventName.Buff_AddTower, card));
        EventManager.addEvent<int, int, int>(EventName.Buff_RemoveCard, (_, _, _) => Note(EventName.Buff_RemoveCard, 1));
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, picked => Note(EventName.Game_Buff_Activate_Effect, picked.GetDynamicParams()![0]));
        EventManager.addEvent<int, float>(EventName.Tower_CurrentCDModifier, (_, seconds) => Note(EventName.Tower_CurrentCDModifier, seconds));
        EventManager.addEvent<ActiveItemID, float>(EventName.Game_Add_Active_Bomb, (_, damage) => Note(EventName.Game_Add_Active_Bomb, damage));
        EventManager.addEvent<ActiveItemID, float, float>(EventName.Game_Add_Active_Madness_Potion,
            (_, speed, seconds) => Note(EventName.Game_Add_Active_Madness_Potion, speed + seconds / 100));
        EventManager.addEvent<float>(EventName.Game_Role_HealthRecovery, part => Note(EventName.Game_Role_HealthRecovery, part));
        EventManager.addEvent(EventName.Tower_GoldSummoner_Add, () => Note(EventName.Tower_GoldSummoner_Add, 1));
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Fire_Orbit, (_, x, y) => Note(EventName.Game_Triggered_Fire_Orbit, x * y));
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Chain_Lightning, (_, x, y) => Note(EventName.Game_Triggered_Chain_Lightning, x * y));
        EventManager.addEvent<BuffTargetType, float, float>(EventName.Game_Triggered_Meteor, (_, x, _) => Note(EventName.Game_Triggered_Meteor, x));
        EventManager.addEvent<List<BuffBase>>(EventName.Game_OnSpecialBuffSelectedEnd, taken => Note(EventName.Game_OnSpecialBuffSelectedEnd, taken.Count));
        EventManager.addEvent<int, int, Action<bool>>(EventName.Buff_UpgradeTowerCards, (cards, levels, answer) =>
        {
            Note(EventName.Buff_UpgradeTowerCards, cards * 10 + levels);
            answer(true);
        });

        static bool IsEffect(BuffBase buff) => (int)buff.CsvID is > 20000 and < 30000 or Recovery || buff is AttackBoostByWeaponAtkTypeBuff;
    }

    public BattleRun Run => m_field.Run;

    public List<string> Problems => m_field.Problems;

    public TowerBase Tower { get; }

    public TowerBase Other { get; }

    public static SceneObject Hero => RoleManager.Instance.RoleObject!;

    public static UnitAttributes HeroUnit => RoleManager.Instance.m_unit!;

    public UnitAttributes[] Units => [Tower.m_unit, Other.m_unit, HeroUnit];

    /// <summary>How much harder somebody hits than on the quiet board, as a fraction.</summary>
    public double Harder(UnitAttributes unit) => unit.GetBuffController().GetAttackModifierFactor() / m_quiet[KindOf(unit)].Attack - 1;

    public double Faster(UnitAttributes unit) => unit.GetBuffController().GetAttackSpeedModifierFactor() / m_quiet[KindOf(unit)].Speed - 1;

    /// <summary>From now on boosts have words.</summary>
    public void LoadTexts()
    {
        var isReady = false;
        CsvConfigManager.Instance.LoadLocalizedTable(null, () => LocalizedUtil.Instance.Init(() => isReady = true, Assert.Fail), Assert.Fail);
        while (!isReady)
        {
            Run.Step();
            Thread.Yield();
        }
    }

    /// <summary>The numbers that an event has carried while something happened.</summary>
    public double Told(EventName name, Action happens)
    {
        m_told[name] = 0;
        happens();
        return m_told[name];
    }

    /// <summary>The numbers that an event has carried since the last question.</summary>
    public double TakeTold(EventName name)
    {
        m_told.Remove(name, out var told);
        return told;
    }

    /// <summary>How often an event came while something happened.</summary>
    public double Times(EventName name, Action happens)
    {
        m_times[name] = 0;
        happens();
        return m_times[name];
    }

    /// <summary>A monster above somebody. It stands there until the next one is called.</summary>
    public MonsterBase Near(UnitAttributes unit, float distance = 2, double health = 1e9, EnemyType rank = EnemyType.Normal, bool isFlying = false)
    {
        SendAway();
        var place = unit.OwnerTransform!.WorldPosition + new Vector2(0, distance);
        if (rank != EnemyType.Normal)
        {
            CsvLevelWave wave = new() { MonsterID = Walker, MonsterType = (int)rank, MonsterHealth = 100, MonsterAttack = 1 };
            MonsterManager.Instance.CreateMonster(wave, CsvConfigManager.GetConfig<CsvGameStage>(Field.Stage), place, 0, EnemySpawnSource.Summon);
        }
        var monster = rank == EnemyType.Normal ? Field.Put(isFlying ? Flyer : Walker, place.X, place.Y) : Youngest();
        monster.GetUnit().GetBaseStats().MaxHealthBig = BigNumber.FromDouble(health);
        monster.GetUnit().SetCurrHealth();
        return monster;
    }

    /// <summary>What a hit of 100 has become when it lands.</summary>
    public static double Hit(UnitAttributes attacker, MonsterBase monster) => Strike(attacker, monster).Amount.ToDoubleClamped();

    public static DamageStruct Strike(UnitAttributes attacker, MonsterBase monster)
    {
        DamageStruct damage = new(100, false, attacker.Type, AbnormalState.None, Vector2.Zero);
        attacker.OnHit(attacker, monster.GetUnit(), ref damage);
        return damage;
    }

    /// <summary>Sums a value up over time, so that a wrong strength and a wrong duration both show.</summary>
    public double Over(double seconds, Func<double> value)
    {
        var sum = 0.0;
        for (var step = 0; step < seconds / BattleRun.StepSeconds; step++)
        {
            sum += value() * BattleRun.StepSeconds;
            Run.Step();
        }
        return sum;
    }

    /// <summary>How much of its health a monster loses meanwhile, in attacks of somebody.</summary>
    public double Lost(MonsterBase monster, UnitAttributes attacker, double seconds)
    {
        Run.Play(seconds);
        return (monster.GetUnit().MaxHealthBig - monster.GetUnit().CurHealthBig).ToDoubleClamped() / attacker.Attack.ToDoubleClamped();
    }

    /// <summary>Sends monsters home, one after the other.</summary>
    public void Win(UnitAttributes winner, int monsters)
    {
        for (var i = 0; i < monsters; i++)
        {
            Kill(Near(winner), winner);
        }
    }

    public static void Kill(MonsterBase monster, UnitAttributes? winner) => monster.TakeDamage(
        winner, new DamageStruct(monster.GetUnit().MaxHealthBig, false, UnitType.Tower, AbnormalState.None, Vector2.Zero));

    /// <summary>Nobody is left, and the hero is well.</summary>
    public void SendAway()
    {
        MonsterManager.Instance.ForEachAliveMonster(static monster => monster.Object.SetActive(false));
        HeroUnit.SetCurrHealth();
    }

    private static MonsterBase Youngest()
    {
        MonsterBase? youngest = null;
        MonsterManager.Instance.ForEachAliveMonster(other => youngest = youngest == null || other.RuntimeID > youngest.RuntimeID ? other : youngest);
        return youngest!;
    }

    private static (UnitType, TowerType) KindOf(UnitAttributes unit) => (unit.Type, unit.GetBuffController().TowerType);

    private void Note(EventName name, double value)
    {
        m_told[name] = m_told.GetValueOrDefault(name) + value;
        m_times[name] = m_times.GetValueOrDefault(name) + 1;
    }
}
