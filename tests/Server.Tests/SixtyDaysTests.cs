/*
 * Plays a simulated player against a real game server whose clock the test moves by hand, so weeks
 * pass in one run. The first test repeats a fixed chain of errands for sixty days and lets the
 * rest of each day pass at its end. The second only fights, with seeded dice deciding the battles.
 * The helpers share the server, the clock, the count of rewards taken and the weekly steps claimed
 * so far, so order matters: battles have to come before the claims that they feed.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>Lives through two months with the game's own content, half an hour a day.</summary>
public sealed class SixtyDaysTests : IDisposable
{
    /// <summary>
    /// Goes together with Mondays: sixty days that begin on a Saturday hold nine of them, on days
    /// 3, 10 and so on to 59.
    /// </summary>
    private const int Days = 60;
    private const int BattlesADay = 6;
    private const int HensGifts = 6;

    /// <summary>From the last day of January 2026 on.</summary>
    private const int Mondays = 9;

    /// <summary>How fast the odds to win fall with the health of monsters, both as logarithms.</summary>
    private const double Steepness = 4.5;

    /// <summary>At triple speed.</summary>
    private static readonly TimeSpan _battle = TimeSpan.FromMinutes(1.7);

    /// <summary>
    /// Made before the constructor body runs, which hands it to the server. xUnit builds a new
    /// instance for each test case, so the cases share neither folder nor clock.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("meadowguard-").FullName;
    private readonly ManualClock _clock = new();
    private readonly GameServer _server;
    private readonly GameContent _content = new(GameServerOptions.DefaultContent, new ConsoleLog());

    /// <summary>Steps of this week's quests and of the season's.</summary>
    private int _claimedThisWeek;

    /// <summary>What was ever given, by what it was given for.</summary>
    private readonly Dictionary<string, int> _taken = [];

    public SixtyDaysTests() => _server = GameServer.Start(new GameServerOptions { DataFolder = _folder, Clock = _clock });

    public void Dispose()
    {
        // The server goes first, because it works in the folder that is deleted next.
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Every_day_has_something_to_do_and_every_reward_comes_once()
    {
        using var player = await SimulatedPlayer.Enter(_server.Address, "somebody");
        for (var day = 1; day <= Days; day++)
        {
            var profile = await player.Profile();
            Assert.Equal(1, profile.attendance_normal!.Count(static gift => gift.is_receive == 1));
            await TakeOnce(player, "sign-in", 1015, new C_To_S_1015 { cat = 0 });
            await TakeOnce(player, "sign-in in a row", 1015, new C_To_S_1015 { cat = 1 });
            await TakeHensGifts(player);
            for (var battle = 0; battle < BattlesADay; battle++)
            {
                await Fight(player, static _ => true);
            }
            await Sweep(player);
            await ClaimStages(player);
            await SpendAndLearn(player);
            await ClaimQuests(player, day);
            await ReadLetters(player, day);
            await CompareRanks(player, day);
            // What is left of the day: 24 hours less 30 minutes at the hens and 6 times 1.7
            // minutes of battle, so 1399.8 minutes. A refused battle passes no time and would make
            // the day shorter.
            _clock.Pass(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(30) - (BattlesADay * _battle));
        }
        var end = await player.Profile();
        Assert.Equal(Days, _taken["sign-in"]);
        Assert.Equal(Days * HensGifts, _taken["hen"]);
        Assert.Equal(Mondays, _taken["ranking"]);
        Assert.InRange(end.stage_info.stage, 30, 60);
        Assert.All(end.item!, static item => Assert.InRange(item.num, 0, 1_000_000));
        Assert.InRange(end.diamond, 1, 1_000_000);
        // Holds because stage rewards are claimed after the last battle of a day; a battle won
        // later would leave the claim behind.
        Assert.Equal(end.stage_info, end.reward_stage_info);
    }

    /// <summary>
    /// Battles are dice that know what bots have shown: half as healthy monsters make the odds 23 times as good. Careless players win one
    /// battle in fifty against healthy ones, the fair one 82 of 100.
    /// </summary>
    [Theory]
    [InlineData(0.02, 60, 52, 60)]
    [InlineData(0.82, 10, 46, 51)]
    public async Task Nobody_stands_before_a_wall_and_good_players_keep_their_pace(double rate, int days, int least, int most)
    {
        using var player = await SimulatedPlayer.Enter(_server.Address, "somebody");
        Random dice = new(1);
        var (defeats, mostDefeats) = (0, 0);
        for (var battle = 0; battle < days * BattlesADay; battle++)
        {
            // With health 1 the chance is the rate itself. For a rate of 0.02 and health 0.5 it is
            // 1 / (1 + 49 * 0.044), about 0.32. Fight throws the dice only after the server has
            // let the battle start.
            var isWon = await Fight(player, health => dice.NextDouble() < 1 / (1 + ((1 / rate) - 1) * Math.Pow(health, Steepness)));
            // Counts defeats in a row, so a victory sets it back to 0. A battle that the server
            // refuses counts as a defeat too.
            defeats = isWon ? 0 : defeats + 1;
            mostDefeats = Math.Max(mostDefeats, defeats);
            _clock.Pass(TimeSpan.FromDays(1) / BattlesADay);
        }
        Assert.InRange((await player.Profile()).stage_info.stage, least, most);
        Assert.InRange(mostDefeats, 0, 15);
    }

    /// <summary>
    /// Sends the same request twice: the first has to be answered with 1, the second with anything
    /// else. The reward is counted once for the pair.
    /// </summary>
    private async Task<bool> TakeOnce(SimulatedPlayer player, string what, int id, object request)
    {
        var first = await player.Ask<S_To_C_1004>(id, request);
        Assert.True(first.ret == 1, $"{what}: {first.info}");
        _taken[what] = _taken.GetValueOrDefault(what) + 1;
        Assert.NotEqual(1, (await player.Ask<S_To_C_1004>(id, request)).ret);
        return true;
    }

    /// <summary>They wait five minutes apart, which is all the time that passes while playing.</summary>
    private async Task TakeHensGifts(SimulatedPlayer player)
    {
        for (var gift = 0; gift < HensGifts; gift++)
        {
            // Asking with 1 shows the gift and its countdown without taking it; the clock then
            // moves by just that countdown before 2 takes it.
            var nest = await player.Ask(new C_To_S_1037 { cat = 1 });
            Assert.NotEmpty(nest.reward_list!);
            _clock.Pass(TimeSpan.FromSeconds(nest.count_down));
            await TakeOnce(player, "hen", 1037, new C_To_S_1037 { cat = 2 });
        }
        Assert.InRange((await player.Ask(new C_To_S_1037 { cat = 1 })).count_down, 3600, 86400);
    }

    /// <param name="isWon">Whether the player wins against monsters with this part of their health.</param>
    private async Task<bool> Fight(SimulatedPlayer player, Predicate<float> isWon)
    {
        var reached = (await player.Profile()).stage_info.stage;
        var begun = await player.Ask(new C_To_S_1007 { id = reached, battle_stage = reached });
        if (begun.ret != 1)
        {
            return false;
        }
        var hasWon = isWon(begun.hp_factor);
        // A victory reports one step more than the stage has waves, a defeat ends in the first.
        // With 10 waves that is step 11 and 120 enemies, against step 1 and 12 enemies.
        var waves = hasWon ? _content.Tables.WavesOf(reached) : 1;
        _clock.Pass(_battle);
        var settled = await player.Ask(
            new C_To_S_1008 { step = hasWon ? waves + 1 : waves, battle_id = begun.battle_id, kill_enemy = 12 * waves, kill_boss = 1 });
        Assert.Equal(1, settled.ret);
        Assert.Equal(1, (await player.Ask(new C_To_S_1020())).ret);
        return hasWon;
    }

    private async Task Sweep(SimulatedPlayer player)
    {
        var reached = (await player.Profile()).stage_info.stage;
        if (StageIds.IsJourney(reached) && reached > 1)
        {
            // The stage reached is the one fought next, so it cannot be swept yet, only the one
            // before it. Stage 1 has none before it, hence the condition.
            Assert.Equal(0, (await player.Ask(new C_To_S_1021 { stage = reached })).ret);
            Assert.Equal(1, (await player.Ask(new C_To_S_1021 { stage = reached - 1 })).ret);
        }
    }

    private async Task ClaimStages(SimulatedPlayer player)
    {
        var profile = await player.Profile();
        var reached = profile.stage_info;
        // Skipped when the rewards already reach as far as the player, since TakeOnce insists that
        // its first request is paid.
        if (StageIds.IsJourney(reached.stage) && !profile.reward_stage_info.Covers(reached.stage, reached.wave))
        {
            await TakeOnce(player, "stages", 1019, new C_To_S_1019 { stage = reached.stage, wave = reached.wave });
            Assert.Equal(0, (await player.Ask(new C_To_S_1019 { stage = reached.stage, wave = reached.wave + 1 })).ret);
        }
    }

    private static async Task SpendAndLearn(SimulatedPlayer player)
    {
        var profile = await player.Profile();
        var keys = profile.item!.Find(static item => item.tid == 1021).num;
        if (keys > 0)
        {
            // Replies are not checked here or below, so a refusal does not end the test.
            await player.Ask(new C_To_S_1017 { cat = 2, treasure_id = 1001, count = Math.Min(keys, 5) });
        }
        foreach (var tower in profile.tower!.Where(static tower => tower.level > 0))
        {
            await player.Ask(new C_To_S_1003 { cat = InventoryChange.RaiseTower, value1 = tower.tid });
        }
    }

    private async Task ClaimQuests(SimulatedPlayer player, int day)
    {
        var quests = await player.Ask(new C_To_S_1009());
        Assert.Contains(quests.daily_quest!, quest => IsDone(quest));
        // Compares with the count left by yesterday's claims, before today's are made. On a Monday
        // the steps have to start from 0 again.
        Assert.Equal(_clock.GetUtcNow().DayOfWeek == DayOfWeek.Monday ? 0 : _claimedThisWeek, CountWeekly(quests));
        // One tap on a single quest pays one step of it.
        var visit = quests.daily_quest!.Find(quest => IsDone(quest));
        Assert.Equal(1, (await player.Ask(new C_To_S_1004 { actType = 1, quest_id = visit.id })).ret);
        for (var type = (int)QuestGroup.Guide; type <= (int)QuestGroup.Season; type++)
        {
            Assert.Equal(1, (await player.Ask(new C_To_S_1010 { quest_type = type })).ret);
        }
        quests = await player.Ask(new C_To_S_1009());
        Assert.DoesNotContain(
            [.. quests.guide_quest!, .. quests.daily_quest!, .. quests.weekly_quest!, .. quests.achievement!, .. quests.season_pass_quest!], IsDone);
        Assert.True(day > 1 || quests.guide_quest![0].step > 0);
        _claimedThisWeek = CountWeekly(quests);

        static int CountWeekly(in S_To_C_1009 quests) => quests.weekly_quest!.Concat(quests.season_pass_quest!).Sum(static quest => quest.step);
    }

    /// <summary>
    /// The step is the index of the next threshold. With thresholds 1, 3 and 5, step 1 is done at a
    /// count of 3 but not at 2; at step 3 nothing is left, and the length check keeps the index in
    /// range.
    /// </summary>
    private bool IsDone(MsgQuest quest) =>
        _content.Tables.Find<CsvQuest>(quest.id)!.Value1 is var steps && quest.step < steps!.Length && quest.stat >= steps[quest.step];

    private async Task ReadLetters(SimulatedPlayer player, int day)
    {
        var letters = (await player.Ask(new C_To_S_1011())).email_list!;
        Assert.True(day > 1 || letters.Count > 0);
        Assert.All(letters, static letter => Assert.True(letter is { title.Length: > 0, body.Length: > 20 }));
        if (letters.Exists(static letter => letter is { title: "The week is counted", reward_item: [{ num: > 0 }, ..] }))
        {
            _taken["ranking"] = _taken.GetValueOrDefault("ranking") + 1;
        }
        // None is thrown away with its gift.
        foreach (var full in letters.Where(static letter => letter is { state: < 2, reward_item: [_, ..] }))
        {
            Assert.Equal(0, (await player.Ask(new C_To_S_1012 { cat = 3, email_id = full.id })).ret);
        }
        // Request 5 brings the letters to state 2, and only then does 4 empty the box. That is
        // also why a ranking letter is not counted again the next day.
        letters = (await player.Ask(new C_To_S_1012 { cat = 5 })).email_list!;
        Assert.All(letters, static letter => Assert.Equal(2, letter.state));
        Assert.Empty((await player.Ask(new C_To_S_1012 { cat = 4 })).email_list!);
    }

    private static async Task CompareRanks(SimulatedPlayer player, int day)
    {
        var ranking = (await player.Ask(new C_To_S_1014 { cat = (int)RankType.Stage })).rank_list!;
        Assert.Equal(player.UserId, ranking[^1].uid);
        // The player's own entry closes the list whatever its score, so it is left out. Of a, b, c
        // and the player, a is compared with b and b with c; equal scores are allowed.
        Assert.True(ranking.SkipLast(1).Zip(ranking.Skip(1).SkipLast(1)).All(static pair => pair.First.score >= pair.Second.score));
        Assert.True(day > 1 || ranking[0].uid != player.UserId);
    }
}
