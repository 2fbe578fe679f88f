/*
 * Checks how HeroManager asks the server for hero changes and what it does with the replies. The
 * constructor loads small tables, connects a scripted socket and sets a player with four heroes.
 * Each test then calls the manager, feeds a reply through Answer, and reads the result back from
 * the manager, the player's data or the list of sent messages. The services are static, so the
 * tests share a collection and do not run in parallel.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class HeroManagerTests
{
    private const int Fresh = 7001;
    private const int Rich = 7002;
    private const int Locked = 7003;
    private const int Highest = 7004;
    private const int Unknown = 7005;

    private readonly UiScene _scene = new();
    private readonly ScriptedSocket _socket;
    private readonly HeroManager _heroes = HeroManager.Instance;

    public HeroManagerTests()
    {
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        // The figures sit on the edge of what a rise costs. Fresh, rarity 2 and level 1, has 15
        // where the row for level 2 asks 16 under Hero2Exp; Rich, level 2, has exactly the 24 of
        // level 3; Locked, without a level, has exactly the 10 of level 1. Highest has no row
        // above it.
        TestTables.Load(
            ("CsvHero", "ID,Rarity\nint,int\n7001,2\n7002,2\n7003,1\n7004,3\n7005,1\n"),
            ("CsvExp", "ID,Hero1Exp,Hero2Exp,Hero3Exp\nint,int,int,int\n1,10,8,6\n2,20,16,12\n3,30,24,18\n"),
            ("CsvItem", "ID\nint\n1\n"));
        _socket = ScriptedSocket.Connect();
        UserManager.SetUserData(new CustomUser
        {
            hero =
            [
                new MsgHero { id = Fresh, level = 1, exp = 15, in_use = 1 }, new MsgHero { id = Rich, level = 2, exp = 24, is_new = true },
                new MsgHero { id = Locked, exp = 10 }, new MsgHero { id = Highest, level = 50, exp = 9999 },
            ],
            active_loadout_slot = 2,
            loadout_slots = [new LoadoutSlotView { slot_id = 2, hero_id = Fresh, is_active = true }],
        });
    }

    private IEnumerable<int> Sent => _socket.Sent.Select(static message => (int)message.Head.func_id);

    /// <summary>
    /// Single throws when no hero or more than one is marked, so reading this also checks that
    /// exactly one is in use.
    /// </summary>
    private int InUse => UserManager.Current!.Hero!.Single(static hero => hero.in_use == 1).id;

    private void Answer<T>(int id, T reply)
    {
        _socket.Answer(id, reply);
        // Runs one frame after the reply is queued, so that it has been handled before a test
        // asserts.
        World.Current.Frame(null);
    }

    /// <summary>
    /// The badge is 1 for a hero still without a level and 2 for one that can go higher. A hero who
    /// cannot rise brings up a toast and sends nothing.
    /// </summary>
    [Theory]
    [InlineData(Fresh, false, 0)]
    [InlineData(Rich, true, 2)]
    [InlineData(Locked, true, 1)]
    [InlineData(Highest, false, 0)]
    [InlineData(Unknown, false, 0)]
    public void Only_who_can_rise_is_asked_for_and_has_a_badge(int hero, bool canRise, int badge)
    {
        Assert.Equal(badge, RedPointManager.Instance.CheckRedPoint(RedPointType.Hero_Select_CanLevelUp, hero));
        _heroes.LevelUpHero(hero);
        Assert.Equal(canRise, Sent.Contains(1013));
        Assert.Equal(!canRise, UiManager.Instance.IsUiValid(UiConfig.UiToast));
    }

    [Fact]
    public void A_refused_level_changes_nothing_and_a_granted_one_shows_as_the_server_has_it()
    {
        _heroes.LevelUpHero(Rich);
        Answer(1013, new S_To_C_1013 { ret = 0, hero_info = [new MsgHero { id = Rich, level = 9 }] });
        Assert.Equal((2, 24), _heroes.GetHeroLevelAndExp(Rich));
        _heroes.LevelUpHero(Rich);
        // The reply also carries Locked at level 8, which must not be taken over. Rich comes
        // without exp, so 0 replaces the old 24.
        Answer(1013, new S_To_C_1013 { ret = 1, hero_info = [new MsgHero { id = Rich, level = 3 }, new MsgHero { id = Locked, level = 8 }] });
        Assert.Equal((3, 0), _heroes.GetHeroLevelAndExp(Rich));
        Assert.Equal((0, 10), _heroes.GetHeroLevelAndExp(Locked));
        Assert.Equal("+40%", _heroes.GetBaseSkillValueFinal(Rich));
    }

    [Fact]
    public void Another_hero_fights_as_soon_as_the_server_agrees()
    {
        _heroes.UseHero(Rich);
        Answer(1013, new S_To_C_1013 { ret = 0 });
        Assert.Equal((Fresh, Fresh), (_heroes.GetEquipHeroID(), InUse));
        _heroes.UseHero(Rich);
        Answer(1013, new S_To_C_1013 { ret = 1, hero_info = [new MsgHero { id = Rich, level = 2, exp = 24, in_use = 1 }] });
        Assert.Equal((Rich, Rich), (_heroes.GetEquipHeroID(), InUse));
        // Single also proves that the refused attempt sent no 1041; only the granted one did.
        Assert.Contains("\"hero_id\":7002", _socket.Sent.Single(static message => message.Head.func_id == 1041).Body);
    }

    [Fact]
    public void An_answer_that_comes_too_late_for_its_asker_still_counts()
    {
        // No request comes before this reply, yet it must still change the hero in use.
        Answer(1013, new S_To_C_1013 { ret = 1, hero_info = [new MsgHero { id = Locked, level = 1, in_use = 1 }] });
        Assert.Equal((Locked, Locked), (_heroes.GetEquipHeroID(), InUse));
    }

    [Fact]
    public void A_hero_is_new_until_the_player_has_looked()
    {
        var calls = 0;
        // Fresh is not marked new, so nothing is sent. For Rich the mark is gone once 1023 is
        // answered, and the callback has run once in all.
        _heroes.CheckNewHeroRedpoint(Fresh, _ => calls++);
        Assert.DoesNotContain(1023, Sent);
        _heroes.CheckNewHeroRedpoint(Rich, _ => calls++);
        Answer(1023, new S_To_C_1023 { ret = 1, item_id = Rich });
        Assert.Equal((1, false), (calls, _heroes.GetHeroInfo(Rich).is_new));
    }
}
