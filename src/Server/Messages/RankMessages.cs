using MessageStruct;
using Tables;

namespace Server;

/// <summary>The rankings: the players of this server among the valley's own folk. When a week begins, the best places earn something.</summary>
internal static class RankMessages
{
    private const int Longest = 100;

    /// <summary>Reading a ranking takes long where many play, and all of them wait for the books meanwhile.</summary>
    private const int SecondsBetweenReadings = 60;

    public static void AddTo(MessageTable table)
    {
        // Rules run one after another, so nobody else is here.
        Dictionary<(RankType List, LanguageType Language), (long At, List<RankInfo> Rows)> read = [];
        table.ForPlayers<C_To_S_1014, S_To_C_1014>((visit, request) =>
        {
            var list = (RankType)request.cat;
            if (!Enum.IsDefined(list))
            {
                throw new Refusal("not_possible");
            }
            var now = visit.Calendar.UnixSeconds;
            if (!read.TryGetValue((list, visit.Language), out var last) || now >= last.At + SecondsBetweenReadings)
            {
                read[(list, visit.Language)] = last = (now, Ranking(visit, list));
            }
            var own = Players(visit, list, "AND user_id = ?1").FirstOrDefault();
            return new()
            {
                ret = 1,
                // The last row is always the player's own.
                rank_list = [.. last.Rows, own with { rank = last.Rows.Find(row => row.uid == visit.Player.UserId).rank }],
                refresh_time = visit.Calendar.NextWeek,
            };
        });
    }

    public static List<RankInfo> Ranking(Visit visit, RankType list) =>
    [
        .. Players(visit, list, $"AND is_ranked ORDER BY score DESC LIMIT {Longest}")
            .Concat(Folk.Ranked(visit, list))
            .OrderByDescending(static row => row.score)
            .Take(Longest)
            .Select(static (row, index) => row with { rank = index + 1 }),
    ];

    private static List<RankInfo> Players(Visit visit, RankType list, string which) => visit.Sql.Rows(
        $"""
        SELECT user_id, name, experience, score FROM (
            SELECT user_id, name, is_ranked, IFNULL((SELECT num FROM item WHERE user_id = player.user_id AND tid = {ItemIds.Experience}), 0) AS experience, {Score(list)} AS score
            FROM player)
        WHERE score > 0 {which}
        """,
        row => new RankInfo
        {
            uid = row.GetInt32(0),
            name = row.GetString(1),
            level = visit.LevelAt(row.GetInt64(2)),
            score = row.GetInt64(3),
        },
        visit.Player.UserId);

    /// <summary>Clients read a stage and its wave out of one number. The first lessons are not on the way.</summary>
    private static string Score(RankType list) => list switch
    {
        RankType.Level => $"IFNULL((SELECT num FROM item WHERE user_id = player.user_id AND tid = {ItemIds.Experience}), 0)",
        RankType.Stage => $"IIF(stage < {StageIds.Gold}, stage * 100 + wave, 0)",
        RankType.RedDiamondCost => Done(QuestCondition.RedDiamondsSpent),
        RankType.BlueDiamondCost => Done(QuestCondition.DiamondsSpent),
        _ => Done(QuestCondition.ChallengeTime),
    };

    private static string Done(QuestCondition what) =>
        $"IFNULL((SELECT ever FROM deed WHERE user_id = player.user_id AND what = {(int)what}), 0)";
}
