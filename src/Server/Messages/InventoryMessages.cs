/*
 * Changes what a player wears, places and owns, through three requests. Change picks an action by
 * cat and reads value1 and value2 according to it, ClearMark removes the new mark from one thing,
 * and Use trades an item for a reward. Loadout changes follow one pattern: take the active
 * loadout, alter a list in it, and save it. In those lists 0 stands for an empty place. Refusals
 * roll back whatever the request has changed so far.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Wearing, choosing and discarding equipment, the tower line-up, the player's name, and new marks.</summary>
internal static class InventoryMessages
{
    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1003, S_To_C_1003>(Change);
        table.ForPlayers<C_To_S_1023, S_To_C_1023>(ClearMark);
        table.ForPlayers<C_To_S_1039, S_To_C_1039>(Use);
    }

    private static S_To_C_1003 Change(Visit visit, C_To_S_1003 request)
    {
        var player = visit.Player;
        // Both numbers are converted before the action is known, so either one out of range
        // refuses the request, even an action that does not use it.
        var first = Id(request.value1);
        var second = Id(request.value2);
        switch (request.cat)
        {
            case InventoryChange.Wear:
                Wear(player, first);
                break;
            case InventoryChange.TakeCaptured:
                // The arguments are swapped: here value1 holds the kind and value2 the piece.
                TakeCaptured(player, second, first);
                break;
            case InventoryChange.DiscardCaptured:
                player.Wardrobe.Remove(CapturedPiece(player, first).id);
                break;
            case InventoryChange.PlaceTower:
                PlaceTower(player, first, second);
                break;
            case InventoryChange.Rename:
                player.Rename(visit.Content.Names.Checked(request.value3));
                break;
            case InventoryChange.TakeOff:
                TakeOff(player, first);
                break;
            case InventoryChange.RemoveTower:
                RemoveTower(player, first);
                break;
            case InventoryChange.RaiseTower:
                // For towers the highest level depends on the tower, unlike heroes, which share
                // one limit. The lambda looks up the table row for whichever level Raise asks
                // about.
                player.Towers.Raise(first, visit.Tables.HighestTowerLevel(first), level => visit.Tables.OfTower(first, level));
                visit.Did(QuestCondition.TowerRaised);
                break;
            case InventoryChange.DiscardCapturedUpTo:
                player.Wardrobe.RemoveCaptured(upToRarity: first);
                break;
            default:
                throw new Refusal("not_possible");
        }
        return new S_To_C_1003 { ret = 1 };
    }

    private static void Wear(Player player, int id)
    {
        // Captured pieces cannot be worn; they must first move to the bag through TakeCaptured.
        var piece = player.Wardrobe.Find(id, captured: false) ?? throw new Refusal("not_owned");
        var loadout = player.Loadouts.Active();
        // The kind of the piece decides its place, and whatever was there is replaced.
        loadout.equip_ids![ItemKind.EquipmentSlot(piece.tid)] = id;
        player.Loadouts.Save(loadout);
    }

    private static void TakeOff(Player player, int id)
    {
        var loadout = player.Loadouts.Active();
        var place = loadout.equip_ids!.IndexOf(id);
        // Without the test for 0, IndexOf would find an empty place and the request would seem to
        // succeed.
        if (id == 0 || place < 0)
        {
            throw new Refusal("not_possible");
        }
        loadout.equip_ids[place] = 0;
        player.Loadouts.Save(loadout);
    }

    /// <summary>The chosen piece takes the place of the one of its kind in the bag, and in every loadout that uses that.</summary>
    private static void TakeCaptured(Player player, int id, int tid)
    {
        var piece = CapturedPiece(player, id);
        // The client names both piece and kind; if they disagree, nothing is replaced.
        if (piece.tid != tid)
        {
            throw new Refusal("not_owned");
        }
        // This runs before the chosen piece enters the bag, so the search for the old one of its
        // kind is not confused by the new one. Loadouts are pointed to the new id, or they would
        // keep the id of a removed piece.
        if (player.Wardrobe.FindKind(tid) is { } old)
        {
            player.Wardrobe.Remove(old.id);
            player.Loadouts.ReplaceEquipment(old.id, id);
        }
        player.Wardrobe.MoveToBag(id);
    }

    private static Equip CapturedPiece(Player player, int id) =>
        player.Wardrobe.Find(id, captured: true) ?? throw new Refusal("not_owned");

    private static void PlaceTower(Player player, int tid, int place)
    {
        var loadout = player.Loadouts.Active();
        if (!player.Towers.IsUsable(tid))
        {
            throw new Refusal("not_owned");
        }
        // Places count from 1, so place 1 is index 0 of the list. A tower already in the line-up
        // is refused, even for another place, which keeps each tower there only once. A different
        // tower in the place is simply overwritten.
        if (place is < 1 or > Loadouts.Places || loadout.tower_tids!.Contains(tid))
        {
            throw new Refusal("not_possible");
        }
        loadout.tower_tids[place - 1] = tid;
        player.Loadouts.Save(loadout);
    }

    private static void RemoveTower(Player player, int tid)
    {
        var loadout = player.Loadouts.Active();
        var place = loadout.tower_tids!.IndexOf(tid);
        if (tid == 0 || place < 0)
        {
            throw new Refusal("not_possible");
        }
        // Writing 0 instead of removing the entry keeps the other towers in their places and the
        // list at its length.
        loadout.tower_tids[place] = 0;
        player.Loadouts.Save(loadout);
    }

    private static S_To_C_1023 ClearMark(Visit visit, C_To_S_1023 request)
    {
        var player = visit.Player;
        // A statue id takes precedence; otherwise the kind of the item decides where its mark is
        // kept. Whatever is neither tower, hero nor equipment is looked for in the purse.
        var found = request.statue_id != 0
            ? ClearStatueMark(player, request)
            : ItemKind.Of(request.item_id) switch
            {
                ItemType.Tower => ClearMark(player.Towers, request.item_id),
                ItemKind.Hero => ClearMark(player.Heroes, request.item_id),
                _ when ItemKind.EquipmentSlot(request.item_id) >= 0 => player.Wardrobe.ClearMark(request.item_id),
                _ => player.Purse.Mark(request.item_id, isNew: false),
            };
        return found
            ? new S_To_C_1023 { ret = 1, item_id = request.item_id, statue_id = request.statue_id }
            : throw new Refusal("not_owned");
    }

    private static bool ClearMark(Collection collection, int tid)
    {
        if (collection.Find(tid) is not { } entry)
        {
            return false;
        }
        collection.Save(entry with { IsNew = false });
        return true;
    }

    private static bool ClearStatueMark(Player player, C_To_S_1023 request)
    {
        // The statue must also be of the kind that the request names, or it counts as not found.
        if (player.Statues.Find(request.statue_id) is not { } statue || statue.tid != request.item_id)
        {
            return false;
        }
        player.Statues.Save(statue with { is_new = false });
        return true;
    }

    private static S_To_C_1039 Use(Visit visit, C_To_S_1039 request)
    {
        var choices = visit.Tables.Find<CsvItem>(request.tid)?.Usable;
        // Usable lists the rewards that the item may be traded for, so the player can choose only
        // among these.
        if (choices is null || !choices.Contains(request.reward_id))
        {
            throw new Refusal("not_possible");
        }
        visit.Player.Purse.Pay(request.tid, 1);
        // A reward without a table row is refused after the payment, and the refusal returns the
        // item with the transaction.
        visit.Give(visit.Tables.Find<CsvReward>(request.reward_id)?.ItemList ?? throw new Refusal("not_possible"));
        return new S_To_C_1039 { ret = 1 };
    }

    /// <summary>Ids travel as 64-bit numbers here. One that does not fit must not turn into another.</summary>
    private static int Id(long value) => value is >= 0 and <= int.MaxValue ? (int)value : throw new Refusal("not_owned");
}
