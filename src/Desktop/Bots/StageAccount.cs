using System.Globalization;
using Game;
using MessageStruct;
using Tables;

namespace Desktop.Bots;

/// <summary>
/// What a player owns who plays half an hour a day, pays nothing and comes to a stage for the first time. His towers and heroes are those
/// that the stages before have given him.
/// </summary>
internal static class StageAccount
{
    private const int PicnicOpens = 4;
    private const int Places = 5;
    private const int FirstHero = 7001;
    private const int TalentPoint = 1008;

    // Nodes 101, 201 and 301 begin the three branches.
    private const int BranchNodes = 100;

    // Strengthen the hero, the towers and how fast these attack.
    private static readonly List<int> s_affixes = [1001, 1003, 1008];
    private static readonly int[] s_gear = [2, 3, 4, 5, 11];
    private static readonly int[] s_firstTowers = [6010, 6020, 6030, 6040, 6050];

    // By rarity: copies of common towers come more often, so that these are higher than the average.
    private static readonly float[] s_levelParts = [1.25f, 1, 0.8f];

    private static readonly Dictionary<int, Row> s_rows = Read();

    private readonly record struct Row(int Level, float TowerLevel, int HeroLevel, int Rarity, int GearLevel, int TalentPoints);

    /// <summary>Somebody who has never played.</summary>
    public static CustomUser New() => new()
    {
        name = "Bot",
        user_id = 1,
        scratch = [],
        item = [],
        statue = [],
        ability = [],
        equip = [new Equip { id = 1, tid = 2100, level = 1, rarity = 1, buff_id = 101, equip_skill = [], in_use = 1 }],
        hero = [new MsgHero { id = FirstHero, level = 1, in_use = 1 }],
        tower = [.. s_firstTowers.Select(static (id, place) => new Tower { tid = id, level = 1, pos = place + 1 })],
    };

    /// <summary>The stage of the journey that is as hard as this one. Yard and library have ten difficulties, five stages apart.</summary>
    public static int StageFor(int stage) => StageIds.ResourceOf(stage) switch
    {
        StageIds.Gold => 5 * (stage - StageIds.Gold) + 5,
        StageIds.Exp => 5 * (stage - StageIds.Exp) + 10,
        _ => stage == StageIds.Challenge ? PicnicOpens : stage,
    };

    /// <summary>Needs the game's tables.</summary>
    /// <param name="stage">Of the journey; see <see cref="StageFor"/>.</param>
    /// <param name="seed">Whoever owns many towers and heroes brings others into each battle.</param>
    public static CustomUser At(int stage, int seed)
    {
        if (StageIds.IsLesson(stage))
        {
            return New() with { tower = Towers(stage, 1, seed) };
        }
        var row = s_rows[Math.Clamp(stage, 1, s_rows.Keys.Max())];
        return New() with
        {
            exp = CsvConfigManager.GetConfig<CsvExp>()[row.Level - 1].Exp,
            hero = [new MsgHero { id = Hero(stage, seed), level = row.HeroLevel, in_use = 1 }],
            equip = [.. s_gear.Select((type, place) => Piece(type, place, row))],
            tower = Towers(stage, row.TowerLevel, seed),
            ability = Talents(row.TalentPoints),
        };
    }

    private static Dictionary<int, Row> Read()
    {
        using var file = typeof(StageAccount).Assembly.GetManifestResourceStream("accounts.csv")!;
        using StreamReader reader = new(file);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(static line => line.Split(',')).ToDictionary(
            static cells => int.Parse(cells[0]),
            static cells => new Row(int.Parse(cells[2]), float.Parse(cells[4], CultureInfo.InvariantCulture), int.Parse(cells[5]), int.Parse(cells[6]),
                int.Parse(cells[7]), int.Parse(cells[8])));
    }

    private static IEnumerable<int> RewardsBefore(int stage) => CsvConfigManager.GetConfig<CsvGameStage>()
        .Where(other => StageIds.IsLesson(stage) ? StageIds.IsLesson(other.ID) && other.ID < stage : other.ID < stage || StageIds.IsLesson(other.ID))
        .SelectMany(static other => new[] { other.Reward_1, other.Reward_5 });

    private static int Hero(int stage, int seed)
    {
        int[] owned = [FirstHero, .. RewardsBefore(stage).Where(static reward => reward is > FirstHero and < 7100)];
        return owned[seed % owned.Length];
    }

    private static List<Tower> Towers(int stage, float level, int seed)
    {
        int[] chosen = [.. s_firstTowers, .. RewardsBefore(stage).Where(static reward => reward is > 6000 and < 6800)];
        Random dice = new(seed);
        dice.Shuffle(chosen);
        // Towers that only help others want others to help.
        var helpers = chosen.Where(static id => CsvConfigManager.GetConfig((int)ItemIds.TowerOf(id), 1) is { Attack: 0 }).Skip(1);
        return [.. chosen.Except(helpers).Take(Places).Select((id, place) => new Tower
        {
            tid = id,
            level = (int)(1 + (level - 1) * s_levelParts[CsvConfigManager.GetConfig<CsvItem>(id)!.RarityType - 1] + dice.NextSingle()),
            pos = place + 1,
        })];
    }

    private static Equip Piece(int type, int place, Row row)
    {
        var item = CsvConfigManager.GetConfig<CsvItem>().Where(item => item.Type == type && item.RarityType <= row.Rarity && item.BonusID is { Length: > 0 })
            .MaxBy(static item => item.RarityType)!;
        return new Equip
        {
            id = place + 1,
            tid = item.ID,
            in_use = 1,
            level = row.GearLevel,
            rarity = item.RarityType,
            buff_id = item.BonusID![0],
            equip_skill = s_affixes[..Math.Min(item.RarityType, s_affixes.Count)],
        };
    }

    // From the root on, the cheapest first, and of each branch in turn.
    private static List<int> Talents(int points)
    {
        List<int> learned = [];
        foreach (var node in CsvConfigManager.GetConfig<CsvAbilityTree>().OrderBy(PriceOf).ThenBy(static node => node.ID % BranchNodes))
        {
            if (node.AbilityType == CsvAbilityTree.Root || PriceOf(node) <= points && learned.Contains(node.ParentNode))
            {
                learned.Add(node.ID);
                points -= PriceOf(node);
            }
        }
        return learned;
    }

    private static int PriceOf(CsvAbilityTree node) => node.CostItem?.FirstOrDefault(static cost => cost[0] == TalentPoint)?[1] ?? 0;
}
