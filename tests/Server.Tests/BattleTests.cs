/*
 * Plays battles against a running server and checks what it charges, pays and refuses. Normal
 * stages go through Begin, Settle and Fetch, while gold and challenge stages are begun alike but
 * ended with messages of their own. Most tests call PassGuide first, since the other stages stay
 * closed before it. An answer with ret 1 means done and 0 refused; purchases also know 2, for too
 * little money. Time and benefits are changed on the server directly.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>What battles cost and pay, and who may begin them.</summary>
public sealed class BattleTests(RunningServer running) : OnePlayerTests(running)
{
    private readonly RunningServer _running = running;

    [Fact]
    public async Task Guide_is_free_and_over_won_or_lost_and_leads_to_the_first_stage()
    {
        Assert.Equal(0, (await Begin(1)).ret);
        var battle = await Begin(4001);
        Assert.Equal((1, 1f), (battle.ret, battle.hp_factor));
        // Giving up does not matter in the guide: it still pays in full and leads to stage 1.
        var end = await _player.Settle(battle.battle_id, step: 17, gaveUp: true);
        Assert.Equal((1, 1, 0), (end.ret, end.stage, end.wave));
        Assert.Equal(["6020 x20", "1003 x5000", "5102 x1"], end.reward!.Select(Show));

        await _player.Fetch();
        var profile = await _player.Profile();
        // The 5000 experience of the reward arrives with Fetch. The guide itself cannot be entered
        // a second time.
        Assert.Equal((40, 5000L), (profile.Count(ItemIds.Stamina), profile.exp));
        Assert.Contains(profile.equip!, piece => piece.tid == 5102);
        Assert.Equal(0, (await Begin(4001)).ret);
    }

    /// <summary>Stage 1 has four waves; 1.5 diamonds and 2 experience for each, 10 and 3 more for a victory, 200 for the first one.</summary>
    [Theory]
    [InlineData(1, false, "1 0", "")]
    [InlineData(3, false, "1 2", "1002 x3, 1003 x4")]
    [InlineData(4, false, "1 3", "1002 x4, 1003 x6")]
    [InlineData(5, true, "1 3", "1002 x4, 1003 x6")]
    [InlineData(5, false, "2 0", "1002 x16, 1003 x211, 5101 x30")]
    [InlineData(int.MaxValue, false, "2 0", "1002 x16, 1003 x211, 5101 x30")]
    [InlineData(int.MinValue, false, "1 0", "")]
    public async Task Stage_pays_for_beaten_waves(int step, bool gaveUp, string reached, string paid)
    {
        // Step 3 means two beaten waves: 3 diamonds and 4 experience. Step 4 means three, and 4.5
        // diamonds are cut to 4. Step 5 wins: 6 + 10 diamonds and 8 + 3 + 200 experience. Who
        // gives up at step 5 is paid for three waves only. Steps beyond the last wave count as a
        // victory, negative ones as nothing.
        await PassGuide();
        var end = await _player.Settle((await Begin(1)).battle_id, step, gaveUp);
        Assert.Equal((reached, paid), ($"{end.stage} {end.wave}", string.Join(", ", end.reward!.Select(Show))));
    }

    [Fact]
    public async Task Progress_never_falls_back_and_a_second_victory_is_no_first_one()
    {
        await PassGuide();
        Assert.Equal((1, 3), Reached(await Play(1, step: 4)));
        // A worse result later leaves the best wave as it was.
        Assert.Equal((1, 3), Reached(await Play(1, step: 2)));
        Assert.Equal((2, 0), Reached(await Play(1, step: 5)));
        var again = await Play(1, step: 5);
        Assert.Equal((2, 0), Reached(again));
        // Four waves and the victory give 8 + 3; the 200 for the first victory are missing.
        Assert.Contains("1003 x11", again.reward!.Select(Show));
        // No further stage follows here, so a victory in stage 2 stays there with all four waves.
        Assert.Equal((2, 4), Reached(await Play(2, step: 5)));
        Assert.Equal((2, 4), Reached(await Play(2, step: 5)));

        static (int, int) Reached(S_To_C_1008 end) => (end.stage, end.wave);
    }

    /// <summary>Half of it for each defeat, but never less than a fifth, and half as much again for a victory at the first try.</summary>
    [Theory]
    [InlineData("victory victory", "100 100")]
    [InlineData("defeat giveUp victory victory victory defeat defeat", "50 50 50 75 75 38 20")]
    public async Task Defeats_take_health_from_monsters_and_good_players_give_it_back(string battles, string percent)
    {
        // The second row step by step: a defeat halves 100 to 50, giving up changes nothing, and
        // the victory after them was no first try. Stage 2 is then won at once, so 50 becomes 75,
        // and winning it again adds nothing. Two defeats lead to 37.5, shown as 38, and to 18.75,
        // which is raised to 20.
        await PassGuide();
        var health = new List<float>();
        var stage = 1;
        foreach (var end in battles.Split(' '))
        {
            var waves = end == "victory" ? 4 : 0;
            stage = (await _player.Settle((await Begin(stage)).battle_id, waves + 1, gaveUp: end == "giveUp")).stage;
            // The factor is only told when a battle begins, so one is begun just to read it and
            // never ended.
            health.Add((await Begin(stage)).hp_factor);
        }
        Assert.Equal(percent, string.Join(' ', health.Select(static part => $"{100 * part:0}")));
        // Gold and challenge stages keep full health, whatever the normal stages have come to.
        Assert.Equal(1, (await Begin(1001)).hp_factor);
        Assert.Equal(1, (await Begin(3001)).hp_factor);
    }

    [Fact]
    public async Task Double_experience_doubles_experience_alone()
    {
        await PassGuide();
        _running.Server.Change(_player.UserId, static visit => visit.Player.Benefits.Add(Benefits.DoubleExp, 0, 0));
        // Two waves pay 3 diamonds as before, but 8 experience in place of 4.
        Assert.Equal(["1002 x3", "1003 x8"], (await Play(1, step: 3)).reward!.Select(Show));
    }

    [Fact]
    public async Task Boxes_pay_when_they_were_there_and_opened()
    {
        await PassGuide();
        await Play(1, step: 5);
        var battle = await Begin(2);
        var box = Assert.Single(battle.treasure!);
        Assert.Equal((2, 1), (box.wave_id, box.cat));
        Assert.Equal(["1010 x2", "6030 x5"], box.item!.Select(item => $"{item.tid} x{item.num}"));
        // Step 1 pays for no wave, so the whole reward is the box. Naming it twice pays once, and
        // the unknown id 99 adds nothing.
        var end = await _player.Settle(battle.battle_id, step: 1, treasure: [box.id, box.id, 99]);
        Assert.Equal(["1010 x2", "6030 x5"], end.reward!.Select(Show));
    }

    [Fact]
    public async Task Entry_costs_stamina_and_nobody_enters_what_is_closed_to_him()
    {
        await PassGuide();
        // Stages not yet open, numbers without a stage, and pairs in which the named stage does
        // not fit the one to be played.
        foreach (var (named, stage) in new[] { (2, 2), (1, 2), (99, 99), (0, 0), (-1, -1), (1001, 1002), (1002, 1002), (2001, 1001) })
        {
            Assert.Equal(0, (await Begin(stage, named)).ret);
        }
        // Eight entries use up the 40 stamina that the guide leaves, after which even an open
        // stage is refused.
        for (var i = 0; i < 8; i++)
        {
            await Play(1, step: 1);
        }
        Assert.Equal(0, (await _player.Profile()).Count(ItemIds.Stamina));
        Assert.Equal(0, (await Begin(1)).ret);
        // The last battle is over, so neither kind of ending finds one that it could count for.
        Assert.Equal(0, (await _player.Ask(new C_To_S_1031 { step = 3, buff_reward = 900 })).ret);
        Assert.Equal(0, (await _player.Settle("", step: 5)).ret);
    }

    [Fact]
    public async Task Level_opens_gold_experience_and_challenge()
    {
        // All three are closed to a new player. The guide's experience, once fetched, lifts him
        // far enough for all of them.
        Assert.Equal("000", await OpenStages());
        await PassGuide();
        Assert.Equal("111", await OpenStages());

        async Task<string> OpenStages() => $"{(await Begin(1001)).ret}{(await Begin(2001)).ret}{(await Begin(3001)).ret}";
    }

    [Fact]
    public async Task Gold_stage_pays_by_points_and_opens_the_next_difficulty_when_won()
    {
        await PassGuide();
        await Begin(1001);
        // Step 2 is a defeat: the points are paid, but no progress is kept and the next difficulty
        // stays closed.
        var lost = await _player.Ask(new C_To_S_1031 { step = 2, buff_reward = 4150 });
        Assert.Equal((1, "1002 x20"), (lost.ret, Show(Assert.Single(lost.reward!))));
        Assert.Empty(lost.resource_stage_progress!);
        Assert.Equal(0, (await Begin(1002, 1001)).ret);

        await Begin(1001);
        // The claimed points are far too high, and the recorded best is 500. The win opens
        // difficulty 1002, which is entered under the name of 1001.
        var won = await _player.Ask(new C_To_S_1031 { step = 3, buff_reward = int.MaxValue });
        var progress = new ResourceStageProgress { stage_id = 1001, difficulty = 1, max_pass_reward = 500 };
        Assert.Equal(progress, Assert.Single(won.resource_stage_progress!));
        Assert.Equal(1, (await Begin(1002, 1001)).ret);
        Assert.Equal(progress, Assert.Single((await _player.Profile()).resource_stage_progress!));
    }

    [Fact]
    public async Task A_gold_stage_that_was_won_once_gives_twice_its_best_without_a_battle()
    {
        await PassGuide();
        Assert.Equal(0, (await Sweep()).ret);
        await Begin(1001);
        await _player.Ask(new C_To_S_1031 { step = 3, buff_reward = 4150 });
        // The battle's own reward is collected before the first reading, so that the difference
        // below comes from the sweep alone: twice the 20 diamonds that 4150 points pay, for one
        // ticket.
        await _player.Fetch();
        var before = await _player.Profile();
        Assert.Equal(1, (await Sweep()).ret);
        var after = await _player.Profile();
        Assert.Equal((before.diamond + 40, before.Count(ItemIds.GoldTicket) - 1), (after.diamond, after.Count(ItemIds.GoldTicket)));

        Task<S_To_C_1021> Sweep() => _player.Ask(new C_To_S_1021 { stage = 1001 });
    }

    [Fact]
    public async Task An_end_that_was_kept_counts_for_its_own_battle_or_for_none()
    {
        await PassGuide();
        foreach (var stage in new[] { 1001, 3001 })
        {
            var old = (await Begin(stage)).battle_id;
            // A second beginning replaces the first battle. The old one is settled first, which
            // also shows that its refused end does not close the open one.
            var open = (await Begin(stage)).battle_id;
            Assert.Equal((0, 1), (await Settle(old), await Settle(open)));

            async Task<int> Settle(string? battle) => stage == 1001
                ? (await _player.Ask(new C_To_S_1031 { step = 3, battle_id = battle })).ret
                : (await _player.Ask(new C_To_S_1032 { step = 3, battle_id = battle })).ret;
        }
    }

    [Fact]
    public async Task Challenge_counts_no_more_seconds_than_have_passed()
    {
        await PassGuide();
        Assert.Equal("100 100, 1002 x20, 1003 x10, 5101 x30", await Play(100, passed: 100));
        // A score of 100 after 20 seconds is lowered to 63, and the pay follows it, rounded down:
        // 20 diamonds become 12, 10 experience become 6. The best score stays, and so does the
        // fixed part of item 5101.
        Assert.Equal("63 100, 1002 x12, 1003 x6, 5101 x30", await Play(100, passed: 20));
        Assert.Equal("0 100, ", await Play(-5, passed: 20));

        async Task<string> Play(int score, int passed)
        {
            await Begin(3001);
            // Must lie between beginning and end, because the server measures the battle by this
            // clock.
            _running.Clock.Pass(TimeSpan.FromSeconds(passed));
            var end = await _player.Ask(new C_To_S_1032 { step = 2, cur_score = score });
            var progress = Assert.Single(end.challenge_stage_progress!);
            return $"{progress.last_score} {progress.best_score}, {string.Join(", ", end.reward!.Select(Show))}";
        }
    }

    [Fact]
    public async Task Revivals_and_pickaxes_grow_dearer_and_end()
    {
        await PassGuide();
        await Begin(1);
        var diamonds = (await _player.Profile()).diamond;
        // Way 1 works once, way 2 costs 100 and then 200 diamonds, and the fourth revival is
        // refused.
        Assert.Equal("10110", await Revive(1, 1, 2, 2, 2));
        // For pickaxes way 2 is refused until way 1 was used; then it costs 50 and 100.
        Assert.Equal("01110", await Dig(2, 1, 2, 2, 2));
        Assert.Equal(diamonds - 100 - 200 - 50 - 100, (await _player.Profile()).diamond);

        // In the next battle all begins anew, until the money is gone.
        await Begin(1);
        // The limit is three revivals in a battle, whichever way they come: without way 1, way 2
        // works three times.
        Assert.Equal("111", await Revive(2, 2, 2));
        await Begin(1);
        Assert.Equal("112", await Revive(2, 2, 2));
        await _player.Settle((await Begin(1)).battle_id, 1);
        // After the battle has been settled nothing can be bought for it.
        Assert.Equal("00", await Revive(1) + await Dig(1));

        Task<string> Revive(params int[] ways) => Buy(1038, ways);

        Task<string> Dig(params int[] ways) => Buy(1063, ways);

        async Task<string> Buy(int message, int[] ways)
        {
            var answers = "";
            foreach (var way in ways)
            {
                // Both purchases share the shape of request and answer; only the message number
                // tells them apart.
                answers += (await _player.Ask<S_To_C_1038>(message, new C_To_S_1038 { cat = way })).ret;
            }
            return answers;
        }
    }

    [Fact]
    public async Task A_pickaxe_whose_answer_was_lost_is_asked_for_again_and_paid_once()
    {
        await PassGuide();
        await Begin(1);
        // Opens way 2, which is refused before it.
        await _player.Ask(new C_To_S_1063 { cat = 1 });
        var diamonds = (await _player.Profile()).diamond;
        // The same time marks a repeated request: it is answered with success again but charged
        // once. A new time is a second purchase at the higher price, 50 + 100.
        foreach (var (time, paid) in new[] { (7, 50), (7, 50), (8, 150) })
        {
            _player.AsksAt = time;
            Assert.Equal(1, (await _player.Ask(new C_To_S_1063 { cat = 2 })).ret);
            Assert.Equal(diamonds - paid, (await _player.Profile()).diamond);
        }
    }

    private async Task PassGuide()
    {
        await _player.Settle((await Begin(4001)).battle_id, 17);
        // Needed for the experience that opens the other stages; settling alone does not credit
        // it.
        await _player.Fetch();
    }

    /// <summary>
    /// Returns the settlement, with what the battle paid, and collects the reward so that none is
    /// left over for the next battle.
    /// </summary>
    private async Task<S_To_C_1008> Play(int stage, int step)
    {
        var end = await _player.Settle((await Begin(stage)).battle_id, step);
        await _player.Fetch();
        return end;
    }

    private Task<S_To_C_1007> Begin(int stage, int? named = null) => _player.Begin(stage, named);

    private static string Show(Reward reward) => $"{reward.tid} x{reward.num}";
}
