using System.Diagnostics;
using MessageStruct;

namespace Server;

/// <summary>Measures how long one player who owns five hundred things waits for a reply.</summary>
public static class RichPlayer
{
    private const int Items = 300;
    private const int Pieces = 100;

    /// <param name="server">A server of this process: the player's books are filled behind his back.</param>
    public static async Task<(Figures Profile, Figures Change)> Measure(GameServer server, int requests)
    {
        using var player = await SimulatedPlayer.Enter(server.Address, "rich player");
        server.Database.Do(sql =>
        {
            Fill(new Player(sql, player.UserId));
            return 0;
        });

        // Reads only whether it worked: what a client makes of the whole profile is not the server's time.
        var profile = await Time(requests, () => player.Ask<C_To_S_1002, S_To_C_1000>(1002, default));
        var change = await Time(requests, () =>
            player.Ask<C_To_S_1003, S_To_C_1003>(1003, new() { cat = InventoryChange.Rename, value3 = "Rich" }));
        return (profile, change);
    }

    private static void Fill(Player player)
    {
        for (var i = 0; i < Items; i++)
        {
            player.Purse.Add(20_000 + i, 1 + i);
        }
        for (var i = 0; i < Pieces; i++)
        {
            player.Wardrobe.Add(new Equip { tid = 2200 + i, level = 5, rarity = 3, buff_id = 1, equip_skill = [2, 3, 4] });
            player.Statues.Add(new Statue
            {
                tid = 12001,
                rarity = 3,
                buff_id = 1,
                statue_skill = [new() { skill_id = 2, up_count = 2, up_random_value = [1.5f, 0.5f] }],
            });
        }
    }

    private static async Task<Figures> Time<T>(int requests, Func<Task<T>> request)
    {
        // Only then the runtime has made its best code of the server.
        for (var i = 0; i < 3 * requests; i++)
        {
            await request();
        }
        var times = new List<TimeSpan>(requests);
        for (var i = 0; i < requests; i++)
        {
            var start = Stopwatch.GetTimestamp();
            await request();
            times.Add(Stopwatch.GetElapsedTime(start));
        }
        return Figures.Of(times);
    }
}
