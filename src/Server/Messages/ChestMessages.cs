/*
 * Opens chests and answers with the state of them all, even when nothing was opened: another
 * category, or a free opening whose advertisement is not granted, just gets the list. OpenChest
 * takes the price or the free opening first, then draws and gives one item at a time, and saves
 * the chest's progress at the end. The refusals thrown here come before the first item is given.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Chests: opened with keys, with a currency for the lack of them, or once in a while for an advertisement.</summary>
internal static class ChestMessages
{
    private const int Open = 2;
    private const int OpenFree = 3;

    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1017, S_To_C_1017>((visit, request) =>
    {
        if (request.cat == Open || (request.cat == OpenFree && visit.TakeAdvertisement()))
        {
            OpenChest(visit, visit.Tables.Find<CsvTreasureChest>(request.treasure_id) ?? throw new Refusal("not_possible"), request);
        }
        return new() { ret = 1, treasure_infos = [.. visit.Tables.Rows<CsvTreasureChest>().Select(row => Show(visit, row))] };
    });

    private static void OpenChest(Visit visit, CsvTreasureChest row, C_To_S_1017 request)
    {
        var draw = new ChestDraw(visit.Tables, row.Type);
        // A chest without an entry starts from the state that the draw begins with.
        var chest = visit.Player.Chests.Find(row.ID) ?? draw.Begin(row.ID);
        var count = request.cat == OpenFree ? 1 : request.count;
        if (request.cat == OpenFree)
        {
            chest = TakeFreeOpening(visit, chest);
        }
        else
        {
            // The level before the first draw sets the price of all openings in this request.
            Pay(visit, row, chest.Level, count);
        }
        visit.Did(QuestCondition.ChestOpened, count);
        // Each draw returns the chest as it leaves it, and the next one goes on from there.
        for (; count > 0; count--)
        {
            (var found, chest) = draw.Open(chest);
            visit.Give(found.Item.ID, Amount(visit, found.Item.ID), found.Rarity);
        }
        visit.Player.Chests.Save(chest);
    }

    private static Chests.Entry TakeFreeOpening(Visit visit, Chests.Entry chest)
    {
        // With a limit of 2, the first two tries find 0 and 1 used and pass; the third finds 2 and
        // is refused.
        var used = UsedToday(visit, chest);
        return used < visit.Setting(GameFuncId.ChestFreeOpenings)
            ? chest with { FreeDay = visit.Calendar.Today, FreeOpenings = used + 1 }
            : throw new Refusal("sold_out");
    }

    /// <summary>
    /// A count from another day reads as 0, so nothing has to reset it when the day changes.
    /// </summary>
    private static int UsedToday(Visit visit, Chests.Entry chest) => chest.FreeDay == visit.Calendar.Today ? chest.FreeOpenings : 0;

    /// <summary>All openings with keys or all with the currency, never mixed.</summary>
    private static void Pay(Visit visit, CsvTreasureChest row, int level, int count)
    {
        if (count < 1 || count > row.Btn3_Range![1])
        {
            throw new Refusal("not_possible");
        }
        var purse = visit.Player.Purse;
        // Ten openings with only nine keys cost ten times the key price in currency, and the nine
        // keys stay.
        if (purse.Count(row.CostItemId) >= count)
        {
            purse.Pay(row.CostItemId, count);
        }
        else
        {
            // Widened before multiplying, so that a large count at a high price does not overflow
            // an int.
            purse.Pay(row.SupplementPrice![0], (long)count * row.KeyPrice(level));
        }
    }

    /// <summary>Towers and heroes come as what it takes to have them, gear at the player's level, statues untouched.</summary>
    private static int Amount(Visit visit, int tid) => ItemKind.Of(tid) switch
    {
        ItemType.Tower => visit.Tables.OfTower(tid, 1),
        ItemKind.Hero => visit.Tables.OfHero(tid, 1),
        ItemType.Statue => 0,
        _ => visit.Level,
    };

    private static MsgTreasureInfo Show(Visit visit, CsvTreasureChest row)
    {
        // A chest without an entry is shown as it would begin, but not saved.
        var chest = visit.Player.Chests.Find(row.ID) ?? new ChestDraw(visit.Tables, row.Type).Begin(row.ID);
        return new MsgTreasureInfo
        {
            id = row.ID,
            level = chest.Level,
            exp = chest.Exp,
            minimum_1 = chest.BestWithin,
            minimum_2 = chest.SecondWithin,
            ad_limit = Math.Max(0, visit.Setting(GameFuncId.ChestFreeOpenings) - UsedToday(visit, chest)),
        };
    }
}
