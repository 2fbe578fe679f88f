/*
 * Starts the server as a process of its own on a temporary folder, kills it shortly after a
 * request went out, and lets a new server open the same folder. In the lanes, the profile from
 * before the last request is compared with the one the new server shows: it must be the same or
 * show the whole change. In the battle test the client logs in again and repeats its request, and
 * the sums of the entry and the reward are checked. Seeded random numbers vary the requests and
 * the moment of the kill.
 */
using System.Diagnostics;
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>The server dies in the middle of a change. Afterwards the change is there as a whole, or not at all.</summary>
public sealed class KillTests
{
    /// <summary>
    /// Lanes run side by side, each on its own folder and with its number as the seed.
    /// </summary>
    private const int Lanes = 5;

    private static readonly int _roundsInLane = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 100 : 5;

    /// <summary>A request that changes the books, and what it must have done to them.</summary>
    private sealed record Deed(int Id, object Request, Func<CustomUser, CustomUser, bool> IsDone);

    [Fact]
    public async Task Books_balance_after_a_sudden_death()
    {
        var done = await Task.WhenAll(Enumerable.Range(0, Lanes).Select(Lane));
        // The count is reported, not asserted, since timing decides whether a change was finished
        // before the kill.
        TestContext.Current.SendDiagnosticMessage($"{done.Sum()} of {Lanes * _roundsInLane} changes were done before the end");
    }

    /// <summary>The game goes on while its server dies at one of the three steps of a battle, comes back, and is asked again.</summary>
    [Fact]
    public async Task Battle_takes_one_entry_and_pays_once_through_a_sudden_death() =>
        await Task.WhenAll(Enumerable.Range(0, 3).Select(async fatalStep =>
        {
            // The seed repeats the choices and delays of a step, though not the exact point the
            // server has reached when it dies.
            var random = new Random(fatalStep);
            var folder = Directory.CreateTempSubdirectory("meadowguard-");
            var server = await Start(folder.FullName);
            // The folder is kept through all rounds, so later servers open books that have already
            // survived several deaths. A new device name gives each round a fresh player.
            for (var round = 0; round < _roundsInLane; round++)
            {
                server = await FightThroughADeath(server, folder.FullName, $"device {round}", fatalStep, random);
            }
            server.Process.Kill();
            // The folder can be deleted only once the process has let go of its files.
            await server.Process.WaitForExitAsync();
            folder.Delete(recursive: true);
        }));

    /// <summary>Returns the server that came after the dead one.</summary>
    private static async Task<(Process Process, Uri Address)> FightThroughADeath(
        (Process Process, Uri Address) server, string folder, string device, int fatalStep, Random random)
    {
        var player = await SimulatedPlayer.Enter(server.Address, device);
        // The opening battle is settled and its reward fetched before the snapshot, so that the
        // difference between before and after comes from the battle on stage 1 alone.
        await player.Settle((await player.Begin(4001)).battle_id, 17);
        await player.Fetch();
        var before = await player.Profile();
        if (fatalStep == 0)
        {
            await Die(1007, new C_To_S_1007 { id = 1, battle_stage = 1 });
        }
        // With fatalStep 0 this is the second request for the same battle. The entry may still
        // cost 5 stamina just once, whether or not the first request was carried out.
        var battle = await player.Begin(1);
        var settlement = new C_To_S_1008 { battle_id = battle.battle_id, step = 5 };
        if (fatalStep == 1)
        {
            await Die(1008, settlement);
        }
        // With fatalStep 1 the same settlement has been sent before the death. The repeated one
        // must succeed and name the reward in either case.
        var end = await player.Ask(settlement);
        var isDouble = random.Next(2) == 0;
        if (fatalStep == 2)
        {
            // Unlike the other two steps, this request is not repeated after the death.
            await Die(1020, new C_To_S_1020 { is_double = isDouble });
        }
        else
        {
            await player.Fetch(isDouble);
        }

        var after = await player.Profile();
        var diamonds = (int)end.reward!.Single(reward => reward.tid == ItemIds.Diamond).num;
        // How often the reward was paid: with a reward of 15 diamonds and 30 more than before, it
        // is 2. The remainder is checked to be 0, so a part payment cannot hide in the division.
        var times = (after.diamond - before.diamond) / diamonds;
        Assert.Equal((1, 2, 0), (end.ret, end.stage, (after.diamond - before.diamond) % diamonds));
        Assert.Equal(before.Count(ItemIds.Stamina) - 5, after.Count(ItemIds.Stamina));
        // A double fetch that was answered pays exactly 2 and a plain one exactly 1. If the server
        // died during a double fetch, 1 and 2 are both right, but 0 is not.
        Assert.InRange(times, isDouble && fatalStep != 2 ? 2 : 1, isDouble ? 2 : 1);
        // The piece must come as many times as the diamonds, or one half of the reward was lost or
        // paid twice.
        Assert.Equal(times, after.equip!.Concat(after.scratch!).Count(piece => piece.tid == 5101));
        player.Dispose();
        return server;

        // Replaces both server and player of the enclosing method, so the code after it talks to
        // the new server without noticing.
        async Task Die(int message, object request)
        {
            await player.Send(message, request);
            // No answer is awaited. A delay of 0 to 14 ms lets the kill fall before, during or
            // after the work on the request.
            await Task.Delay(random.Next(15));
            server.Process.Kill();
            // The old process must be gone before the next one opens the same folder.
            await server.Process.WaitForExitAsync();
            player.Dispose();
            server = await Start(folder);
            // A new connection knows no player, so id and token are carried over as a running game
            // would keep them.
            var known = (player.UserId, player.Token);
            player = await SimulatedPlayer.Connect(server.Address);
            (player.UserId, player.Token) = known;
            Assert.Equal(1, (await player.LogIn(new C_To_S_1001 { uuid = device, reg_type = -1 })).ret);
        }
    }

    private static async Task<(Process Process, Uri Address)> Start(string folder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Server.dll");
        var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder, "--content", RunningServer.Rules])
        {
            RedirectStandardOutput = true,
        })!;
        // The first line of output is the address. Waiting for it also means waiting until the
        // server has announced itself.
        return (process, new Uri((await process.StandardOutput.ReadLineAsync())!));
    }

    /// <summary>Lets servers die on one folder, one after another. Returns how many of the last changes were done.</summary>
    private static async Task<int> Lane(int seed)
    {
        var random = new Random(seed);
        var folder = Directory.CreateTempSubdirectory("meadowguard-");
        var done = 0;
        for (var round = 0; round < _roundsInLane; round++)
        {
            var device = $"device {round}";
            var (before, deed) = await DieDuringADeed(folder.FullName, device, random);

            var options = new GameServerOptions { DataFolder = folder.FullName, ContentFolder = RunningServer.Rules };
            // The successor runs inside the test process. It is disposed at the end of the round,
            // after the player, which frees the folder for the next process.
            using var server = GameServer.Start(options);
            using var player = await SimulatedPlayer.Enter(server.Address, device);
            var after = await player.Profile();
            // Equal text means that nothing was done, be it that the kill came first or that the
            // request was refused. Anything else has to satisfy IsDone; a state in between fails.
            var isUntouched = MessageJson.Write(before) == MessageJson.Write(after);
            Assert.True(isUntouched || deed.IsDone(before, after), $"{deed.Request}: {MessageJson.Write(after)}");
            done += isUntouched ? 0 : 1;
        }
        folder.Delete(recursive: true);
        return done;
    }

    private static async Task<(CustomUser Before, Deed Deed)> DieDuringADeed(string folder, string device, Random random)
    {
        var (process, address) = await Start(folder);
        using var player = await SimulatedPlayer.Enter(address, device);
        while (true)
        {
            // Read anew before every deed, so that it includes the earlier ones and just the last
            // deed separates it from what the successor shows.
            var before = await player.Profile();
            var deed = Choose(before, random);
            await player.Send(deed.Id, deed.Request);
            // On average every third deed is the last. With a single statue left it must be,
            // because that deed may use it up and Choose would then have none to pick from.
            if (random.Next(3) == 0 || before.statue!.Count < 2)
            {
                // A young server takes some milliseconds for its first change of a kind.
                await Task.Delay(random.Next(25));
                process.Kill();
                await process.WaitForExitAsync();
                return (before, deed);
            }
        }
    }

    private static Deed Choose(CustomUser before, Random random)
    {
        var statues = before.statue!;
        // Crafting needs four statues of the same tid and rarity.
        var group = statues.Where(statue => statue.tid == 12001 && statue.rarity == 1).ToList();
        var chosen = statues[random.Next(statues.Count)];
        // A 0 without exactly four statues in the group falls through to the last case, which
        // raises a statue. Crafting turns four into one, hence 3 fewer, with the new one at the
        // end. Raising a statue of rarity 1 from level 1 costs 100 × 1 × 2 = 200 diamonds. A deed
        // need not be affordable, since a refused one leaves the books as they were.
        return random.Next(6) switch
        {
            0 when group.Count == 4 => new(1045, Craft(group), (old, now) =>
                now.statue!.Count == old.statue!.Count - 3 && now.diamond == old.diamond && now.statue[^1].rarity == 2),
            1 => new(1035, new C_To_S_1035 { cat = 5, id = chosen.id }, (old, now) =>
                now.statue!.Count == old.statue!.Count - 1 && now.diamond >= old.diamond + 50),
            2 => new(1003, new C_To_S_1003 { cat = 8, value1 = 6010 }, (old, now) =>
                (now.tower![0].level, now.tower[0].exp) == (old.tower![0].level + 1, old.tower[0].exp - 10 - (5 * old.tower[0].level))),
            3 => new(1006, new C_To_S_1006 { id = 3001 }, (old, now) =>
                now.diamond == old.diamond - 50 && Count(now, 1010) == Count(old, 1010) + 1),
            4 => new(1017, new C_To_S_1017 { cat = 2, treasure_id = 1001, count = 2 }, (old, now) =>
                now.diamond <= old.diamond - 20 && Pieces(now) == Pieces(old) + 2),
            _ => new(1035, new C_To_S_1035 { cat = 3, id = chosen.id }, (old, now) =>
                now.statue!.Sum(statue => statue.level) == old.statue!.Sum(statue => statue.level) + 1
                && now.diamond == old.diamond - (100 * chosen.rarity * (chosen.level + 1))),
        };
    }

    private static int Count(in CustomUser player, int tid) => player.item!.Find(item => item.tid == tid).num;

    /// <summary>
    /// Counts worn and captured pieces together, so a new one is found in whichever list it lands.
    /// </summary>
    private static int Pieces(in CustomUser player) => player.equip!.Count + player.scratch!.Count;

    private static C_To_S_1045 Craft(List<Statue> four) => new()
    {
        crafts =
        [
            new()
            {
                main_msg_id = four[0].id,
                statue1_msg_id = four[1].id,
                statue2_msg_id = four[2].id,
                statue3_msg_id = four[3].id,
            },
        ],
    };
}
