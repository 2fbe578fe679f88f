using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>
/// Battles whose messages come twice, late or never, over new lines, from programs that died, to servers that were started again. When
/// all is over the books say exactly this: each settled battle took one entry and paid its reward, twice only to those who asked for
/// that; all others took and paid nothing. The last one can be settled also after its entry was given back, which it takes then.
/// </summary>
public sealed class SettlementTests
{
    private static readonly int _seeds = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 300 : 12;

    private static readonly int[] _revivalCosts = [50, 100, 200];

    private sealed class Battle
    {
        public required string Id { get; init; }

        public string? Answer { get; set; }

        public Reward[] Reward { get; set; } = [];

        public bool IsDouble { get; set; }

        public int Revivals { get; set; }

        /// <summary>The program that played it died before it could settle, so the entry was given back.</summary>
        public bool IsGone { get; set; }
    }

    [Fact]
    public async Task Each_battle_is_paid_once_whatever_happens_on_the_way()
    {
        using var running = new RunningServer();
        for (var seed = 0; seed < _seeds; seed++)
        {
            await Play(running, seed);
        }
    }

    private static async Task Play(RunningServer running, int seed)
    {
        var random = new Random(seed);
        var device = $"device {seed}";
        var player = await SimulatedPlayer.Enter(running.Server.Address, device);
        await player.Settle((await player.Begin(4001)).battle_id, 17);
        await player.Fetch();
        var start = await player.Profile();
        var battles = new List<Battle>();
        for (var step = 0; step < 60; step++)
        {
            var last = battles.LastOrDefault();
            switch (random.Next(9))
            {
                case 0 or 1 when await player.Begin(1) is { ret: 1 } begun:
                    battles.Add(new Battle { Id = begun.battle_id! });
                    break;
                case 2 or 3 when last is not null:
                    // A late copy may even claim more than the first one.
                    await Settle(player, last, random.Next(1, 6));
                    break;
                case 4 when battles.Count > 1:
                    Assert.Equal(0, (await player.Settle(battles[random.Next(battles.Count - 1)].Id, 5)).ret);
                    break;
                case 5 when last is not null:
                    var isDouble = random.Next(2) == 0;
                    Assert.Equal(1, (await player.Fetch(isDouble)).ret);
                    last.IsDouble |= isDouble && last.Answer is not null;
                    break;
                case 6 when last is { Answer: null, IsGone: false }:
                    player.AsksAt = step + 1;
                    var isRevived = await Revive(player);
                    last.Revivals += isRevived ? 1 : 0;
                    // The answer was lost, and perhaps the line with it.
                    player = random.Next(2) == 0 ? await ComeBack(running, player, device, hasDied: false) : player;
                    player.AsksAt = step + 1;
                    Assert.Equal(isRevived, await Revive(player));
                    break;
                case 7:
                    player = await ComeBack(running, player, device, hasDied: false);
                    break;
                case 8:
                    if (random.Next(3) == 0)
                    {
                        running.Restart();
                    }
                    // What the server has not heard yet, the program may have kept.
                    player = await ComeBack(running, player, device, hasDied: true, random.Next(2) == 0 ? last : null);
                    if (last is { Answer: null })
                    {
                        last.IsGone = true;
                    }
                    break;
            }
        }
        player = await ComeBack(running, player, device, hasDied: true);
        var end = await player.Profile();
        var settled = battles.Where(battle => battle.Answer is not null).ToList();
        Assert.Equal(start.Count(ItemIds.Stamina) - (5 * settled.Count), end.Count(ItemIds.Stamina));
        Assert.Equal(start.diamond + Sum(ItemIds.Diamond) - battles.Sum(battle => _revivalCosts.Take(battle.Revivals).Sum()), end.diamond);
        Assert.Equal(start.exp + Sum(ItemIds.Experience), end.exp);
        Assert.Equal(Sum(5101) / 30, end.equip!.Concat(end.scratch!).Count(piece => piece.tid == 5101));
        player.Dispose();

        long Sum(int tid) => settled.Sum(battle => battle.Reward.Where(reward => reward.tid == tid).Sum(reward => reward.num) * (battle.IsDouble ? 2 : 1));
    }

    /// <summary>The first computer has kept how the battle ended. Before it can tell, the entry that came back may be used up.</summary>
    [Theory]
    [InlineData("rest", 1, 2)]
    [InlineData("fight", 0, 1)]
    [InlineData("spend all", 1, 2)]
    public async Task A_victory_counts_also_when_its_player_has_logged_in_on_another_computer(string meanwhile, int accepted, int reached)
    {
        using var running = new RunningServer();
        var player = await SimulatedPlayer.Enter(running.Server.Address, "shared");
        await player.Settle((await player.Begin(4001)).battle_id, 17);
        await player.Fetch();
        var full = (await player.Profile()).Count(ItemIds.Stamina);
        var battle = (await player.Begin(1)).battle_id;

        player = await ComeBack(running, player, "shared", hasDied: true);
        Assert.Equal(full, (await player.Profile()).Count(ItemIds.Stamina));
        if (meanwhile == "fight")
        {
            await player.Settle((await player.Begin(1)).battle_id, 3);
        }
        var left = full - 5;
        if (meanwhile == "spend all")
        {
            running.Server.Change(player.UserId, visit => visit.Player.Purse.Pay(ItemIds.Stamina, full));
            left = 0;
        }
        player = await ComeBack(running, player, "shared", hasDied: true);
        Assert.Equal(accepted, (await player.Settle(battle, 8)).ret);
        var end = await player.Profile();
        Assert.Equal((left, reached), (end.Count(ItemIds.Stamina), end.stage_info.stage));
        player.Dispose();
    }

    private static async Task<bool> Revive(SimulatedPlayer player) =>
        (await player.Ask(new C_To_S_1038 { cat = 2 })).ret == 1;

    private static async Task Settle(SimulatedPlayer player, Battle battle, int step)
    {
        var answer = await player.Settle(battle.Id, step);
        Assert.Equal(1, answer.ret);
        var text = MessageJson.Write(answer);
        Assert.Equal(battle.Answer ?? text, text);
        battle.Answer = text;
        battle.Reward = answer.reward!;
    }

    /// <summary>As a client does: a program that begins asks for its configuration first; a lost line brings only the login.</summary>
    /// <param name="kept">The battle whose end it tells before it asks for anything else.</param>
    private static async Task<SimulatedPlayer> ComeBack(
        RunningServer running, SimulatedPlayer old, string device, bool hasDied, Battle? kept = null)
    {
        old.Dispose();
        var player = await SimulatedPlayer.Connect(running.Server.Address);
        if (hasDied)
        {
            await player.Ask(new C_To_S_1028 { client_version = "9" });
        }
        (player.UserId, player.Token) = (old.UserId, old.Token);
        await player.LogIn(new C_To_S_1001 { uuid = device, reg_type = -1 });
        if (kept is not null)
        {
            await Settle(player, kept, 3);
        }
        await player.Profile();
        return player;
    }
}
