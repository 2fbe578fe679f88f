using MessageStruct;
using Tables;

namespace Server;

/// <summary>
/// The valley's toys and heroes in the rankings. Each has a pace of its own and an hour of the day at which it gets on, so that there is
/// always somebody to catch up with.
/// </summary>
internal static class Folk
{
    private const int SecondsOfDay = 24 * 60 * 60;
    private const int WavesOfStage = 15;

    /// <summary>What somebody at the end of the way goes on to gain in the time of a stage.</summary>
    private const int ExperienceAfterwards = 1500;

    public static IEnumerable<RankInfo> Ranked(Visit visit, RankType list)
    {
        var stages = visit.Tables.Rows<CsvGameStage>().Count(static row => row.Energy > 0 && row.RewardTask is { Length: > 0 });
        var age = (double)(visit.Calendar.UnixSeconds - visit.Calendar.Beginning) / SecondsOfDay;
        return visit.Content.Folk.Select((name, index) =>
        {
            var days = DaysOf(index, age);
            var way = Math.Min(Stages(days), stages + 1);
            var experience = Experience(visit, way) + (long)((Stages(days) - way) * ExperienceAfterwards);
            return new RankInfo
            {
                uid = -1 - index,
                name = name[(int)visit.Language],
                level = visit.LevelAt(experience),
                score = list switch
                {
                    RankType.Level => experience,
                    // Whoever has come to the end stays there.
                    RankType.Stage => Math.Min(((int)way * 100) + (int)(way % 1 * WavesOfStage), (stages * 100) + WavesOfStage),
                    RankType.RedDiamondCost => (long)(days * (8 + (index % 5))),
                    RankType.BlueDiamondCost => (long)(days * (900 + (index % 7 * 90))),
                    _ => (long)(100 + (55 * Math.Sqrt(days) * (1 + (index % 4 * 0.1)))),
                },
            };
        });
    }

    /// <summary>How many days of an ordinary player somebody has behind him. A few were there long before.</summary>
    private static double DaysOf(int index, double age)
    {
        var pace = 0.5 + (index * 37 % 42 / 42.0);
        var lead = 1 + (index * 11 % 42 / 6.0);
        var hour = index * 5 % 24 / 24.0;
        var today = Math.Clamp((age % 1 - hour) * 24, 0, 1);
        return lead + (pace * (Math.Floor(age) + today));
    }

    /// <summary>A stage a day through the valley, then slower by moonlight.</summary>
    private static double Stages(double days) => days <= 30 ? 1 + days : 31 + ((days - 30) * 0.6);

    /// <summary>What it takes to get that far, going by the levels of ordinary players.</summary>
    private static long Experience(Visit visit, double way)
    {
        var level = 1 + (way * 1.6);
        var rows = visit.Tables.Rows<CsvExp>();
        var (from, to) = (ExpOf((int)level), ExpOf((int)level + 1));
        return from + (long)((to - from) * (level % 1));

        long ExpOf(int number) => visit.Tables.Find<CsvExp>(Math.Min(number, rows.Count()))?.Exp ?? 0;
    }
}
