/*
 * Puts load on a server and measures how long its answers take. Players log in one after another;
 * when the last is in, their loops run side by side, each making four kinds of request in turn. A
 * loop disposes its player and keeps its own list of times, so nothing is shared until Measure
 * merges the lists into Figures.
 */
using System.Diagnostics;
using System.Net;
using MessageStruct;

namespace Server;

/// <summary>Many players at once, each with two requests a second.</summary>
public static class Crowd
{
    private const int Household = 10;

    private static readonly TimeSpan _pause = TimeSpan.FromMilliseconds(500);

    /// <summary>Any request that fails ends the measurement with an error.</summary>
    public static async Task<Figures> Measure(Uri server, int players, TimeSpan duration)
    {
        var entered = new List<SimulatedPlayer>(players);
        for (var i = 0; i < players; i++)
        {
            var home = new IPAddress([127, 0, 1, (byte)(i / Household)]);
            entered.Add(await SimulatedPlayer.Enter(server, $"crowd {i}", home));
        }
        // Spreads the first requests over one pause: of 100 players, number 50 starts 250 ms late.
        var times = await Task.WhenAll(entered.Select((player, i) => Play(player, _pause * i / players, duration)));
        return Figures.Of(times.SelectMany(list => list));
    }

    private static async Task<List<TimeSpan>> Play(SimulatedPlayer player, TimeSpan delay, TimeSpan duration)
    {
        using var _ = player;
        await Task.Delay(delay);
        var times = new List<TimeSpan>();
        var begin = Stopwatch.GetTimestamp();
        for (var turn = 0; Stopwatch.GetElapsedTime(begin) < duration; turn++)
        {
            var start = Stopwatch.GetTimestamp();
            var ret = (turn % 4) switch
            {
                0 => (await player.Ask(new C_To_S_1003 { cat = InventoryChange.Rename, value3 = $"N{turn % 1000}" })).ret,
                1 => (await player.Ask(new C_To_S_1040())).ret,
                2 => (await player.Ask(new C_To_S_1009())).ret,
                _ => (await player.Ask(new C_To_S_1002())).ret,
            };
            times.Add(Stopwatch.GetElapsedTime(start));
            if (ret != 1)
            {
                throw new InvalidOperationException($"A request of player {player.UserId} failed.");
            }
            // The wait for the answer counts towards the pause: after 120 ms it rests 380, after
            // 500 or more not at all.
            await Task.Delay(_pause - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } rest ? rest : TimeSpan.Zero);
        }
        return times;
    }
}
