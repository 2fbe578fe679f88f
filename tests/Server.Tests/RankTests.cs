/*
 * Covers the stage ranking, its prizes and the shortest believable time for a battle. Winner
 * produces a player with a won stage after a chosen number of seconds on the manual clock, and
 * Ranking reads the list, whose last row is the asking player's own. xUnit creates the class anew
 * for each test, so every test starts with its own server, clock and ranking. The clock is shared
 * by all players of that server, so a second Winner also ages what the first one has read.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

public sealed class RankTests : IDisposable
{
    private readonly RunningServer _running = new();

    public void Dispose() => _running.Dispose();

    private static async Task<List<RankInfo>> Ranking(SimulatedPlayer player) =>
        (await player.Ask(new C_To_S_1014 { cat = (int)RankType.Stage })).rank_list!;

    /// <summary>Wins the first stage, whose last wave begins after a minute of the battle.</summary>
    private async Task<SimulatedPlayer> Winner(int seconds)
    {
        // Stage 4001 has to be settled and fetched before stage 1 is begun. The clock moves
        // between Begin and Settle, because that gap is the length of the battle.
        var player = await _running.NewPlayer();
        await player.Settle((await player.Begin(4001)).battle_id, 17);
        await player.Fetch();
        var battle = await player.Begin(1);
        _running.Clock.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal(2, (await player.Settle(battle.battle_id, 5)).stage);
        return player;
    }

    [Fact]
    public async Task Who_wins_faster_than_waves_can_run_keeps_his_victory_but_nobody_meets_him_in_the_rankings()
    {
        using var honest = await Winner(seconds: 20);
        using var liar = await Winner(seconds: 2);
        var ranking = await Ranking(liar);
        Assert.Contains(ranking, row => row.uid == honest.UserId);
        // The liar still sees his score of 200 in his own row, but with rank 0.
        Assert.Equal((liar.UserId, 0, 200), (ranking[^1].uid, ranking[^1].rank, ranking[^1].score));
        Assert.DoesNotContain(ranking.SkipLast(1), row => row.uid == liar.UserId);
    }

    [Fact]
    public async Task Rankings_are_read_once_a_minute_for_everybody()
    {
        using var first = await Winner(seconds: 20);
        var before = await Ranking(first);
        // This battle moves the clock 20 seconds past the first reading; the 40 seconds below
        // complete the minute after which the list is read again.
        using var second = await Winner(seconds: 20);
        var own = (await Ranking(second))[^1];
        Assert.Equal((second.UserId, 0, 200), (own.uid, own.rank, own.score));
        Assert.Equal(before.SkipLast(1), (await Ranking(second)).SkipLast(1));
        _running.Clock.Pass(TimeSpan.FromSeconds(40));
        Assert.Contains((await Ranking(first)).SkipLast(1), row => row.uid == second.UserId);
    }

    [Fact]
    public async Task A_prize_is_for_every_place_up_to_the_last_one_of_its_range()
    {
        // Each number in RankRange is the last place for the reward at the same position: place 1
        // gets reward 13, places 2 and 3 get reward 15, and place 4 gets nothing.
        using var running = RunningServer.With("tables/CsvRankReward.csv", "ID,RankRange,RewardId\nint,int[],int[]\n1,\"[1,3]\",\"[13,15]\"\n");
        using var player = await running.NewPlayer();
        List<string> prizes = [];
        running.Server.Change(player.UserId, visit =>
        {
            for (var place = 1; place <= 4; place++)
            {
                visit.Player.Prizes.Enter(place, new(RankType.Stage, place));
                prizes.Add(string.Join(' ', RankPrizes.Read(visit, $"ranking.{place}")!.Value.Gift.Select(static gift => $"{gift[0]} x{gift[1]}")));
            }
        });
        Assert.Equal(["1002 x100", "1001 x60", "1001 x60", ""], prizes);
    }

    /// <summary>
    /// The waves have the same times in all rows; the kinds and the wave asked for decide. Changing
    /// the second kind from 1 to 2 leaves 20 seconds, but changing the third to 4 lowers them to 8.
    /// The first wave needs none.
    /// </summary>
    [Theory]
    [InlineData("1 1 1 4", 4, 20)]
    [InlineData("1 2 1 4", 4, 20)]
    [InlineData("1 2 4 4", 4, 8)]
    [InlineData("1 1 1 4", 2, 6)]
    [InlineData("1 1 1 4", 1, 0)]
    public void Only_waves_whose_leaders_fall_end_before_their_time(string kinds, int wave, int seconds)
    {
        var rows = kinds.Split(' ').Select(static (kind, index) => $"{index + 1},7,{index + 1},{20 * (index + 1)},{kind}\n");
        TableStore tables = new(new ConsoleLog());
        // Stage 1 points to template 7, and the waves are listed under 7, so the lookup has to go
        // through the template.
        tables.Load([
            new TableText("CsvGameStage", "ID,StageTemplate\nint,int\n1,7\n"),
            new TableText("CsvLevelWave", "ID,Stage,Progress,Time,MonsterType\nint,int,int,int,int\n" + string.Concat(rows)),
        ]);
        Assert.Equal(seconds, tables.LeastSecondsTo(1, wave));
    }
}
