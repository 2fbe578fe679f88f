/*
 * Checks the bar of currencies and player information at the top of a screen. The constructor
 * loads the items, the experience table and a player, and MakeBar builds a bar with one user slot
 * and three currency slots. Tests choose slots with ShowItems or ShowInfo, then change the player
 * through UserManager and expect the bar to follow by itself. Shown turns the active slots into
 * one string, so a single comparison covers their order, amounts and plus buttons.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class TopBarTests
{
    private const int Ruby = 1001;
    private const int Diamond = 1002;
    private const int Stamina = 1006;
    private const int TalentPoint = 1008;
    private const int Sword = 2100;

    private readonly UiScene _scene = new();

    public TopBarTests()
    {
        // Level n starts at (n - 1) * 100, so level 4 starts at 300 and the last row, 301, at
        // 30,000.
        var levels = Enumerable.Range(1, 301).Select(level => $"{level},{(level - 1) * 100}");
        TestTables.Load(
            ("CsvItem", $"ID,Type\nint,int\n{Ruby},1\n{Diamond},1\n1003,1\n{Stamina},1\n{TalentPoint},1\n{Sword},2\n"),
            ("CsvExp", "ID,Exp\nint,long\n" + string.Join('\n', levels)));
        // The text has to be registered before PrepareTextOnly runs, since the level label shows
        // it as "Max".
        Texts.Add<CsvLocalizedScript>("d009faee-3c8a-4da2-b05b-273e683da8df,满级,滿級,Max,آخر");
        LocalizedUtil.Instance.PrepareTextOnly();
        SetProfile();
    }

    /// <summary>
    /// Replaces the whole player, which also informs bars already on screen. The two diamonds are
    /// fields of their own, while stamina and talent points are counted in the item list.
    /// </summary>
    private static void SetProfile(long exp = 0, string name = "Ann") => UserManager.SetUserData(new CustomUser
    {
        name = name,
        red_diamond = 12,
        diamond = 34,
        exp = exp,
        item = [new Item { tid = Stamina, num = 40 }, new Item { tid = TalentPoint, num = 5 }],
    });

    /// <param name="ownItem">What the layout shows in the fourth slot.</param>
    private ComTop MakeBar(int ownItem = TalentPoint) => _scene.Read("bar", $"""
        <Object rect="0 0 720 80">
          <ComTop><topitemlist><Item>#user</Item><Item>#red</Item><Item>#blue</Item><Item>#other</Item></topitemlist></ComTop>
          <Object name="user">
            <ComUserInfo textName="#user/name" textLevel="#user/level" expProgressBar="#user/bar"/>
            <Object name="name"><Label/></Object><Object name="level"><Label/></Object><Object name="bar"><Image/></Object>
          </Object>
          <Object name="red"><ComTopItem type="RedDiamond" text="#red/text" addbtn="#red/add"/><Object name="text"><Label/></Object><Object name="add"/></Object>
          <Object name="blue"><ComTopItem type="BlueDiamond" text="#blue/text" addbtn="#blue/add"/><Object name="text"><Label/></Object><Object name="add"/></Object>
          <Object name="other">
            <ComTopItem type="OtherCurrency" itemId="{ownItem}" text="#other/text" addbtn="#other/add"/>
            <Object name="text"><Label/></Object><Object name="add"/>
          </Object>
        </Object>
        """).Make(_scene.Canvas.Object, active: true).Get<ComTop>()!;

    /// <summary>The slots shown, with their amounts; a plus behind those that lead to more.</summary>
    private static string Shown(ComTop bar) => string.Join(", ", bar.Object.Children.Where(slot => slot.ActiveSelf).Select(slot =>
        slot.Get<ComUserInfo>() != null
            ? "user"
            : $"{slot.Get<ComTopItem>()!.ItemId}: {slot.Find("text")!.Get<Label>()!.Text}{(slot.Find("add")!.ActiveSelf ? "+" : "")}"));

    [Fact]
    public void A_screen_chooses_its_slots_and_gets_those_of_the_layout_back()
    {
        var bar = MakeBar();
        Assert.Equal("", Shown(bar));
        // Before the fourth slot was ever shown.
        bar.ShowItems(Ruby, Diamond, Stamina);
        Assert.Equal("1001: 12+, 1002: 34+, 1006: 40", Shown(bar));
        // Stamina had borrowed the fourth slot, so asking for OtherCurrency must bring back the
        // layout's 1008. The value 9 matches no slot and is passed over, and the diamond slots,
        // not asked for now, disappear.
        bar.ShowInfo(ComTop.TopBarType.UserInfo, ComTop.TopBarType.OtherCurrency, (ComTop.TopBarType)9);
        Assert.Equal("user, 1008: 5", Shown(bar));
    }

    /// <summary>
    /// Sword has another item type and 9999 is not in the table, so both are skipped. Five
    /// currencies need two slots more than the layout has, and they appear in the order asked for.
    /// The amount of 1003 is the player's exp, here 250.
    /// </summary>
    [Theory]
    [InlineData(new[] { Ruby, Stamina }, "1001: 12+, 1006: 40")]
    [InlineData(new[] { Sword, 9999, Diamond }, "1002: 34+")]
    [InlineData(new[] { Stamina, TalentPoint, 1003, Ruby, Diamond }, "1006: 40, 1003: 250, 1008: 5, 1001: 12+, 1002: 34+")]
    public void Currencies_take_free_slots_and_new_ones_are_made_when_none_is_left(int[] items, string shown)
    {
        SetProfile(exp: 250);
        var bar = MakeBar();
        bar.ShowItems(items);
        Assert.Equal(shown, Shown(bar));
        // Asking again must reuse the slots already made; otherwise there would be duplicates.
        bar.ShowItems(items);
        Assert.Equal(shown, Shown(bar));
    }

    [Fact]
    public void Amounts_follow_the_player_but_wait_for_what_still_flies()
    {
        var bar = MakeBar();
        bar.ShowItems(Ruby, Stamina);
        UserManager.Current!.SetItemList([new Item { tid = Stamina, num = 35 }]);
        // The pending 10 is announced before the balance changes, so the bar keeps showing 12
        // until the flight has ended and then goes to 22. Stamina has nothing pending and changes
        // at once.
        CurrencyFlyManager.Instance!.PreparePending(CurrencyFlyType.RedDiamond, 10, displayValue: 12, Ruby);
        UserManager.Current!.SetRedDiamond(12, 22);
        Assert.Equal("1001: 12+, 1006: 35", Shown(bar));
        CurrencyFlyManager.Instance.PlayOnRewardClose();
        _scene.Run(3);
        Assert.Equal("1001: 22+, 1006: 35", Shown(bar));
    }

    /// <summary>
    /// 325 exp is level 4 with 25 of the 100 to the next level, hence 0.25. At 29,900 the level
    /// reads 300 with the bar already full, although the table has one more row.
    /// </summary>
    [Theory]
    [InlineData(0, "1", 0)]
    [InlineData(325, "4", 0.25)]
    [InlineData(29_900, "300", 1)]
    [InlineData(40_000, "Max", 1)]
    public void The_player_sees_name_level_and_the_way_to_the_next_one(long exp, string level, float part)
    {
        var bar = MakeBar();
        // The slot is shown before the profile changes, so the new name and level can only arrive
        // through an update.
        bar.ShowInfo(ComTop.TopBarType.UserInfo);
        SetProfile(exp, "Bea");
        var user = bar.Object.Find("user")!;
        Assert.Equal(("Bea", level, part), (
            user.Find("name")!.Get<Label>()!.Text, user.Find("level")!.Get<Label>()!.Text, user.Find("bar")!.Get<Image>()!.Fill));
    }
}
