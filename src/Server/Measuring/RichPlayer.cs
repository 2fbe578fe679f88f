using System.Diagnostics;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>A player who owns five hundred things: what his bag looks like, and how long he waits for a reply.</summary>
public static class RichPlayer
{
    private const int Things = 500;
    private const int StageReached = 12;

    /// <param name="server">A server of this process: the player's books are filled behind his back.</param>
    public static async Task<(Figures Profile, Figures Change)> Measure(GameServer server, int requests)
    {
        using var player = await SimulatedPlayer.Enter(server.Address, "rich player");
        Fill(server, player.UserId);

        // Reads only whether it worked: what a client makes of the whole profile is not the server's time.
        var profile = await Time(requests, () => player.Ask<S_To_C_1000>(1002, new C_To_S_1002()));
        var change = await Time(requests, () =>
            player.Ask(new C_To_S_1003 { cat = InventoryChange.Rename, value3 = "Rich" }));
        return (profile, change);
    }

    /// <summary>
    /// Gives a player something of everything, at all levels and rarities, and statues until there are five hundred things. He has come so
    /// far that every part of the game is open. His game knows of it once it asks for the profile again.
    /// </summary>
    public static void Fill(GameServer server, int userId) => server.Change(userId, visit =>
    {
        var things = visit.Tables.Rows<CsvItem>().ToList();
        for (var i = 0; i < things.Count; i++)
        {
            Give(visit, things[i].ID, i);
        }
        var statues = things.FindAll(static thing => ItemKind.Of(thing.ID) == ItemType.Statue);
        for (var i = things.Count; i < Things && statues.Count > 0; i++)
        {
            Give(visit, statues[i % statues.Count].ID, i / statues.Count);
        }
        Dress(visit.Player);
        visit.Player.Campaign.Reached = new StageInfo { stage = StageReached, wave = 3 };
    });

    /// <summary>Opens the stages up to this one.</summary>
    public static void LetReach(GameServer server, int userId, int stage) =>
        server.Change(userId, visit => visit.Player.Campaign.Reached = new StageInfo { stage = stage });

    private static void Dress(Player player)
    {
        var loadout = player.Loadouts.Active() with { statue_id = player.Statues.List()[^1].id };
        foreach (var piece in player.Wardrobe.Bag())
        {
            loadout.equip_ids![ItemKind.EquipmentSlot(piece.tid)] = piece.id;
        }
        player.Loadouts.Save(loadout);
    }

    private static void Give(Visit visit, int tid, int number)
    {
        var level = 1 + number % 12;
        switch (ItemKind.Of(tid))
        {
            case ItemType.Tower:
                Collect(visit.Player.Towers, tid, number % 5 == 0, level, number);
                break;
            case ItemKind.Hero:
                Collect(visit.Player.Heroes, tid, number % 3 == 0, level, number);
                break;
            case ItemType.Currency:
                visit.Give(tid, 1_250 * (1 + number * number % 31), rarity: 0);
                break;
            case ItemType.Statue:
                visit.Give(tid, number % 4, rarity: 1 + number % 8 / 2);
                break;
            default:
                visit.Give(tid, level, rarity: 1 + number % 8);
                if (number % 5 == 0)
                {
                    // A second one of its kind waits with the loot.
                    visit.Give(tid, level + 2, rarity: 1 + (number + 1) % 8);
                }
                break;
        }
    }

    /// <param name="isLocked">Holds a single piece, unless the player had it before.</param>
    private static void Collect(Collection collection, int tid, bool isLocked, int level, int number) => collection.Save(
        isLocked && collection.Find(tid) is null ? new(tid, Level: 0, Exp: 1, IsNew: false) : new(tid, level, Exp: number % 50, IsNew: number % 7 == 0));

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
