using System.Numerics;
using Desktop;
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>
/// A board with the game's own figures, and tables in which a test replaces the rows it is about. The player has a hero and five
/// towers of the first level.
/// </summary>
public sealed class Field : IBattlePlayer
{
    public const int Stage = 9001;

    private readonly ManualTime _time = new();

    /// <param name="tables">In place of the game's own; the first two lines name the columns and their types.</param>
    public Field(params ReadOnlySpan<(string Name, string Text)> tables)
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        World = new World(_time);
        new SceneObject("MainCamera").Add<SceneView>();
        new SceneObject("Canvas").Add<Canvas>();
        Log.Write = (level, text, _) =>
        {
            if (level != Log.Level.Info)
            {
                Problems.Add(text);
            }
        };
        Run = new BattleRun(_time, Account(), this);
        LocalBundle bundle = new(AssetBundleName.CsvConfig);
        foreach (var (name, text) in tables)
        {
            bundle.SetAsset(new TextAsset(name, text));
        }
        Assert.True(tables.IsEmpty || CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, bundle, null, null));
        Problems.Clear();
    }

    public World World { get; }

    public BattleRun Run { get; }

    /// <summary>Warnings and errors of the log.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>What the player does in each step.</summary>
    public Action Plays { get; set; } = static () => { };

    /// <summary>An empty lawn, on which one monster stands far away and nothing happens by itself.</summary>
    public static (string, string)[] Quiet => StageOn("map_guide", "1 9000 1 1 11 1 1 20 0");

    /// <summary>A stage with these waves: number, second of its end, seconds of spawning, interval, monster, rank, how many at once, health, speed.</summary>
    public static (string, string)[] Waves(params ReadOnlySpan<string> rows) => StageOn("map_meadowa", rows);

    private static (string, string)[] StageOn(string map, params ReadOnlySpan<string> rows)
    {
        var waves = "ID,Stage,Progress,Time,Duration,SpawnInterval,MonsterID,MonsterType,MonsterNum,MonsterHealth,MonsterAttack,MonsterSpeed\n"
            + "int,int,int,int,int,float,int,int,int,int,int,float";
        for (var i = 0; i < rows.Length; i++)
        {
            var cells = rows[i].Split(' ');
            waves += $"\n{i + 1},{Stage},{string.Join(",", cells[..8])},10,{cells[8]}";
        }
        return
        [
            ("CsvLevelWave", waves),
            ("CsvGameStage", $"ID,Background,MapPrefab,StageTemplate,DiffHp,DiffAtk,StartBuff\nint,string,string,int,float,float,int\n"
                + $"{Stage},bg_meadow,{map},{Stage},1,1,0"),
        ];
    }

    /// <summary>Without a weapon, which comes before the battle, the hero never attacks.</summary>
    public static void GiveWeapon(int item = 2101)
    {
        var account = Account();
        account.equip = [new Equip { id = 1, tid = item, level = 1, rarity = 1, in_use = 1, buff_id = 101 }];
        UserManager.SetUserData(account);
    }

    /// <summary>Drops a card; the lower left cell lies under the point.</summary>
    public static TowerBase Build(TowerType type, int level, float x, float y)
    {
        EventManager.sendEvent(EventName.Tower_Build, new Vector2(x, y), TowerManager.GetTowerID(type, level));
        return TowerManager.Instance.GetTowerByIndex(TileMapHelper.Instance.GetTileGridStruct(new Vector2(x, y)).TowerIndex)!;
    }

    /// <summary>A monster that stands where it is put and can take a great deal.</summary>
    public static MonsterBase Put(int monster, float x, float y)
    {
        MonsterBase? put = null;
        MonsterManager.Instance.SummonMonster(monster, speed: 0, new Vector2(x, y));
        MonsterManager.Instance.ForEachAliveMonster(other => put = put == null || other.RuntimeID > put.RuntimeID ? other : put);
        put!.GetUnit().GetBaseStats().MaxHealthBig = BigNumber.FromDouble(1e9);
        put.GetUnit().SetCurrHealth();
        return put;
    }

    void IBattlePlayer.Play(Hand hand) => Plays();

    BuffBase IBattlePlayer.Choose(List<BuffBase> offer) => offer[0];

    bool IBattlePlayer.TakesBasket(List<BuffBase> rewards, BuffBase debuff) => false;

    /// <param name="worn">The pieces of equipment that he wears.</param>
    public static CustomUser Account(params int[] worn) => new()
    {
        name = "Test",
        user_id = 7,
        diamond = 1000,
        scratch = [],
        item = [],
        statue = [],
        ability = [],
        equip = [.. worn.Select(static (piece, index) => new Equip { id = index + 1, tid = piece, level = 1, rarity = 1, buff_id = 101, in_use = 1 })],
        hero = [new MsgHero { id = 7001, level = 1, in_use = 1 }],
        tower = [.. new[] { 6020, 6030, 6010, 6040, 6050 }.Select((id, slot) => new Tower { tid = id, level = 1, pos = slot + 1 })],
    };
}
