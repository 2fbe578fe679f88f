/*
 * Plays the game's inventory, line-ups, heroes and abilities against a real server and checks that
 * both sides agree afterwards. ConnectedGame holds server and connection; the constructor adds the
 * tables and starts the managers, and Do turns an Act into a call on one of them.
 * CompareWithServer is the common end of the tests with random acts: it fetches the profile and
 * holds it against the game's own data. One test refuses requests at random, another lets a second
 * program act on the same account, and two check fixed sequences.
 */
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
    private static readonly string _rules = Path.Combine(AppContext.BaseDirectory, "Rules");

    /// <summary>Things that a new player by the folder Rules owns or lacks.</summary>
    private static readonly int[] _things = [2100, 2101, 2102, 4101, 6010, 6020, 6030, 12001, 12002];

    private readonly ConnectedGame _game;
    private readonly InventoryManager _inventory;
    /// <summary>
    /// Refuses nothing until a test replaces it. The game gets a lambda that reads the field anew
    /// for each request, so a replacement works without a new connection.
    /// </summary>
    private Func<int, bool> _refuses = _ => false;

    public InventoryTests()
    {
        _game = new ConnectedGame(_rules, id => _refuses(id));
        LocalBundle tables = new(AssetBundleName.CsvConfig);
        foreach (var table in TableText.InFolder(Path.Combine(_rules, "tables")))
        {
            tables.SetAsset(new TextAsset(table.Name, table.Text));
        }
        Assert.True(CsvConfigManager.TryLoadCsvBundle(AssetBundleName.CsvConfig, tables, null, null));
        ServerPush.Instance.Init();
        _inventory = InventoryManager.Instance;
        _inventory.Init();
        AbilityManager.Instance.Init();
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
        ReadSets,
        RaiseHero,
        UseHero,
        LookAtHero,
        Learn,
        Forget,
        Wait,
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whatever_is_refused_the_game_ends_with_what_the_server_has()
    {
        // The bounds are inclusive. 0 to 8 fits the nine entries of _things; 0 to 5 also yields
        // numbers that name no tower place or line-up, such as 0, since both count from 1.
        var act = Gen.Select(Gen.Enum<Act>(), Gen.Int[0, 8], Gen.Int[0, 5], Gen.Bool);
        var acts = Gen.Select(act.Array[1, 12], Gen.Int);
        // Counts on across samples, which run on a single thread.
        var players = 0;
        acts.Sample(
            (steps, seed) =>
            {
                // The rule of the sample before must not touch the login.
                _refuses = _ => false;
                // Takes effect at samples 90, 180 and so on, so a passing short run of 60 never
                // restarts the server.
                if (++players % 90 == 0)
                {
                    // It lets in only so many new players at a time.
                    _game.RestartServer();
                }
                _game.LogIn();
                // Do aims at hero 7001 or 7002, and this gives the player the second one. It is
                // written straight into the server, where the game does not notice it, so the
                // profile is read again right after.
                _game.Server.Change(UserManager.Current!.UserId, static visit =>
                    visit.Player.Heroes.Save(new Collection.Entry(7002, Level: 1, Exp: 40, IsNew: true)));
                UserManager.SetUserData(_game.Profile());
                var chance = new Random(seed);
                // 1001 and 1002 are let through without drawing a number; each other request has a
                // chance of one in three to be refused.
                _refuses = id => id is not 1001 and not 1002 && chance.Next(3) == 0;
                foreach (var (what, thing, place, waits) in steps)
                {
                    Do(what, thing, place);
                    // Zero frames leave the answers unhandled, so the next act meets a game that
                    // is still waiting.
                    _game.Run(waits ? 3 : 0);
                }

                CompareWithServer();
            },
            threads: 1,
            iter: Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 3000 : 60);
    }

    /// <summary>Each takes the account from the other, whose requests may still be on their way.</summary>
    [Fact]
    public async Task Two_programs_on_one_account_win_nothing()
    {
        var rounds = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1" ? 80 : 12;
        for (var seed = 0; seed < rounds; seed++)
        {
            Random chance = new(seed);
            // The seed is part of the name, so each round has an account of its own, and all later
            // logins of that round reach the same one.
            var device = $"shared {seed}";
            _game.LogIn(device);
            var first = _game.Profile();
            for (var turn = 0; turn < 3; turn++)
            {
                DoSomething(chance);
                // Enters while requests of the game may be under way. It is disposed only at the
                // end of the turn, so it is still there when the game comes back.
                using var other = await SimulatedPlayer.Enter(_game.Server.Address, device);
                for (var i = chance.Next(5); i > 0; i--)
                {
                    DoSomething(chance);
                    await AskSomething(other, chance);
                }
                _game.ComeBack(device);
            }
            DoSomething(chance);
            var last = CompareWithServer();
            // The worth may fall, as things cost diamonds, but never rise above the start. Pieces
            // must come out exactly equal, because Pieces counts what was spent as well.
            Assert.InRange(Worth(last), 0, Worth(first));
            Assert.Equal(Pieces(first), Pieces(last));
        }
    }

    [Fact]
    public void What_the_player_chose_stays_in_sight_until_the_server_has_it_too()
    {
        _game.LogIn();
        _inventory.SetInventoryInUse(2101);
        _inventory.SetTowerInUse(1, 6030);
        _inventory.SetTowerInUse(2, 6010);
        _inventory.SetInventoryInUse(4101);
        _game.RunUntil(() =>
        {
            // Holds at every check until no request is waiting, so an answer to an earlier change
            // must not hide a later choice even for a frame.
            Assert.Equal([2101, 0, 4101, 0, 0], _inventory.GetEquipent().Select(piece => piece.ItemID));
            Assert.Equal([6030, 6010, 0, 0, 0], _inventory.GetUseTowers().Select(tower => tower.ItemID));
            return !SocketManager.Instance.IsWaiting;
        });
        Assert.Equal([6030, 6010, 0, 0, 0], _game.Profile().loadout_slots!.Find(slot => slot.is_active).tower_tids);
    }

    [Fact]
    public void Changes_go_into_the_line_up_for_which_they_were_made()
    {
        _game.LogIn();
        _inventory.SetTowerInUse(1, 6030);
        _inventory.SetTowerInUse(2, 6010);
        // Follows without a frame in between, so the two tower changes have had no answer when the
        // line-up changes. They must still end up in the first one, and the piece chosen
        // afterwards only in the second.
        LoadoutManager.Instance.SwitchLoadout(2, null);
        _inventory.SetInventoryInUse(2101);
        var sets = CompareWithServer().loadout_slots!;
        Assert.Equal([6030, 6010, 0, 0, 0], sets[0].tower_tids);
        // Line-ups count from 1: number 2 is the entry at index 1.
        Assert.Equal([false, true, false], sets.Select(static set => set.is_active));
        Assert.Equal(2101, _inventory.GetEquipent()[0].ItemID);
        Assert.NotEqual(sets[0].equip_ids![0], sets[1].equip_ids![0]);
    }

    /// <summary>In diamonds: what the player has and what his statues would bring.</summary>
    private static long Worth(CustomUser user) => user.diamond + user.statue!.Sum(static statue =>
        (statue.rarity == 1 ? 50 : 80) + (statue.rarity == 1 ? 100 : 200) * statue.level * (statue.level + 1) / 4);

    /// <summary>Those of towers and heroes, and the talent points, each with what was spent of them.</summary>
    private static (int, int, int) Pieces(CustomUser user) =>
    (
        user.tower!.Sum(static tower => tower.exp + CostOfLevels(tower.level, CsvConfigManager.GetTowerUpgradeCost)),
        user.hero!.Sum(static hero => hero.exp + CostOfLevels(hero.level, CsvConfigManager.GetHeroUpgradeCost)),
        user.item!.Find(static item => item.tid == ItemIds.AbilityPoint).num
            + user.ability!.Sum(static id => CsvConfigManager.GetConfig<CsvAbilityTree>(id)?.CostItem?.FirstOrDefault()?[1] ?? 0)
    );

    /// <summary>
    /// Adds up the cost of steps 1 to level: level 3 gives cost(1, 1) + cost(2, 1) + cost(3, 1),
    /// and level 0 gives 0. Going up one level must therefore take exactly the cost of the new
    /// level from the pieces.
    /// </summary>
    private static int CostOfLevels(int level, Func<int, int, int> cost) => Enumerable.Range(1, level).Sum(step => cost(step, 1));

    /// <summary>
    /// Does one to four acts in a row without running a frame.
    /// </summary>
    private void DoSomething(Random chance)
    {
        for (var i = chance.Next(4); i >= 0; i--)
        {
            // The upper bound is exclusive, so Wait is never drawn. It has to stay the last member
            // of Act, or the acts after it would be left out.
            Do((Act)chance.Next((int)Act.Wait), chance.Next(9), chance.Next(6));
        }
    }

    /// <summary>What brings or costs something, with the same things that the game in front of the player may be asking for.</summary>
    private static async Task AskSomething(SimulatedPlayer other, Random chance)
    {
        // Taken from the game's data, not from the other program's, so both may go for the same
        // statue. Past the end of the list the entry is empty.
        var user = UserManager.Current!;
        var statue = user.Statue!.ElementAtOrDefault(chance.Next(5)).id;
        switch (chance.Next(6))
        {
            case 0:
                await other.Ask(new C_To_S_1035 { cat = StatueChange.StatueSell, id = statue });
                break;
            case 1:
                await other.Ask(new C_To_S_1035 { cat = StatueChange.StatueUpgrade, id = statue });
                break;
            case 2:
                await other.Ask(new C_To_S_1003 { cat = InventoryChange.RaiseTower, value1 = 6010 });
                break;
            case 3:
                await other.Ask(new C_To_S_1022 { cat = 1, ability_id = 2 });
                break;
            case 4:
                await other.Ask(new C_To_S_1022 { cat = 2 });
                break;
            case 5:
                await other.Ask(new C_To_S_1013 { cat = 1, hero_id = 7001 });
                break;
        }
    }

    /// <summary>
    /// Compares what the game believes with a freshly fetched profile, and returns that profile so
    /// that callers can check more of it. The worn line-up is compared through the managers, since
    /// that is what the player sees.
    /// </summary>
    private CustomUser CompareWithServer()
    {
        var server = _game.Profile();
        var game = UserManager.Current!;
        Assert.Equal(
            Describe(server.equip, server.scratch, server.tower, server.statue, server.item, server.hero, server.ability),
            Describe(game.Equip, game.Scratch, game.Tower, game.Statue, game.ItemList, game.Hero, game.Ability));
        // Everything below concerns the active line-up only: pieces are matched by their own ids,
        // towers by their kind.
        var worn = server.loadout_slots!.Find(slot => slot.is_active);
        Assert.Equal(worn.slot_id, game.ActiveLoadoutSlot);
        Assert.Equal(worn.hero_id, HeroManager.Instance.GetEquipHeroID());
        Assert.Equal(worn.equip_ids, _inventory.GetEquipent().Select(piece => piece.msgItemID));
        Assert.Equal(worn.tower_tids, _inventory.GetUseTowers().Select(tower => tower.ItemID));
        Assert.Equal(worn.statue_id, _inventory.GetEquipmentStatue().id);
        return server;
    }

    /// <summary>
    /// One line of JSON for each list, so a difference in any written field or in the order of
    /// entries shows up in the failed assertion.
    /// </summary>
    private static string Describe(params object?[] lists) => string.Join('\n', lists.Select(list => MessageJson.Write(list!)));

    /// <summary>
    /// Makes one call and runs no frame. The number must be 0 to 8 for every act, because _things
    /// is read before the case is chosen. Statues and captures come from what the game holds at
    /// this moment, and an index past the end gives an empty entry. Wait matches no case.
    /// </summary>
    private void Do(Act act, int number, int place)
    {
        var user = UserManager.Current!;
        var thing = _things[number];
        var statue = user.Statue!.ElementAtOrDefault(number).id;
        // Even numbers give 7001, odd ones 7002.
        var hero = 7001 + number % 2;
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
                _inventory.StatueControll(StatueChange.StatueEquip, statue, 0, false, null);
                break;
            case Act.RemoveStatue:
                _inventory.StatueControll(StatueChange.StatueCancelEquip, statue, 0, false, null);
                break;
            case Act.SellStatues:
                _inventory.StatueControll(StatueChange.StatueSellAll, 0, place, false, null);
                break;
            case Act.CraftStatues:
                // The first four owned statues, one as the main one; with fewer the act does
                // nothing.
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
            case Act.ReadSets:
                LoadoutManager.Instance.RequestAllLoadouts(null);
                break;
            case Act.RaiseHero:
                HeroManager.Instance.LevelUpHero(hero);
                break;
            case Act.UseHero:
                HeroManager.Instance.UseHero(hero);
                break;
            case Act.LookAtHero:
                HeroManager.Instance.CheckNewHeroRedpoint(hero, null);
                break;
            case Act.Learn:
                // Even numbers give ability 2, odd ones 3.
                AbilityManager.Instance.UpgradeAbility(2 + number % 2);
                break;
            case Act.Forget:
                AbilityManager.Instance.ForgetAllAbility();
                break;
        }
    }
}
