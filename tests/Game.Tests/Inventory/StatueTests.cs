/*
 * Checks the prices of statue levels and the choice of statues for crafting, using the static
 * methods of the two screens without opening them.
 */
using MessageStruct;

namespace Game.Tests;

public sealed class StatueTests
{
    private static List<Statue> Make(params (int Tid, int Rarity, int Count)[] groups)
    {
        // Ids count up from 1 in list order, so the statue with a given id is at index id - 1.
        var id = 0;
        return [.. groups.SelectMany(group => Enumerable.Range(0, group.Count).Select(_ => new Statue { id = ++id, tid = group.Tid, rarity = group.Rarity }))];
    }

    /// <summary>
    /// Level n + 1 costs (n + 1) * 100, given as a negative amount: three levels from 0 cost 100 +
    /// 200 + 300 = 600. Selling at level 3 returns 50 + 600 / 2 = 350.
    /// </summary>
    [Theory]
    [InlineData(0, -100, -600, 50)]
    [InlineData(3, -400, -1500, 350)]
    public void Levels_cost_more_and_more_and_half_of_it_comes_back(int level, int one, int three, int price)
    {
        Assert.Equal(one, UiInventoryStatueTips.GetUpgradeCost(100, level, 1));
        Assert.Equal(three, UiInventoryStatueTips.GetUpgradeCost(100, level, 3));
        Assert.Equal(price, UiInventoryStatueTips.GetSellPrice(50, 100, level));
    }

    [Fact]
    public void Only_equal_statues_make_a_set_and_each_is_used_once()
    {
        // Four of the same tid and rarity make a set. The nine give two sets with one left over,
        // groups of three give none, and the five of rarity 3 are above the first limit.
        var statues = Make((12001, 1, 9), (12001, 2, 3), (12002, 1, 3), (12002, 3, 5), (12002, 8, 4), (0, 0, 4));
        // The removed group is the last one, so the remaining ids still match their indexes.
        statues.RemoveAll(statue => statue.tid == 0);
        var sets = UiStatueCraft.BuildBatchRecipes(statues, maxRarity: 2);
        var used = sets.SelectMany(set => new[] { set.main_msg_id, set.statue1_msg_id, set.statue2_msg_id, set.statue3_msg_id }).ToArray();
        Assert.Equal(8, used.Distinct().Count());
        Assert.All(used, id => Assert.Equal((12001, 1), (statues[id - 1].tid, statues[id - 1].rarity)));
        // With the limit at 8 the five of rarity 3 add one set. The four of rarity 8 add none,
        // since that rarity cannot be crafted further.
        Assert.Equal(3, UiStatueCraft.BuildBatchRecipes(statues, maxRarity: 8).Count);
        Assert.True(UiStatueCraft.HasCraftableGroup(statues));
        Assert.False(UiStatueCraft.HasCraftableGroup(Make((12001, 1, 3), (12001, 2, 3), (12002, 1, 3), (12002, 8, 4))));
    }
}
