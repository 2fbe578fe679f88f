/*
 * Runs the game's inventory code in one process with a real GameServer and checks that both end
 * with the same data, even when requests are refused. The constructor starts the server, puts a
 * socket that can refuse requests between the two, loads the tables and connects; a test then logs
 * in a new player and acts through InventoryManager. The game handles answers only while Step runs
 * frames, so whatever waits for the server goes through RunUntil. The game keeps its state in
 * singletons, so a new login replaces the player before it.
 */
using System.Diagnostics;
using CsCheck;
using Engine;
using Game;
using MessageStruct;
using Server;
using Tables;

namespace Playthrough.Tests;

/// <summary>The inventory against the real server, with quick players and refused requests.</summary>
public sealed class InventoryTests : IDisposable
{
    private static readonly string m_rules = Path.Combine(AppContext.BaseDirectory, "Rules");

    /// <summary>Things that the player of the rules owns or lacks.</summary>
    private static readonly int[] m_things = [2100, 2101, 2102, 4101, 6010, 6020, 6030, 12001, 12002];

    private readonly string _folder = Directory.CreateTempSubdirectory("inventory-").FullName;
    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly GameServer _server;
    private readonly InventoryManager _inventory;
    /// <summary>
    /// Tests replace this while the connection is open. The socket calls it through a lambda
    /// instead of holding the delegate itself, so a new rule counts from the next request on.
    /// </summary>
    private Func<int, bool> _refuses = _ => false;

    public InventoryTests()
    {
        _world = new World(_time);
        FreshStart.Prepare();
        _server = GameServer.Start(new GameServerOptions { DataFolder = _folder, ContentFolder = m_rules });
        GlobalData.ServerIp = _server.Address.ToString();
        // Has to be set before TryConnect below, or the connection would not be made through this
        // line.
        SocketManager.CreateSocket = address =>
            new DeafLine(address, _world.MainLoop, id => _refuses(id)) { Answer = """{"ret":0}""" };
        LocalBundle tables = new(AssetBundleName.CsvConfig);
        foreach (var file in Directory.GetFiles(Path.Combine(m_rules, "tables")))
        {
            tables.SetAsset(new TextAsset(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)));
        }
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, tables, null, null));
        ServerPush.Instance.Init();
        _inventory = InventoryManager.Instance;
        _inventory.Init();
        SocketManager.Instance.TryConnect();
        RunUntil(() => SocketManager.Instance.State == NetState.Connected);
    }

    /// <summary>What a player can do, quickly and in any order.</summary>
    private enum Act
    {
        Wear,
        Place,
        RaiseTower,
        Take,
        Discard,
        DiscardAll,
        PlaceStatue,
        RemoveStatue,
        SellStatues,
        CraftStatues,
        Look,
        Switch,
        Wait,
    }

    /// <summary>
    /// The server keeps its data in the folder, so the folder goes last, once the server has
    /// stopped.
    /// </summary>
    public void Dispose()
    {
        _world.NotifyQuitting();
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Whatever_is_refused_the_game_ends_with_what_the_server_has()
    {
        // Both bounds are inclusive: 0 to 8 covers the nine entries of m_things, and 0 to 5 covers
        // the five tower places, which count from 1, and a 0 that names none of them.
        var act = Gen.Select(Gen.Enum<Act>(), Gen.Int[0, 8], Gen.Int[0, 5], Gen.Bool);
        var acts = Gen.Select(act.Array[1, 12], Gen.Int);
        // One thread only, because all samples share the singletons, the connection and _refuses.
        // Any value of the variable, even an empty one where the platform keeps it, raises the
        // number of samples from 60 to 3000.
        acts.Sample(
            (steps, seed) =>
            {
                LogIn();
                var chance = new Random(seed);
                // Refuses about one request in three. 1001 and 1002, which LogIn and Profile send,
                // always pass, since the comparison needs their answers; they also draw no random
                // number.
                _refuses = id => id is not 1001 and not 1002 && chance.Next(3) == 0;
                foreach (var (what, thing, place, waits) in steps)
                {
                    Do(what, thing, place);
                    // With 0 no frame runs, so the next act comes before the game has handled any
                    // answer to this one.
                    Step(waits ? 3 : 0);
                }

                // The first answer ends all that was asked before it, the second what was saved because of it.
                Profile();
                var server = Profile();
                var game = UserManager.GetUserData(0)!;
                Assert.Equal(
                    Describe(server.equip, server.scratch, server.tower, server.statue, server.item, server.hero),
                    Describe(game.Equip, game.Scratch, game.Tower, game.Statue, game.ItemList, game.Hero));
                var worn = server.loadout_slots!.Find(slot => slot.is_active);
                Assert.Equal(worn.slot_id, game.ActiveLoadoutSlot);
                Assert.Equal(worn.equip_ids, _inventory.GetEquipent().Select(piece => piece.msgItemID));
                Assert.Equal(worn.tower_tids, _inventory.GetUseTowers().Select(tower => tower.ItemID));
                Assert.Equal(worn.statue_id, _inventory.GetEquipmentStatue().id);
            },
            threads: 1,
            iter: Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == null ? 60 : 3000);
    }

    [Fact]
    public void What_the_player_chose_stays_in_sight_until_the_server_has_it_too()
    {
        LogIn();
        _inventory.SetInventoryInUse(2101);
        _inventory.SetTowerInUse(1, 6030);
        _inventory.SetTowerInUse(2, 6010);
        _inventory.SetInventoryInUse(4101);
        var isSaved = false;
        // Asked after the four changes, so its answer marks the end of the wait.
        SocketManager.Instance.SendInTurn<S_To_C_1002>(EventName.Msg_GetUserData, () => new C_To_S_1002(), _ => isSaved = true);
        RunUntil(() =>
        {
            // Checked before every frame, so a choice that vanishes even briefly while the server
            // is still answering fails the test. Place 1 is the first entry: 6030 went to place 1
            // and stands at index 0.
            Assert.Equal([2101, 0, 4101, 0, 0], _inventory.GetEquipent().Select(piece => piece.ItemID));
            Assert.Equal([6030, 6010, 0, 0, 0], _inventory.GetUseTowers().Select(tower => tower.ItemID));
            return isSaved;
        });
        Assert.Equal([6030, 6010, 0, 0, 0], Profile().loadout_slots!.Find(slot => slot.is_active).tower_tids);
    }

    /// <summary>
    /// Writes each list as JSON on its own line, so one string comparison covers all fields, and
    /// the order of entries counts too.
    /// </summary>
    private static string Describe(params object?[] lists) => string.Join('\n', lists.Select(list => MessageJson.Write(list!)));

    /// <summary>
    /// Carries out one act without running a frame. The number picks from m_things and also serves
    /// as an index into the player's own lists; past their end ElementAtOrDefault gives an empty
    /// entry, so acts on things he does not have are tried as well. Wait has no case and does
    /// nothing.
    /// </summary>
    private void Do(Act act, int number, int place)
    {
        var user = UserManager.GetUserData(0)!;
        var thing = m_things[number];
        var statue = user.Statue!.ElementAtOrDefault(number).id;
        switch (act)
        {
            case Act.Wear:
                _inventory.SetInventoryInUse(thing);
                break;
            case Act.Place:
                _inventory.SetTowerInUse(place, thing);
                break;
            case Act.RaiseTower:
                _inventory.UpdateTowerLevel(thing);
                break;
            case Act.Take:
                _inventory.AwardCapture(user.Scratch!.ElementAtOrDefault(number).id);
                break;
            case Act.Discard:
                _inventory.DiscardCapture(user.Scratch!.ElementAtOrDefault(number).id);
                break;
            case Act.DiscardAll:
                _inventory.DiscardCaptureByRarity(place);
                break;
            case Act.PlaceStatue:
                _inventory.StatueControll(InventoryManager.StatueEquip, statue, 0, false, null);
                break;
            case Act.RemoveStatue:
                _inventory.StatueControll(InventoryManager.StatueCancelEquip, statue, 0, false, null);
                break;
            case Act.SellStatues:
                _inventory.StatueControll(InventoryManager.StatueSellAll, 0, place, false, null);
                break;
            case Act.CraftStatues:
                // Crafting takes one main statue and three others, so with fewer than four nothing
                // is sent.
                var four = user.Statue!.Take(4).Select(owned => owned.id).ToArray();
                if (four.Length == 4)
                {
                    MsgStatueCraft craft = new() { main_msg_id = four[0], statue1_msg_id = four[1], statue2_msg_id = four[2], statue3_msg_id = four[3] };
                    _inventory.CraftStatues([craft], null);
                }
                break;
            case Act.Look:
                _inventory.CheckNewItemRedpoint(thing, null);
                _inventory.CheckNewStatueRedpoint(user.Statue!.ElementAtOrDefault(number).tid, statue, null);
                break;
            case Act.Switch:
                LoadoutManager.Instance.SwitchLoadout(place, null);
                break;
        }
    }

    /// <summary>
    /// Lifts the refusals of the sample before, then enters with a fresh Guid, so that each call
    /// begins with a new player. The game's user data is then filled from the server's profile.
    /// </summary>
    private void LogIn()
    {
        _refuses = _ => false;
        var login = Ask<S_To_C_1001>(EventName.Msg_LoginResponse, new C_To_S_1001 { uuid = Guid.NewGuid().ToString(), client_version = "9.9.9" });
        Assert.True(login.ret == 1, login.info);
        (GlobalData.Instance.myUid, GlobalData.Instance.token) = (login.user_id, login.token);
        UserManager.SetUserData(Profile());
    }

    private CustomUser Profile() => Ask<S_To_C_1002>(EventName.Msg_GetUserData, new C_To_S_1002()).user!.Value;

    /// <summary>
    /// Sends a request in turn and runs frames until its callback has stored the reply. The reply
    /// is held as a nullable so that even a default answer counts as received.
    /// </summary>
    private T Ask<T>(EventName message, object request)
        where T : struct
    {
        T? reply = null;
        SocketManager.Instance.SendInTurn<T>(message, () => request, received => reply = received);
        RunUntil(() => reply != null);
        return reply!.Value;
    }

    /// <summary>
    /// Looks at the condition first and runs a frame only if it does not hold yet. The limit of 20
    /// seconds is real time, not the game's, so a lost answer fails the test instead of hanging it.
    /// </summary>
    private void RunUntil(Func<bool> done)
    {
        var patience = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(patience.Elapsed.TotalSeconds < 20, $"The connection is {SocketManager.Instance.State}.");
            Step(1);
        }
    }

    /// <summary>
    /// The game's clock moves by a fixed 0.001 a frame, while the short real sleep leaves the
    /// server's threads time to work. Zero frames do nothing.
    /// </summary>
    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _time.Advance(0.001);
            _world.Frame(null);
            Thread.Sleep(1);
        }
    }
}
