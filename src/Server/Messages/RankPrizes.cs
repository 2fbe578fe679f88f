using MessageStruct;
using Tables;

namespace Server;

/// <summary>What the places in the rankings earn: counted when a week begins, and brought by the post.</summary>
internal static class RankPrizes
{
    /// <summary>Before the week in the names of these letters.</summary>
    private const string Name = "ranking.";

    /// <summary>Whoever stays away gets nothing for the weeks between: his places are counted when he is back.</summary>
    public static void Deliver(Visit visit)
    {
        var week = visit.Calendar.ThisWeek;
        if (visit.Player.Prizes.BeginWeek(week))
        {
            Count(visit, week);
        }
        if (visit.Player.Prizes.Of(week).Count > 0 && visit.Player.Letters.Send($"{Name}{week}", visit.Calendar.UnixSeconds))
        {
            visit.Push(new S_To_C_2002());
        }
    }

    /// <summary>Nothing for all other letters.</summary>
    public static (string Title, string Body, int[][] Gift)? Read(Visit visit, string letter)
    {
        if (!letter.StartsWith(Name))
        {
            return null;
        }
        var places = visit.Player.Prizes.Of(int.Parse(letter.AsSpan(Name.Length)));
        var lines = places.Select(place => string.Format(visit.Text($"letter.ranking.{(int)place.List}"), place.Number));
        var gifts = places.SelectMany(place => GiftOf(visit, place)).GroupBy(static gift => gift[0]);
        return (
            visit.Text("letter.ranking"),
            string.Format(visit.Text("letter.ranking.body"), string.Join('\n', lines)),
            [.. gifts.Select(static same => (int[])[same.Key, same.Sum(static gift => gift[1]), 0])]);
    }

    private static void Count(Visit visit, int week)
    {
        foreach (var list in visit.Tables.Rows<CsvRankReward>().Select(static row => (RankType)row.ID))
        {
            foreach (var row in RankMessages.Ranking(visit, list).Where(static row => row.uid > 0))
            {
                new Prizes(visit.Sql, row.uid).Enter(week, new(list, row.rank));
            }
        }
    }

    private static int[][] GiftOf(Visit visit, Prizes.Place place)
    {
        var row = visit.Tables.Find<CsvRankReward>((int)place.List);
        var range = Array.FindIndex(row?.RankRange ?? [], last => place.Number <= last);
        return range >= 0 && visit.Tables.Find<CsvReward>(row!.RewardId!.ElementAtOrDefault(range)) is { ItemList: { } gift } ? gift : [];
    }
}
