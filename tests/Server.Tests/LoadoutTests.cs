/*
 * Checks the three loadout slots of a player: saving one, switching to it, and refusing what does
 * not belong in it. A slot is saved with message 1041 and made active with 1042. What it holds is
 * put on when it becomes active, so the tests look both at the slot in the reply and at the worn
 * pieces in a fresh Profile.
 */
using MessageStruct;

namespace Server.Tests;

public sealed class LoadoutTests(RunningServer running) : OnePlayerTests(running)
{
    [Fact]
    public async Task Saved_slot_comes_back_as_it_was_and_is_worn_once_active()
    {
        // The place in equip_ids stands for the kind of piece, and 0 leaves it empty. tower_tids
        // is shorter than five on purpose: the reply must fill it up with zeros.
        var wish = new C_To_S_1041
        {
            slot_id = 2,
            name = "牛奶",
            hero_id = 7001,
            equip_ids = [_start.equip![1].id, 0, _start.equip[2].id, 0, 0],
            statue_id = _start.statue![4].id,
            tower_tids = [0, 6030],
        };
        var saved = await Save(wish);
        Assert.Equal((1, false, false), (saved.ret, saved.applied, saved.slot.is_active));
        Assert.Equal([0, 6030, 0, 0, 0], saved.slot.tower_tids!);
        // Saving without apply_now leaves the worn pieces alone.
        Assert.Equal([1, 0, 0], (await _player.Profile()).equip!.Select(piece => piece.in_use));

        var switched = await _player.Ask(new C_To_S_1042 { slot_id = 2 });
        Assert.Equal((1, 2, true), (switched.ret, switched.active_slot, switched.slot.is_active));
        // Apart from is_active, the slot must come back exactly as it was saved.
        Assert.Equal(MessageJson.Write(saved.slot with { is_active = true }), MessageJson.Write(switched.slot));

        var now = await _player.Profile();
        Assert.Equal([0, 1, 1], now.equip!.Select(piece => piece.in_use));
        // A tower's pos is its index in tower_tids plus one, so 6030 at index 1 stands at 2.
        Assert.Equal([0, 0, 2], now.tower!.Select(tower => tower.pos));
        Assert.Equal([0, 0, 0, 0, 1], now.statue!.Select(statue => statue.pos));

        // With apply_now, saving also makes the slot active, with no switch in between.
        var back = await Save(wish with { slot_id = 1, apply_now = true });
        Assert.Equal((true, true), (back.applied, back.slot.is_active));
        var all = await _player.Ask(new C_To_S_1040());
        Assert.Equal(1, all.active_slot);
        Assert.Equal([true, false, false], all.slots!.Select(slot => slot.is_active));
    }

    /// <summary>Nobody shall find himself in the clothes of his first day.</summary>
    [Fact]
    public async Task Slot_in_which_nothing_was_changed_follows_the_active_one()
    {
        // A look at it changes nothing.
        await Switch(2);
        await Switch(1);
        await Wear(2101);
        // Slot 2 has been visited but not changed, so it takes over 2101, which was put on in slot
        // 1.
        Assert.Equal([_start.equip![1].id, 0, 0, 0, 0], (await Switch(2)).equip_ids!);

        await Wear(4101);
        // Wearing 4101 changed slot 2 alone. Slot 1 has had a change of its own and no longer
        // follows.
        Assert.Equal([_start.equip[1].id, 0, 0, 0, 0], (await Switch(1)).equip_ids!);
        await Wear(2100);
        // Slot 2 keeps 2101 and 4101 although 2100 is now worn in slot 1. Slot 3, still unchanged,
        // then copies slot 2, the one active just before.
        Assert.Equal([_start.equip[1].id, 0, _start.equip[2].id, 0, 0], (await Switch(2)).equip_ids!);
        Assert.Equal([_start.equip[1].id, 0, _start.equip[2].id, 0, 0], (await Switch(3)).equip_ids!);

        async Task<LoadoutSlotView> Switch(int slot) => (await _player.Ask(new C_To_S_1042 { slot_id = slot })).slot;

        Task<S_To_C_1003> Wear(int tid) => _player.Ask(
            new C_To_S_1003 { cat = InventoryChange.Wear, value1 = _start.equip!.Find(piece => piece.tid == tid).id });
    }

    [Fact]
    public async Task Slots_hold_only_what_the_player_has_where_it_belongs()
    {
        using var other = await NewPlayer();
        var theirs = await other.Profile();
        var sword = _start.equip![0].id;
        // Each wrong request departs from this one in a single point, so a refusal can be traced
        // to that point.
        var good = new C_To_S_1041 { slot_id = 1, hero_id = 7001 };
        C_To_S_1041[] wrong =
        [
            good with { slot_id = 0 }, good with { slot_id = 4 }, good with { hero_id = 0 }, good with { hero_id = 7002 },
            good with { equip_ids = [theirs.equip![0].id] }, good with { equip_ids = [0, sword] },
            good with { equip_ids = [_start.scratch![0].id] }, good with { equip_ids = [0, 0, 0, 0, 0, 0] },
            good with { statue_id = theirs.statue![0].id }, good with { tower_tids = [6020] }, good with { tower_tids = [6010, 6010] },
            good with { name = new string('a', 21) },
        ];
        // Among them are the slots on both sides of 1 to 3, a hero not yet owned, a weapon in the
        // second place, a captured piece, six pieces for five places, one tower twice and a name
        // of 21 characters.
        foreach (var request in wrong)
        {
            var reply = await Save(request);
            Assert.True(reply is { ret: 0, err.Length: > 0 }, MessageJson.Write(request));
        }
        Assert.Equal(0, (await _player.Ask(new C_To_S_1042 { slot_id = 4 })).ret);
        // None of the refused requests may have left a trace, not even in a part that was valid by
        // itself.
        Assert.Equal(MessageJson.Write(_start), MessageJson.Write(await _player.Profile()));
    }

    private Task<S_To_C_1041> Save(C_To_S_1041 request) => _player.Ask(request);
}
