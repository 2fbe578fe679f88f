/*
 * Follows hero and talent values from the screens into a running battle. The constructor waits for
 * the hall, changes the player on the server and lets the game read the profile anew, so every
 * test starts with a hero to raise, talent points and both pages open. The helpers then act by
 * taps: OpenBeaver expects the hall to be showing, ReadStats expects the hero's page, and Learn
 * expects the talents page. AbilityManager and UserManager tell when an action has taken effect.
 */
using Game;
using MessageStruct;
using Server;
using Tables;

namespace Playthrough.Tests;

/// <summary>A player looks after his heroes and talents, and takes what he reads there into his next battle.</summary>
public sealed class HeroTests : IDisposable
{
    private const int Beaver = 7003;
    private const int Stage = 1;
    /// <summary>
    /// Ends in the same number as Beaver; the two have to change together.
    /// </summary>
    private const string Card = "UiHeroSelect/root/list/cards/7003";

    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));

    public HeroTests()
    {
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            // Level 2 with 100 experience is enough for one step up and leaves some over, which
            // the first test reads as 70/40.
            visit.Player.Heroes.Save(new Collection.Entry(Beaver, Level: 2, Exp: 100, IsNew: true));
            // So far that heroes and talents are open.
            visit.Player.Campaign.Reached = new StageInfo { stage = 9 };
            visit.Player.Purse.Add(ItemIds.AbilityPoint, 3);
            visit.Player.Purse.Add(ItemIds.Diamond, 500);
        });
        // The changes above were made on the server only; without this the game would go on
        // showing the old profile.
        _player.Game.ReadProfile();
    }

    public void Dispose() => _player.Dispose();

    private static UserData User => UserManager.Current!;

    private string Stat(string name) => _player.TextOf($"UiHeroAttribute/root/stats/{name}/value");

    private string[] ReadStats()
    {
        _player.Tap("UiHeroShow:heroAttributeBtn");
        _player.WaitFor("UiHeroAttribute");
        // The order matters: the test picks attack as index 0 and health as index 3, and compares
        // the whole array with one built from the unit in battle.
        string[] stats = [Stat("attack"), Stat("speed"), Stat("range"), Stat("health"), Stat("critDamage"), Stat("critChance")];
        _player.Tap("UiHeroAttribute:closebtn");
        return stats;
    }

    private void OpenBeaver()
    {
        _player.Tap("UiHallMain:btnHero");
        _player.Tap($"{Card}/touch");
        _player.WaitFor("UiHeroShow");
    }

    private void Learn(int talent)
    {
        _player.Tap($"UiAbility/root/trees/pages/hero/nodes/{talent}");
        _player.Tap("UiAbilityContent:btnUpgrade");
        // The tap only asks for the talent. Waiting for its state keeps the next step from running
        // ahead of the answer.
        _player.WaitUntil(() => AbilityManager.Instance.GetAbilityNodeState(talent) == AbilityState.UNLOCKED, $"talent {talent}");
    }

    [Fact]
    public void What_a_raised_hero_and_a_learned_talent_promise_holds_in_the_next_battle()
    {
        OpenBeaver();
        var weak = ReadStats();
        _player.Tap("UiHeroShow:levelUpBtn");
        _player.WaitUntil(() => _player.TextOf("UiHeroShow:heroLevel") == "3", "the third level");
        // The step from level 2 to 3 took 30 of the 100, so 70 are left and 40 are needed for the
        // next. As 70 covers 40, the button for raising must still be offered.
        Assert.Equal("70/40", _player.TextOf("UiHeroShow:heroExpText"));
        Assert.NotNull(_player.Find("UiHeroShow:levelUpBtn"));
        _player.Tap("UiHeroShow:useBtn");
        // The choice is awaited in the user's data first and then as a mark on the card, so both
        // must agree before the list is closed.
        _player.WaitUntil(() => User.HeroInUse == Beaver, "the choice");
        _player.WaitFor($"{Card}/touch/inUse");
        _player.Tap("UiHeroSelect:closeBtn");

        _player.Tap("UiWindowBottomBar/bar/tabs/talents");
        Learn(101);
        Assert.Null(_player.Find("UiAbilityContent:btnUpgrade"));
        Learn(105);
        _player.Tap("UiWindowBottomBar/bar/tabs/home");
        OpenBeaver();
        var strong = ReadStats();
        // Read after the raise and both talents, so it differs from the values taken at the
        // beginning.
        Assert.NotEqual(weak[0], strong[0]);
        Assert.Equal("600", strong[3]);

        GameManager.Instance.RequestStartStage(
            Stage, static () => EventManager.sendEvent(EventName.System_In_GameScene, Stage, 0), null, isAd: false);
        // The hero appears some time after the stage is requested; until then there may be no
        // manager or no unit, and both cases simply keep the wait going.
        _player.WaitUntil(static () => RoleManager.Peek?.m_unit != null, "the hero in battle");
        var unit = RoleManager.Instance.m_unit!;
        Assert.Equal(Beaver, RoleManager.Instance.m_heroId);
        // Writes the unit's values the way the window does, so that text can be compared with
        // text: speed with one decimal, range with none, and the critical values, which are
        // fractions, times 100, so that 0.25 becomes 25%.
        string[] real =
        [
            unit.Attack.ToPlainIntegerString(), $"{unit.AttackSpeed:F1}", $"{unit.AttackRange:0}",
            unit.MaxHealthBig.ToPlainIntegerString(), $"{unit.CritDamage * 100:0}%", $"{unit.CritRate * 100:0}%",
        ];
        Assert.Equal(strong, real);
    }

    [Fact]
    public void Talents_are_forgotten_only_by_somebody_who_means_it()
    {
        _player.Tap("UiWindowBottomBar/bar/tabs/talents");
        // Taken before learning, so the later comparison asks for the full price back.
        var points = User.GetItemCount(ItemIds.AbilityPoint);
        Learn(101);
        _player.Tap("UiAbilityContent:btnForget");
        _player.Tap("UiTips:btnCancel");
        // A talent forgotten in spite of the cancelled question would change its state within this
        // second.
        _player.Game.Pass(1);
        Assert.Equal(AbilityState.UNLOCKED, AbilityManager.Instance.GetAbilityNodeState(101));

        _player.Tap("UiAbilityContent:btnForget");
        _player.Tap("UiTips:btnConfirm");
        _player.WaitUntil(() => AbilityManager.Instance.GetAbilityNodeState(101) == AbilityState.LOCK, "the talent to be forgotten");
        // Awaited separately from the state, since the points need not come back at the same
        // moment.
        _player.WaitUntil(() => User.GetItemCount(ItemIds.AbilityPoint) == points, "the talent points");
        Assert.Null(_player.Find("UiAbilityContent:btnForget"));
    }
}
