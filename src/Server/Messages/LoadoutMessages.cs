/*
 * Lists a player's loadout slots, stores one and switches between them. Save builds a complete
 * slot from the request, checks it with CheckSlot, Padded and OwnsAll, and only then writes it, so
 * that a stored loadout has full lists and things the player owned at that time. The other two
 * requests only read slots or change which is active.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Fetching, saving and switching loadouts.</summary>
internal static class LoadoutMessages
{
    private const int LongestName = 20;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1040, S_To_C_1040>(Fetch);
        table.ForPlayers<C_To_S_1041, S_To_C_1041>(Save);
        table.ForPlayers<C_To_S_1042, S_To_C_1042>(Switch);
    }

    private static S_To_C_1040 Fetch(Visit visit, C_To_S_1040 request)
    {
        var slots = visit.Player.Loadouts.List();
        return new S_To_C_1040 { ret = 1, slots = slots, active_slot = slots.Find(slot => slot.is_active).slot_id };
    }

    private static S_To_C_1041 Save(Visit visit, C_To_S_1041 request)
    {
        var player = visit.Player;
        // Slots count from 1 up to Loadouts.Slots.
        CheckSlot(request.slot_id);
        var slot = new LoadoutSlotView
        {
            slot_id = request.slot_id,
            name = request.name ?? "",
            unlocked = true,
            hero_id = request.hero_id,
            equip_ids = Padded(request.equip_ids),
            statue_id = request.statue_id,
            tower_tids = Padded(request.tower_tids),
        };
        if (slot.name.Length > LongestName)
        {
            throw new Refusal("not_possible");
        }
        if (!OwnsAll(player, slot))
        {
            throw new Refusal("not_owned");
        }

        // The slot is stored before it is activated, so activating it uses the new content.
        player.Loadouts.Save(slot);
        if (request.apply_now)
        {
            player.Loadouts.Activate(slot.slot_id);
        }
        // Asked afresh instead of copied from apply_now, since the slot may have been active
        // before.
        slot.is_active = player.Loadouts.Active().slot_id == slot.slot_id;
        return new S_To_C_1041 { ret = 1, slot = slot, applied = request.apply_now };
    }

    private static S_To_C_1042 Switch(Visit visit, C_To_S_1042 request)
    {
        CheckSlot(request.slot_id);
        visit.Player.Loadouts.Activate(request.slot_id);
        return new S_To_C_1042 { ret = 1, active_slot = request.slot_id, slot = visit.Player.Loadouts.Active() };
    }

    /// <summary>True when the player has everything in the slot, and has put each thing where it belongs and only once.</summary>
    private static bool OwnsAll(Player player, in LoadoutSlotView slot)
    {
        // A place in the list is also the equipment slot. As a piece fits only one slot, the same
        // id in two places fails the test. The loop relies on Padded having filled the list.
        for (var place = 0; place < Loadouts.Places; place++)
        {
            var id = slot.equip_ids![place];
            if (id != 0 && (player.Wardrobe.Find(id, captured: false) is not { } piece || ItemKind.EquipmentSlot(piece.tid) != place))
            {
                return false;
            }
        }
        // Empty places are left out first, or several zeros would look like a repeated tower.
        // Towers 5, 5 and 0 leave two entries but one distinct, so they are refused.
        var towers = slot.tower_tids!.FindAll(tid => tid != 0);
        // The hero has no exception for 0, while statue, equipment and towers may be left out.
        return player.Heroes.IsUsable(slot.hero_id)
            && (slot.statue_id == 0 || player.Statues.Find(slot.statue_id) is not null)
            && towers.TrueForAll(player.Towers.IsUsable)
            && towers.Distinct().Count() == towers.Count;
    }

    private static void CheckSlot(int slot)
    {
        if (slot is < 1 or > Loadouts.Slots)
        {
            throw new Refusal("not_possible");
        }
    }

    private static List<int> Padded(List<int>? ids)
    {
        // A missing list becomes all zeros and a short one is filled at its end: 7 and 8 stay in
        // the first two places. One that is too long is refused rather than cut.
        List<int> padded = [.. ids ?? []];
        while (padded.Count < Loadouts.Places)
        {
            padded.Add(0);
        }
        return padded.Count == Loadouts.Places ? padded : throw new Refusal("not_possible");
    }
}
