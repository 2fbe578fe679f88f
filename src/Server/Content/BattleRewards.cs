using MessageStruct;
using Tables;

namespace Server;

/// <summary>What battles pay. Things to find lie ready before the battle, so that the player sees them fall.</summary>
internal sealed class BattleRewards(TableStore tables)
{
    private const int Lunchbox = 1;
    private const int Hamper = 2;

    /// <summary>More points than the luckiest battle brings.</summary>
    private const int MostPoints = 100_000;

    /// <summary>Diamonds for each wave, and a piece of gear in the last one.</summary>
    public List<Step> Loot(int stage, int level)
    {
        var loot = new List<Step>();
        if (!StageIds.IsJourney(stage) || tables.Find<CsvGameStageReward>(stage) is not { } row)
        {
            return loot;
        }
        var waves = tables.WavesOf(stage);
        for (var wave = 1; wave <= waves; wave++)
        {
            var found = new List<Reward>();
            // Fractions add up from wave to wave.
            var diamonds = (int)(row.GoldParam * wave) - (int)(row.GoldParam * (wave - 1));
            if (diamonds > 0)
            {
                found.Add(new Reward { tid = ItemIds.Diamond, num = diamonds });
            }
            if (wave == waves)
            {
                found.AddRange(Gear(row, level));
            }
            loot.Add(new Step { id = wave, reward = found });
        }
        return loot;
    }

    /// <summary>Boxes that stand on the board from a wave on.</summary>
    /// <param name="usefulFor">What the player gets in place of a thing.</param>
    public List<TreasureReward> Boxes(int stage, Func<int, int> usefulFor)
    {
        var boxes = new List<TreasureReward>();
        if (StageIds.IsJourney(stage))
        {
            Add(Lunchbox, pool: 1010, GameFuncId.LunchboxStage, GameFuncId.LunchboxWave);
            Add(Hamper, pool: 1020, GameFuncId.HamperStage, GameFuncId.HamperWave);
        }
        return boxes;

        void Add(int kind, int pool, GameFuncId fromStage, GameFuncId afterWave)
        {
            if (tables.Find<CsvLootPool>(pool) is { Rewards: { } choices, Probability: { } weights } && stage >= tables.Setting(fromStage))
            {
                var content = tables.Find<CsvReward>(choices[OneOf(weights)])?.ItemList ?? [];
                boxes.Add(new TreasureReward
                {
                    wave_id = tables.Setting(afterWave) + 1,
                    id = boxes.Count + 1,
                    cat = kind,
                    item = [.. content.Select(entry => new Item { tid = usefulFor(entry[0]), num = entry[1], rarity = entry.ElementAtOrDefault(2) })],
                });
            }
        }
    }

    /// <summary>What a stage pays when it is left after so many beaten waves.</summary>
    /// <param name="isFirstVictory">The stage was won, and never before.</param>
    public Reward[] OfStage(OpenBattle battle, int beatenWaves, bool isVictory, bool isFirstVictory, int[]? openedBoxes)
    {
        var rewards = battle.Loot.Where(step => step.id <= beatenWaves).SelectMany(step => step.reward!).ToList();
        var experience = 0;
        if (tables.Find<CsvGameStageReward>(battle.Stage) is { } row)
        {
            experience = (int)MathF.Round(row.ExpParam * beatenWaves) + (isVictory ? row.BaseExp : 0);
            rewards.Add(new Reward { tid = ItemIds.Diamond, num = isVictory ? row.BaseGold : 0 });
        }
        if (isFirstVictory && tables.Find<CsvGameStage>(battle.Stage) is { } stage)
        {
            experience += stage.AccountExp;
            // Guide stages are no part of the way whose rewards the player fetches himself.
            rewards.AddRange(StageIds.IsLesson(battle.Stage) ? Content(stage.Reward_1) : []);
        }
        rewards.Add(new Reward { tid = ItemIds.Experience, num = experience });
        return Summed(rewards.Concat(Opened(battle, openedBoxes)));
    }

    /// <summary>What one more victory would pay.</summary>
    public Reward[] OfSweep(int stage, int level)
    {
        var battle = new OpenBattle { Id = "", Stage = stage, BeganAt = 0, Loot = Loot(stage, level), Boxes = [] };
        return OfStage(battle, tables.WavesOf(stage), isVictory: true, isFirstVictory: false, openedBoxes: null);
    }

    /// <summary>What the points of a gold or experience stage are worth.</summary>
    public Reward[] OfPoints(int stage, int points)
    {
        if (tables.Find<CsvGameStageReward>(stage) is not { } row)
        {
            return [];
        }
        var hundreds = Math.Clamp(points, 0, MostPoints) / 100f;
        return Summed(
        [
            new Reward { tid = ItemIds.Diamond, num = (int)(hundreds * row.KillGoldBonus) },
            new Reward { tid = ItemIds.Experience, num = (int)(hundreds * row.KillExpBonus) },
        ]);
    }

    /// <summary>The stage without end pays by the time, in portions as long as a wave, and a piece of gear to those who reach its last one.</summary>
    public Reward[] OfChallenge(int stage, int seconds, int level)
    {
        if (tables.Find<CsvGameStageReward>(stage) is not { } row)
        {
            return [];
        }
        var template = tables.Find<CsvGameStage>(stage)?.StageTemplate;
        var ends = tables.Rows<CsvLevelWave>().Where(line => line.Stage == template && line.Duration >= 0).Select(line => line.Time).ToList();
        var waves = seconds / ends.Min();
        return Summed(
        [
            new Reward { tid = ItemIds.Diamond, num = (int)(row.GoldParam * waves) },
            new Reward { tid = ItemIds.Experience, num = (int)(row.ExpParam * waves) },
            .. seconds >= ends.Max() ? Gear(row, level) : [],
        ]);
    }

    /// <summary>One piece of the groups that the stage can drop, of the player's level.</summary>
    private IEnumerable<Reward> Gear(CsvGameStageReward row, int level)
    {
        var groups = (row.DropGroupId ?? []).Select(tables.Find<CsvDropGroup>).OfType<CsvDropGroup>().ToArray();
        if (groups.Length > 0)
        {
            var group = groups[OneOf([.. groups.Select(group => group.weight)])];
            var tid = group.ItemIds![Random.Shared.Next(group.ItemIds.Length)];
            yield return new Reward { tid = tid, num = 1, level = level, rarity = group.Rarity };
        }
    }

    private IEnumerable<Reward> Content(int reward) => (tables.Find<CsvReward>(reward)?.ItemList ?? [])
        .Select(entry => Given(entry[0], entry[1], entry.ElementAtOrDefault(2)));

    private static IEnumerable<Reward> Opened(OpenBattle battle, int[]? boxes) => battle.Boxes
        .Where(box => boxes?.Contains(box.id) == true)
        .SelectMany(box => box.item!)
        .Select(item => Given(item.tid, item.num, item.rarity));

    /// <summary>In lists of rewards the count of equipment and statues is their level.</summary>
    private static Reward Given(int tid, int count, int rarity) => ItemKind.EquipmentSlot(tid) >= 0 || ItemKind.Of(tid) == ItemType.Statue
        ? new Reward { tid = tid, num = 1, level = count, rarity = rarity }
        : new Reward { tid = tid, num = count, rarity = rarity };

    /// <summary>As clients show it: one entry for all of what is counted, and the level of a piece in place of its count.</summary>
    private Reward[] Summed(IEnumerable<Reward> rewards)
    {
        var all = rewards.Where(reward => reward.num > 0).ToLookup(reward => reward.level > 0);
        return
        [
            .. all[false].GroupBy(reward => reward.tid).Select(group => Shown(group.First() with { num = group.Sum(reward => reward.num) })),
            .. all[true].Select(piece => piece with { num = piece.level }),
        ];
    }

    private Reward Shown(in Reward reward) =>
        reward.rarity > 0 ? reward : reward with { rarity = Math.Max(1, tables.Find<CsvItem>(reward.tid)?.RarityType ?? 1) };

    private static int OneOf(int[] weights)
    {
        var drawn = Random.Shared.Next(weights.Sum());
        return Array.FindIndex(weights, weight => (drawn -= weight) < 0);
    }
}
