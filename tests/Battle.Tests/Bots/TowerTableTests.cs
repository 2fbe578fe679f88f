/*
 * Builds 120 made-up battles, each with a single tower, and checks lines of the table made from
 * them.
 */
using Desktop.Bots;

namespace Battle.Tests;

public sealed class TowerTableTests
{
    [Fact]
    public void Stages_won_with_the_same_towers_and_towers_weaker_than_their_rarity_stand_out()
    {
        Dictionary<string, int> towers = new() { ["Lamp"] = 1, ["Frog"] = 1, ["Bear"] = 2, ["Mine"] = 1 };
        // In each stage the weakest tower wins only seeds 1 to 5 of 10, thus 50 %, and the others
        // win all.
        var battles =
            from stage in new[] { (Number: 7, Weakest: "Mine"), (Number: 8, Weakest: "Mine"), (Number: 9, Weakest: "Lamp") }
            from seed in Enumerable.Range(1, 10)
            from tower in towers
            select new BattleResult
            {
                Order = new BattleOrder(stage.Number, "fair", stage.Number, seed),
                IsWon = tower.Key != stage.Weakest || seed <= 5,
                Towers = new() { [tower.Key] = tower.Value },
            };

        var text = new TowerTable(battles).ToString();

        Assert.Contains("| 7 | Bear 100, Frog 100, Lamp 100 |", text);
        // Stage 8 repeats the three winners of stage 7, hence the remark; stage 9, where Lamp is
        // weakest, does not.
        Assert.Contains("| 8 | Bear 100, Frog 100, Lamp 100 (the same as before) |", text);
        Assert.Contains("| 9 | Bear 100, Frog 100, Mine 100 |", text);
        // Mine won 20 of 30, its rarity 83 % on average.
        Assert.Contains("| Mine | 1 | 67 | -20 % |", text);
        // Bear is alone in its rarity, so it equals the average.
        Assert.Contains("| Bear | 2 | 100 | 0 % |", text);
    }
}
