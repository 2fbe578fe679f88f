/*
 * Rerolls the affixes of a piece of equipment that the player owns. Reforge replaces them at once,
 * while Offer stores the new ones as a preview beside the old until Choose settles which stay.
 * SaveSkills writes both lists together, so each caller must pass on the one it means to keep.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>New affixes for equipment: at once, or to choose from.</summary>
internal static class ReforgeMessages
{
    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1024, S_To_C_1024>(Reforge);
        table.ForPlayers<C_To_S_1025, S_To_C_1025>(Offer);
        table.ForPlayers<C_To_S_1026, S_To_C_1026>(Choose);
    }

    private static S_To_C_1024 Reforge(Visit visit, C_To_S_1024 request)
    {
        var piece = Owned(visit, request.tid);
        visit.Player.Purse.Pay(ItemIds.ReforgeStone, 1);
        // An open preview is passed through, so an offer survives a reforge and can still be
        // chosen.
        visit.Player.Wardrobe.SaveSkills(piece.id, visit.Affixes.OfEquipment(piece.rarity), piece.preview_skill);
        visit.Did(QuestCondition.GearReforged);
        // Read again, because piece still holds the affixes from before.
        return new S_To_C_1024 { ret = 1, equip = Owned(visit, request.tid) };
    }

    private static S_To_C_1025 Offer(Visit visit, C_To_S_1025 request)
    {
        var piece = Owned(visit, request.tid);
        visit.Player.Purse.Pay(ItemIds.SuperiorReforgeStone, 1);
        var preview = visit.Affixes.OfEquipment(piece.rarity);
        // The worn affixes stay; a preview not yet chosen is overwritten.
        visit.Player.Wardrobe.SaveSkills(piece.id, piece.equip_skill!, preview);
        visit.Did(QuestCondition.GearReforged);
        return new S_To_C_1025 { ret = 1, old_skill_list = piece.equip_skill, new_skill_list = preview };
    }

    private static S_To_C_1026 Choose(Visit visit, C_To_S_1026 request)
    {
        var piece = Owned(visit, request.tid);
        var preview = piece.preview_skill ?? throw new Refusal("not_possible");
        // Either answer clears the preview, so a second choice is refused until there is a new
        // offer.
        visit.Player.Wardrobe.SaveSkills(piece.id, request.is_change ? preview : piece.equip_skill!, preview: null);
        return new S_To_C_1026 { ret = 1, equip = Owned(visit, request.tid) };
    }

    private static Equip Owned(Visit visit, int tid)
    {
        var piece = visit.Player.Wardrobe.FindKind(tid) ?? throw new Refusal("not_owned");
        return piece with { in_use = visit.Player.Loadouts.Active().equip_ids!.Contains(piece.id) ? 1 : 0 };
    }
}
