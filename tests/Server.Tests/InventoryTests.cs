/*
 * Checks through real requests what a new player owns and how it changes. _start is the profile
 * from before the test and serves as the yardstick: ids are taken from it, a request goes out
 * through _player, and a freshly fetched Profile is compared with it. Requests of message 1003
 * carry a cat that selects the action; Change sends one and insists on success, while Ask hands
 * back the reply so that refusals can be examined too.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class InventoryTests(RunningServer running) : OnePlayerTests(running)
{
    [Fact]
    public void New_player_wears_what_the_rules_say()
    {
        Assert.Equal((4001, 0, 1000), (_start.stage_info.stage, _start.stage_info.wave, _start.diamond));
        // Other tests pick pieces by their place in these lists, such as equip[1] for 2101 and
        // equip[2] for 4101, so the order matters as much as the content.
        Assert.Equal([2100, 2101, 4101], _start.equip!.Select(piece => piece.tid));
        Assert.Equal([1, 0, 0], _start.equip!.Select(piece => piece.in_use));
        Assert.Equal([2, 3], _start.scratch!.Select(piece => piece.level));
        Assert.Equal([1, 0], _start.hero!.Select(hero => hero.in_use));
        Assert.Equal([1, 0, 0], _start.tower!.Select(tower => tower.pos));
        Assert.Equal([1, 0, 0, 0, 0], _start.statue!.Select(statue => statue.pos));
        Assert.Equal([1], _start.ability!);
        Assert.Equal([true, false, false], _start.loadout_slots!.Select(slot => slot.is_active));

        // Reflection finds the lists, so one added to CustomUser later is covered without a change
        // here. An empty list passes, a null one fails.
        var lists = typeof(CustomUser).GetFields().Where(field => field.FieldType.IsGenericType);
        Assert.All(lists, field => Assert.NotNull(field.GetValue(_start)));
    }

    [Fact]
    public async Task Worn_piece_takes_the_place_of_its_kind()
    {
        // equip[1] is 2101 and of the same kind as the worn 2100, while equip[2] is of another
        // kind. Putting on both gives 0, 1, 1: 2100 came off, and 2101 stayed on beside 4101.
        // Taking 2101 off again does not bring 2100 back.
        var sword = _start.equip![1].id;
        await Change(1, sword);
        await Change(1, _start.equip[2].id);
        Assert.Equal([0, 1, 1], (await _player.Profile()).equip!.Select(piece => piece.in_use));
        await Change(6, sword);
        Assert.Equal([0, 0, 1], (await _player.Profile()).equip!.Select(piece => piece.in_use));
    }

    [Fact]
    public async Task Captured_piece_replaces_the_old_one_everywhere()
    {
        var (old, taken) = (_start.equip![0], _start.scratch![0]);
        // For cat 2 the first value is the tid and the second the id of the captured piece; both
        // must belong together.
        await Change(2, taken.tid, taken.id);

        var now = await _player.Profile();
        Assert.DoesNotContain(now.equip!, piece => piece.id == old.id);
        Assert.Equal(1, now.equip!.Single(piece => piece.id == taken.id).in_use);
        Assert.Equal([_start.scratch[1].id], now.scratch!.Select(piece => piece.id));
        // Inactive slots have to point to the new piece as well, since the id they held has left
        // the inventory.
        Assert.All(now.loadout_slots!, slot => Assert.Equal(taken.id, slot.equip_ids![0]));
    }

    [Fact]
    public async Task Captured_pieces_are_discarded_singly_or_up_to_a_rarity()
    {
        // Cat 9 takes a rarity as its limit: with 2, the piece of rarity 3 survives. That one is
        // scratch[0], which cat 3 then discards by its id.
        await Change(9, 2);
        Assert.Equal([3], (await _player.Profile()).scratch!.Select(piece => piece.rarity));
        await Change(3, _start.scratch![0].id);
        Assert.Empty((await _player.Profile()).scratch!);
        Assert.Equal(3, (await _player.Profile()).equip!.Count);
    }

    [Fact]
    public async Task Towers_move_in_and_out_and_grow_with_their_fragments()
    {
        // Place 1 was held by 6010, which drops to 0 when 6030 moves in and does not return when
        // 6030 leaves.
        await Change(4, 6030, 1);
        Assert.Equal([0, 0, 1], (await _player.Profile()).tower!.Select(tower => tower.pos));
        await Change(7, 6030, 1);
        Assert.Equal([0, 0, 0], (await _player.Profile()).tower!.Select(tower => tower.pos));

        // A step costs 10 + 5 × level fragments: 15 at level 1 and 20 at level 2. Of the 40 only 5
        // are left, fewer than the 25 due at level 3, so the third request is refused.
        await Change(8, 6010);
        await Change(8, 6010);
        var tower = (await _player.Profile()).tower![0];
        Assert.Equal((3, 40 - 15 - 20), (tower.level, tower.exp));
        Assert.Equal(0, (await Ask(8, 6010)).ret);
    }

    /// <summary>
    /// A null name means that the wish must be refused. Outer blanks are trimmed, six characters
    /// pass and seven do not. The zero-width non-joiner is allowed inside a Persian word, where
    /// spelling needs it, but a name of nothing visible, direction overrides, line separators,
    /// private-use and tag characters are refused.
    /// </summary>
    [Theory]
    [InlineData(" Ann ", "Ann")]
    [InlineData("小牧人123", "小牧人123")]
    [InlineData("1234567", null)]
    [InlineData(" \u200b ", null)]
    [InlineData("گل\u200cنار", "گل\u200cنار")]
    [InlineData("Ann\u202e", null)]
    [InlineData("An\u2028na", null)]
    [InlineData("An\u2029na", null)]
    [InlineData("\u3164", null)]
    [InlineData("Ann\ue000", null)]
    [InlineData("An\U000e0041", null)]
    [InlineData("他.妈x的", null)]
    [InlineData("***", null)]
    [InlineData(null, null)]
    public async Task Names_are_short_and_readable(string? wish, string? name)
    {
        Assert.Equal(name is null ? 0 : 1, (await Ask(5, text: wish)).ret);
        // After a refusal the name from the start must still stand.
        Assert.Equal(name ?? _start.name, (await _player.Profile()).name);
    }

    [Fact]
    public async Task Nothing_is_done_with_what_others_own_or_nobody_has()
    {
        // A second player supplies ids that exist on the server but belong to somebody else, which
        // a mere check for existence would let through.
        using var other = await NewPlayer();
        var theirs = await other.Profile();
        (int Cat, long First, long Second)[] wrong =
        [
            (1, theirs.equip![0].id, 0), (1, _start.scratch![0].id, 0), (1, (1L << 32) + _start.equip![1].id, 0), (1, -1, 0),
            (2, 2100, theirs.scratch![0].id), (2, 2101, _start.scratch[0].id), (3, theirs.scratch[0].id, 0), (3, _start.equip[0].id, 0),
            (4, 6020, 2), (4, 6010, 2), (4, 6030, 0), (4, 6030, 6), (4, 6666, 2), (6, _start.equip[1].id, 0), (6, 0, 0), (7, 0, 1),
            (8, 6030, 0), (8, 6666, 0), (88, 6010, 1), (0, 0, 0),
        ];
        // The id with 1L << 32 added equals a valid one in its lower 32 bits, so a server that cut
        // it to an int would wear the piece. Places 0 and 6 lie just outside the range of 1 to 5
        // for towers.
        foreach (var (cat, first, second) in wrong)
        {
            var reply = await Ask(cat, first, second);
            Assert.True(reply is { ret: 0, info.Length: > 0 }, $"{cat} {first} {second}");
        }
        // Comparing the whole profiles as text shows any trace of the refused requests, on either
        // player.
        Assert.Equal(MessageJson.Write(_start), MessageJson.Write(await _player.Profile()));
        Assert.Equal(MessageJson.Write(theirs), MessageJson.Write(await other.Profile()));
    }

    [Fact]
    public async Task New_marks_are_cleared_one_by_one()
    {
        var statue = _start.statue![0];
        foreach (var (item, id) in new[] { (2101, 0), (6010, 0), (7002, 0), (statue.tid, statue.id) })
        {
            // Equipment, towers and heroes are named by tid alone with a statue_id of 0; a statue
            // needs its own id too, as several can share a tid.
            var reply = await _player.Ask(new C_To_S_1023 { item_id = item, statue_id = id });
            Assert.Equal((1, item, id), (reply.ret, reply.item_id, reply.statue_id));
        }
        // Searching the written profile finds a leftover mark in any list.
        Assert.DoesNotContain("\"is_new\":true", MessageJson.Write(await _player.Profile()));
        Assert.Equal(0, (await _player.Ask(new C_To_S_1023 { item_id = 2999 })).ret);
        // The statue exists, but under another tid, so the pair is refused.
        Assert.Equal(0, (await _player.Ask(new C_To_S_1023 { item_id = 12002, statue_id = statue.id })).ret);
    }

    [Fact]
    public async Task Reforging_costs_a_stone_and_changes_only_the_affixes()
    {
        var reforged = await _player.Ask(new C_To_S_1024 { tid = 4101 });
        var helmet = reforged.equip!.Value;
        // Sorted first, because the affixes may come in any order.
        Assert.Equal([2, 3, 4], helmet.equip_skill!.Order());
        Assert.Equal(_start.equip![2].id, helmet.id);
        // The push reports item 1010 going from 1 to 0. With the stone gone, the next reforging is
        // refused.
        Assert.Equal((1010, 1, 0), Single(await _player.NextPush<S_To_C_2001>()));
        Assert.Equal(0, (await _player.Ask(new C_To_S_1024 { tid = 4101 })).ret);

        var offer = await _player.Ask(new C_To_S_1025 { tid = 4101 });
        Assert.Equal(helmet.equip_skill, offer.old_skill_list);
        await _player.NextPush<S_To_C_2001>();
        var kept = await _player.Ask(new C_To_S_1026 { tid = 4101, is_change = true });
        Assert.Equal(offer.new_skill_list, kept.equip!.Value.equip_skill);
        // The first acceptance used up the offer, so there is nothing left to accept.
        Assert.Equal(0, (await _player.Ask(new C_To_S_1026 { tid = 4101, is_change = true })).ret);
    }

    [Fact]
    public async Task Heroes_grow_and_take_turns()
    {
        var raised = await _player.Ask(new C_To_S_1013 { cat = 1, hero_id = 7001 });
        Assert.Equal((7001, 2, 5, 1), Hero(raised));
        Assert.Equal(0, (await _player.Ask(new C_To_S_1013 { cat = 1, hero_id = 7001 })).ret);
        // Hero 7002 is refused here and accepted after the code is redeemed below, so the refusal
        // comes from what the player lacks, not from the request.
        Assert.Equal(0, (await _player.Ask(new C_To_S_1013 { cat = 2, hero_id = 7002 })).ret);

        await _player.Ask(new C_To_S_1036 { cdk = "feast" });
        var chosen = await _player.Ask(new C_To_S_1013 { cat = 2, hero_id = 7002 });
        Assert.Equal((7002, 1, 5, 1), Hero(chosen));
        // Choosing a hero also writes him into the active loadout slot.
        Assert.Equal(7002, (await _player.Profile()).loadout_slots![0].hero_id);

        static (int, int, int, int) Hero(S_To_C_1013 reply)
        {
            var hero = reply.hero_info![0];
            return (hero.id, hero.level, hero.exp, hero.in_use);
        }
    }

    [Fact]
    public async Task Talents_are_paid_in_order_and_give_their_points_back()
    {
        // The same request for node 3 answers -2 while node 2 is missing and -1 once it is
        // learned, so the two codes tell a break in the order from another obstacle.
        Assert.Equal(-2, (await Learn(1, 3)).ret);
        Assert.Equal(-1, (await Learn(2, 0)).ret);
        Assert.Equal([1, 2], (await Learn(1, 2)).node_list!);
        Assert.Equal(0, (await Learn(1, 2)).ret);
        Assert.Equal(-1, (await Learn(1, 3)).ret);
        Assert.Equal([1], (await Learn(2, 0)).node_list!);

        var now = await _player.Profile();
        Assert.Equal((990, 5), (now.diamond, now.item!.Single(item => item.tid == 1008).num));

        Task<S_To_C_1022> Learn(int cat, int id) =>
            _player.Ask(new C_To_S_1022 { cat = cat, ability_id = id });
    }

    private static (int Cat, long Old, long New) Single(S_To_C_2001 push)
    {
        // Fails unless the push holds exactly one change, so an unexpected second change is
        // noticed as well.
        var change = Assert.Single(push.change!);
        return (change.cat, change.old1!.Value, change.new1!.Value);
    }

    private async Task Change(int cat, long first, long second = 0) => Assert.Equal(1, (await Ask(cat, first, second)).ret);

    private Task<S_To_C_1003> Ask(int cat, long first = 0, long second = 0, string? text = null) =>
        _player.Ask(new C_To_S_1003 { cat = cat, value1 = first, value2 = second, value3 = text });
}
