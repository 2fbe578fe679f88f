/*
 * Asks a running server to place, level, sell, reforge and craft statues, and compares replies,
 * pushes and the profile. Tests name the five starting statues by their place in the starting
 * profile; that list does not follow later changes, so a sold statue can still be asked for. Facts
 * of the starting state, such as 1000 diamonds, are written into the expected values.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class StatueTests(RunningServer running) : OnePlayerTests(running)
{
    private List<Statue> Statues => _start.statue!;

    [Fact]
    public async Task One_statue_at_a_time_is_placed()
    {
        Assert.Equal(1, (await Act(1, Statues[4].id)).statue.pos);
        Assert.Equal([0, 0, 0, 0, 1], (await _player.Profile()).statue!.Select(statue => statue.pos));
        // Refused because this statue is not placed; only the last one is.
        Assert.Equal(0, (await Act(2, Statues[0].id)).ret);
        Assert.Equal(0, (await Act(2, Statues[4].id)).statue.pos);
        Assert.All((await _player.Profile()).statue!, statue => Assert.Equal(0, statue.pos));
    }

    [Fact]
    public async Task Levels_cost_more_and_more_up_to_the_highest()
    {
        var one = await Act(3, Statues[0].id);
        var four = await Act(4, Statues[0].id);

        // Level n costs 100 times n: the first request pays 100, the second raises three levels
        // for 200 + 300 + 400, and the 1000 diamonds are gone.
        Assert.Equal((1, 4), (one.statue.level, four.statue.level));
        Assert.Equal(1000 - (100 * (1 + 2 + 3 + 4)), (await _player.Profile()).diamond);
        Assert.Equal((2, 2), (four.statue.statue_skill![0].up_count, four.statue.statue_skill[0].up_random_value!.Count));
        Assert.Equal(0, (await Act(3, Statues[0].id)).ret);
        Assert.Equal(0, (await Act(4, Statues[2].id)).ret);
        Assert.Equal(0, (await Act(3, Statues[1].id)).ret);
    }

    [Fact]
    public async Task Selling_pays_the_base_price_and_half_of_the_levels()
    {
        await Act(5, Statues[2].id);
        var push = await _player.NextPush<S_To_C_2001>();
        var change = Assert.Single(push.change!);
        // This statue has two levels that cost 100 + 200, so it pays 50 and half of 300.
        Assert.Equal((0, 2, 1000, 1000 + 50 + 150), (push.item_flag, change.cat, change.old1, change.new1));
        Assert.Equal(0, (await Act(5, Statues[2].id)).ret);

        await Act(6, 0, rarity: 1);
        // Statues 1 and 3 are sold. Statue 0 stays because it stands in a line-up, statue 4
        // because it is not of rarity 1. Sold singly, statue 0 does go, and its slots are emptied.
        Assert.Equal([Statues[0].id, Statues[4].id], (await _player.Profile()).statue!.Select(statue => statue.id));
        await Act(5, Statues[0].id);
        Assert.All((await _player.Profile()).loadout_slots!, slot => Assert.Equal(0, slot.statue_id));
        Assert.Equal(1200 + 50 + 50 + 50, (await _player.Profile()).diamond);
    }

    [Fact]
    public async Task What_has_cost_levels_or_stands_in_any_line_up_is_not_sold_with_the_rest()
    {
        await _player.Ask(new C_To_S_1041 { slot_id = 2, hero_id = 7001, statue_id = Statues[3].id });
        await Act(StatueChange.StatueSellAll, 0, rarity: 8);
        // Statue 0 is in a line-up from the start, statue 3 since the request above, and statue 2
        // has levels; 1 and 4 are sold.
        Assert.Equal([Statues[0].id, Statues[2].id, Statues[3].id], (await _player.Profile()).statue!.Select(statue => statue.id));
    }

    [Fact]
    public async Task Superior_reforge_leaves_the_choice()
    {
        var old = Statues[4];
        var offered = (await Act(8, old.id)).statue;
        Assert.Empty(offered.statue_skill!);
        Assert.Equal(2, offered.preview_skill!.Count);

        var taken = (await Act(9, old.id, isChange: true)).statue;
        // The offer lies beside the statue's own skills until 9 with is_change takes it; then it
        // is gone, and asking again is refused.
        Assert.Equal(offered.preview_skill.Select(skill => skill.skill_id), taken.statue_skill!.Select(skill => skill.skill_id));
        Assert.Null(taken.preview_skill);
        Assert.Equal(0, (await Act(9, old.id, isChange: true)).ret);
        Assert.Equal(0, (await Act(8, old.id)).ret);
        Assert.Equal(1, (await Act(7, old.id)).ret);
    }

    [Fact]
    public async Task Offered_skills_grow_with_the_statue()
    {
        Assert.Equal(1, (await Act(StatueChange.StatueSuperiorReforge, Statues[0].id)).ret);
        var raised = (await Act(StatueChange.StatueUpgradeThree, Statues[0].id)).statue;
        // Raised after the offer was made, so the levels have to count for the present skills and
        // the offered ones alike.
        Assert.Equal((2, 2), (Assert.Single(raised.statue_skill!).up_count, Assert.Single(raised.preview_skill!).up_count));
    }

    [Fact]
    public async Task Four_of_a_kind_make_one_better_statue()
    {
        Assert.Equal(1, (await Craft(0, 1, 2, 3)).ret);

        var push = await _player.NextPush<S_To_C_2001>();
        var made = Assert.Single(push.item!);
        Assert.Equal((1, 12001, 2, 0), (push.item_flag, made.tid, made.rarity, made.num));
        var now = await _player.Profile();
        // Four statues go and one of the next rarity comes. Their ids are used up, so the same
        // craft is refused below.
        Assert.Equal([Statues[4].id, made.id], now.statue!.Select(statue => statue.id));
        Assert.All(now.loadout_slots!, slot => Assert.Equal(0, slot.statue_id));
        Assert.Equal(0, (await Craft(0, 1, 2, 3)).ret);
    }

    /// <summary>
    /// One statue given twice, then one of another rarity in the last place, then one of another
    /// rarity as the main statue.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 2, 2)]
    [InlineData(0, 1, 2, 4)]
    [InlineData(4, 1, 2, 3)]
    public async Task Crafts_that_do_not_match_take_nothing(int main, int second, int third, int fourth)
    {
        Assert.Equal(0, (await Craft(main, second, third, fourth)).ret);
        using var thief = await NewPlayer();
        // A set that its owner could craft, sent by another player.
        Assert.Equal(0, (await thief.Ask(Set(0, 1, 2, 3))).ret);
        Assert.Equal(0, (await thief.Ask(new C_To_S_1035 { cat = 5, id = Statues[0].id })).ret);
        // Compared as text, which covers nested skill lists by their content.
        Assert.Equal(MessageJson.Write(Statues), MessageJson.Write((await _player.Profile()).statue!));
    }

    private Task<S_To_C_1035> Act(int cat, int id, int rarity = 0, bool isChange = false) =>
        _player.Ask(new C_To_S_1035 { cat = cat, id = id, rarity = rarity, is_change = isChange });

    private Task<S_To_C_1045> Craft(int main, int second, int third, int fourth) =>
        _player.Ask(Set(main, second, third, fourth));

    private C_To_S_1045 Set(int main, int second, int third, int fourth) => new()
    {
        crafts =
        [
            new()
            {
                main_msg_id = Statues[main].id,
                statue1_msg_id = Statues[second].id,
                statue2_msg_id = Statues[third].id,
                statue3_msg_id = Statues[fourth].id,
            },
        ],
    };
}
