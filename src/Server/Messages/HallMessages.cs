/*
 * Answers requests about rankings, attendance, online time and news mostly with fixed or empty
 * replies. Only the ranking has content, a single row that OwnRow builds from the player's
 * profile.
 */
using MessageStruct;

namespace Server;

/// <summary>Ranking lists, attendance, the reward for time online and notices.</summary>
internal static class HallMessages
{
    public static void AddTo(MessageTable table, Calendar calendar)
    {
        table.ForPlayers<C_To_S_1014, S_To_C_1014>(1014, (visit, request) => new()
        {
            ret = 1,
            rank_list = [OwnRow(visit, request.cat)],
            refresh_time = calendar.Tomorrow,
        });
        table.ForPlayers<C_To_S_1015, S_To_C_1015>(1015, (_, _) => throw new Refusal("not_possible"));
        // Only cat 1 gets an answer: the time until the next day, with no rewards.
        table.ForPlayers<C_To_S_1037, S_To_C_1037>(1037, (_, request) => request.cat == 1
            ? new S_To_C_1037 { ret = 1, count_down = calendar.Tomorrow, reward_list = [] }
            : throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1061, S_To_C_1061>(1061, (_, _) => new() { ret = 1, news = [] });
    }

    /// <summary>The last row of every list is the player's own. Rank 0: not listed.</summary>
    private static RankInfo OwnRow(Visit visit, int cat)
    {
        var profile = visit.Player.Profile();
        // Stage and wave share one number, so the stage decides first: stage 12, wave 7 gives
        // 1207. This order holds while waves stay below 100.
        return new RankInfo
        {
            uid = profile.user_id,
            name = profile.name,
            level = visit.Level,
            score = cat switch
            {
                0 => profile.exp,
                1 => (profile.stage_info.stage * 100L) + profile.stage_info.wave,
                _ => 0,
            },
        };
    }
}
