/*
 * Runs a timer for gifts, kept in the player's HensNest as the day, the number taken and the time
 * when the next is ready. A request either looks or takes; both answer with the remaining seconds
 * and the gift to come.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>The hen lays a few gifts a day, one after another. The first of a new day waits at midnight.</summary>
internal static class HenMessages
{
    private const int Look = 1;
    private const int Take = 2;

    /// <summary>The reward of the day's first gift; those of the others follow.</summary>
    private const int FirstGift = 91;

    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1037, S_To_C_1037>((visit, request) =>
    {
        var (now, today) = (visit.Calendar.UnixSeconds, visit.Calendar.Today);
        if (visit.Player.HensNest is not { } nest)
        {
            nest = new(today, 0, now + visit.Setting(GameFuncId.HenSeconds));
            visit.Player.HensNest = nest;
        }
        if (nest.Day != today)
        {
            // Only the count starts again; Ready stays, so a gift still on its way at midnight
            // keeps its time. Looking does not save this, as the next request works it out again.
            nest = nest with { Day = today, Taken = 0 };
        }
        if (request.cat == Take)
        {
            if (now < nest.Ready)
            {
                throw new Refusal("not_possible");
            }
            visit.GiveQuietly(GiftOf(visit, nest.Taken));
            visit.Did(QuestCondition.HensGift);
            var taken = nest.Taken + 1;
            // With three gifts a day, the first two start the usual wait and the third waits for
            // the next day. That wait also enforces the daily limit, as nothing else checks the
            // count before giving.
            var wait = taken < visit.Setting(GameFuncId.HenGiftsADay) ? visit.Setting(GameFuncId.HenSeconds) : visit.Calendar.Tomorrow;
            nest = new(today, taken, now + wait);
            visit.Player.HensNest = nest;
        }
        else if (request.cat != Look)
        {
            throw new Refusal("not_possible");
        }
        // Once all are taken, the preview shows the first gift of the next day.
        var next = nest.Taken < visit.Setting(GameFuncId.HenGiftsADay) ? nest.Taken : 0;
        return new()
        {
            ret = 1,
            count_down = (int)Math.Max(0, nest.Ready - now),
            reward_list = [.. GiftOf(visit, next).Select(static gift => new Item { tid = gift[0], num = gift[1], rarity = gift.ElementAtOrDefault(2) })],
        };
    });

    private static int[][] GiftOf(Visit visit, int number) => visit.Tables.Find<CsvReward>(FirstGift + number)?.ItemList ?? [];
}
