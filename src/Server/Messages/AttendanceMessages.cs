using MessageStruct;
using Tables;

namespace Server;

/// <summary>Sign-in: a gift for each day with a visit, and another for each of several days in a row.</summary>
internal static class AttendanceMessages
{
    public const int Daily = 0;
    public const int Streak = 1;

    /// <summary>The rewards of the first days; those of the others follow.</summary>
    private const int FirstDailyGift = 71;
    private const int FirstStreakGift = 81;

    private const int Closed = 0;
    private const int Waiting = 1;
    private const int Taken = 2;

    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1015, S_To_C_1015>((visit, request) =>
    {
        if (request.cat is not (Daily or Streak))
        {
            throw new Refusal("not_possible");
        }
        var round = visit.Player.Attendance.Find(request.cat);
        if (round.Taken == round.Opened)
        {
            throw new Refusal("not_possible");
        }
        for (var day = round.Taken; day < round.Opened; day++)
        {
            visit.Give(GiftOf(visit, request.cat, day));
        }
        visit.Player.Attendance.Save(request.cat, round with { Taken = round.Opened });
        // A new streak may have waited for this.
        OpenDay(visit);
        return new() { ret = 1, attendance_list = List(visit, request.cat) };
    });

    public static List<AtdWeekItem> List(Visit visit, int page)
    {
        var round = visit.Player.Attendance.Find(page);
        return
        [
            .. Enumerable.Range(0, AttendanceBook.DaysOfRound).Select(day =>
            {
                var gift = GiftOf(visit, page, day) is [var first, ..] ? first : [0, 0];
                return new AtdWeekItem
                {
                    item_id = gift[0],
                    num = gift[1],
                    rarity = gift.ElementAtOrDefault(2),
                    is_receive = day < round.Taken ? Taken : day < round.Opened ? Waiting : Closed,
                };
            }),
        ];
    }

    /// <summary>
    /// Opens today's gifts. A new round waits until the last one was taken. A missed day breaks a streak, but takes nothing that was
    /// earned: the next streak begins when the player has fetched it.
    /// </summary>
    public static void OpenDay(Visit visit)
    {
        var today = visit.Calendar.Today;
        foreach (var page in (ReadOnlySpan<int>)[Daily, Streak])
        {
            var round = visit.Player.Attendance.Find(page);
            var isBroken = page == Streak && round.Day != today - 1;
            if (round.Day == today || (isBroken && round.Taken < round.Opened))
            {
                continue;
            }
            if (isBroken || round.Taken == AttendanceBook.DaysOfRound)
            {
                round = default;
            }
            visit.Player.Attendance.Save(page, round with { Day = today, Opened = Math.Min(round.Opened + 1, AttendanceBook.DaysOfRound) });
        }
    }

    private static int[][] GiftOf(Visit visit, int page, int day) =>
        visit.Tables.Find<CsvReward>((page == Daily ? FirstDailyGift : FirstStreakGift) + day)?.ItemList ?? [];
}
