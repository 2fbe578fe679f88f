/*
 * Answers the season pass request: it enters the current month, does what the category asks for,
 * and replies with the state of the reached levels. What is ready is not stored but worked out
 * each time from the badges in the purse, the ticket and the claims already made. EnterSeason has
 * to run before badges or the ticket are touched, so selling the ticket and giving badges call it
 * as well; otherwise the start of a month would be entered later and take new badges away with the
 * old.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>The season pass: badges lead up its levels, each with a reward for everybody and one for those with the ticket.</summary>
internal static class SeasonMessages
{
    private const int Claim = 2;
    private const int ClaimAll = 3;
    private const int BuyLevel = 4;
    private const int ClaimSpecial = 5;

    private const int Ready = 1;
    private const int Claimed = 2;

    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1029, S_To_C_1029>((visit, request) =>
    {
        EnterSeason(visit);
        // There is no default: an unknown category changes nothing and still gets the current
        // state as its reply.
        switch (request.cat)
        {
            case Claim:
                GiveReady(visit, (level, isNormal) => level.ID == request.item_id && isNormal == request.is_normal);
                break;
            case ClaimAll:
                GiveReady(visit, static (_, _) => true);
                break;
            case ClaimSpecial:
                GiveReady(visit, (level, _) => level.ID == request.item_id);
                break;
            case BuyLevel:
                BuyNextLevel(visit);
                break;
        }
        var end = visit.Calendar.UnixSeconds + visit.Calendar.NextMonth;
        return new() { ret = 1, pass_item_list = Levels(visit), end_time = visit.Calendar.SecondsForClients(end) };
    });

    /// <summary>Seasons are months. With a new one everybody begins anew.</summary>
    public static void EnterSeason(Visit visit)
    {
        if (visit.Player.Season.Enter(visit.Calendar.ThisMonth))
        {
            // Adding the negative of the count brings it to zero: 37 badges get -37.
            visit.Player.Purse.Add(ItemIds.SeasonBadge, -visit.Player.Purse.Count(ItemIds.SeasonBadge));
        }
    }

    /// <summary>The levels that the player has reached.</summary>
    public static List<MsgSeasonPassItem> Levels(Visit visit)
    {
        var claimed = visit.Player.Season.Claimed();
        var hasTicket = visit.Player.Season.HasTicket;
        return Reached(visit).ConvertAll(level => new MsgSeasonPassItem
        {
            id = level.ID,
            normal_state = claimed.Contains((level.ID, true)) ? Claimed : Ready,
            advanced_state = !hasTicket ? 0 : claimed.Contains((level.ID, false)) ? Claimed : Ready,
        });
    }

    private static List<CsvSeasonPassReward> Reached(Visit visit)
    {
        List<CsvSeasonPassReward> levels = [.. visit.Tables.Rows<CsvSeasonPassReward>()];
        // Level is the number of levels reached, so it serves as the end of the slice: 3 keeps the
        // rows at 0, 1 and 2. The rows have to be in ascending order for that.
        return levels[..CsvSeasonPassReward.Reached(levels, visit.Player.Purse.Count(ItemIds.SeasonBadge)).Level];
    }

    private static void GiveReady(Visit visit, Func<CsvSeasonPassReward, bool, bool> isWanted)
    {
        var season = visit.Player.Season;
        var claimed = season.Claimed();
        var wanted =
            from level in Reached(visit)
            from isNormal in season.HasTicket ? [true, false] : new[] { true }
            where isWanted(level, isNormal) && !claimed.Contains((level.ID, isNormal))
            select (level, isNormal);
        var count = 0;
        // ToList finishes the choice before the first claim is entered, so the loop cannot
        // influence it.
        foreach (var (level, isNormal) in wanted.ToList())
        {
            season.Claim(level.ID, isNormal);
            visit.Give([isNormal ? level.NormalReward! : level.AdvencedReward!]);
            count++;
        }
        // Asking again for something already claimed ends here too.
        if (count == 0)
        {
            throw new Refusal("not_possible");
        }
    }

    private static void BuyNextLevel(Visit visit)
    {
        List<CsvSeasonPassReward> levels = [.. visit.Tables.Rows<CsvSeasonPassReward>()];
        var (level, badges) = CsvSeasonPassReward.Reached(levels, visit.Player.Purse.Count(ItemIds.SeasonBadge));
        if (level == levels.Count)
        {
            throw new Refusal("highest_level");
        }
        // Level also is the index of the next row, and badges are those gathered towards it. With
        // 30 of 100 points 70 are missing; at a cost of 5 for each the player pays 350.
        var missing = levels[level].Point - badges;
        visit.Player.Purse.Pay(levels[level].UnlockCost![0], levels[level].UnlockCost![1] * missing);
        visit.Player.Purse.Add(ItemIds.SeasonBadge, missing);
    }
}
