/*
 * Follows currency that flies from a reward to the top bar, and the amounts the bar shows
 * meanwhile. The Prepare methods note what was gained and hold back the new amount,
 * PlayOnRewardClose starts the icons, and when the last one has landed User_BaseInfo_Changed tells
 * the bar to refresh. The constructor sets the user data first and then builds a bar with items
 * for user, red and blue diamonds. The tests count active icons and refresh events, and set
 * _refreshed to 0 where preparing has already sent some.
 */
using System.Numerics;
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class CurrencyFlyTests
{
    /// <summary>
    /// Comes to 1.71 seconds, by which time even a flight with 15 icons must be over.
    /// </summary>
    private const double LongestFlight = 0.28 + 0.12 + 0.65 + 14 * 0.04 + 0.1;

    private readonly UiScene _scene = new();
    private readonly SceneObject _bar;
    private int _refreshed;

    public CurrencyFlyTests()
    {
        // The experience is larger than an int can hold, which one of the tests needs to see the
        // shown amount capped.
        UserManager.SetUserData(new CustomUser { red_diamond = 120, exp = 5_000_000_000 });
        EventManager.addEvent(EventName.User_BaseInfo_Changed, () => _refreshed++);
        _bar = _scene.Read("bar", """
            <Object rect="0 0 720 80">
              <ComTop><topitemlist><Item>#user</Item><Item>#red</Item><Item>#blue</Item></topitemlist></ComTop>
              <Object name="user" rect="0 0 200 80"><ComTopItem type="UserInfo"/></Object>
              <Object name="red" rect="300 0 200 80"><ComTopItem type="RedDiamond" icon="#red/icon"/><Object name="icon" size="40 40"><Image/></Object></Object>
              <Object name="blue" rect="500 0 200 80"><ComTopItem type="BlueDiamond"/></Object>
            </Object>
            """).Make(_scene.Canvas.Object);
        _bar.Get<ComTop>()!.ShowInfo(ComTop.TopBarType.UserInfo, ComTop.TopBarType.RedDiamond, ComTop.TopBarType.BlueDiamond);
        Sprite sprite = new() { Name = "sign", Texture = new Texture("t", 1, 1, new byte[4]), Uv = default, Size = new Vector2(40) };
        _bar.Find("red/icon")!.Get<Image>()!.Sprite = sprite;
        _bar.Find("user")!.Add<Image>().Sprite = sprite;
    }

    private static CurrencyFlyManager Manager => CurrencyFlyManager.Instance!;

    /// <summary>
    /// Icons that have landed may stay under FlyRoot switched off, so only active ones are counted.
    /// </summary>
    private int Icons() => _scene.Canvas.Object.Find("CurrencyFlyOverlay/FlyRoot")!.Children.Count(icon => icon.ActiveSelf);

    /// <summary>
    /// The number of icons grows in steps at 100, 1000 and 10000, and 99 still gives 5. The item
    /// 2001 is no currency of the bar and must add none.
    /// </summary>
    [Theory]
    [InlineData(99, 5)]
    [InlineData(100, 8)]
    [InlineData(1000, 12)]
    [InlineData(10000, 15)]
    public void More_currency_flies_with_more_icons(int amount, int icons)
    {
        Manager.PrepareFromRewardItems([new Item { tid = 1001, num = amount }, new Item { tid = 2001, num = 1 }]);
        Manager.PlayOnRewardClose();
        Assert.Equal(icons, Icons());
        _scene.Run(LongestFlight);
        Assert.Equal(0, Icons());
    }

    [Fact]
    public void The_bar_shows_the_old_amounts_until_the_last_icon_has_landed()
    {
        // Rewards can close while the game stands still, so the flight must not depend on the
        // speed of the clock.
        _scene.World.Clock.Speed = 0;
        Manager.PrepareFromRewardItems([new Item { tid = 1001, num = 50 }, new Item { tid = 1003, num = 20000 }]);
        // The held amount is the 120 the user had when the reward was prepared, without the 50
        // that are coming.
        Assert.True(Manager.TryGetDeferredDisplay(CurrencyFlyType.RedDiamond, out var shown));
        Assert.Equal(120, shown);
        Manager.TryGetDeferredDisplay(CurrencyFlyType.Exp, out shown);
        // The 5,000,000,000 do not fit into the int of the display and are cut to 2,147,483,647
        // instead of wrapping round to a wrong number.
        Assert.Equal(int.MaxValue, shown);

        _refreshed = 0;
        Manager.PlayOnRewardClose(originScreenPoints: new Dictionary<CurrencyFlyType, Vector2> { [CurrencyFlyType.Exp] = new(100, 100) });
        _scene.Run(1.3);
        // The five red diamonds are there, the experience is still coming.
        Assert.InRange(Icons(), 1, 14);
        // The red icons have landed, but their amount stays held until the whole flight is over.
        // After 1.8 seconds both currencies are released together with a single refresh.
        Assert.True(Manager.ShouldDeferDisplay(CurrencyFlyType.RedDiamond));
        _scene.Run(0.5);
        Assert.False(Manager.ShouldDeferDisplay(CurrencyFlyType.RedDiamond));
        Assert.Equal(1, _refreshed);
        _scene.Run(0.5);
        // The icon in the bar moves in scale when something lands, and must end at its normal
        // size.
        Assert.Equal(Vector2.One, _bar.Find("red/icon")!.Scale);
    }

    /// <summary>
    /// Only the first case flies: the second is a loss, the third has no old amount to compare
    /// with, and 8001 is no currency.
    /// </summary>
    [Theory]
    [InlineData(1, 100L, 150L, true)]
    [InlineData(1, 120L, 100L, false)]
    [InlineData(1, null, 100L, false)]
    [InlineData(8001, 0L, 10L, false)]
    public void Only_gains_of_a_currency_fly(int category, long? before, long? after, bool flies)
    {
        List<ChangeInfo> change = [new ChangeInfo { cat = category, old1 = before, new1 = after }];
        Manager.PrepareFromChangeInfo(change);
        // Reporting the same change twice must not send a second refresh, so the count stays at 1.
        Manager.PrepareFromChangeInfo(change);
        Assert.Equal(flies, Manager.HasPending(CurrencyFlyType.RedDiamond));
        Assert.Equal(flies ? 1 : 0, _refreshed);
    }

    [Fact]
    public void Without_a_bar_the_new_amounts_show_at_once()
    {
        // Without an active bar the icons have no target, so none are made. Closing the reward
        // releases both currencies with one refresh.
        _bar.SetActive(false);
        Manager.PrepareFromRewardItems([new Item { tid = 1001, num = 50 }, new Item { tid = 1002, num = 50 }]);
        _refreshed = 0;
        Manager.PlayOnRewardClose();
        Assert.Equal((0, 1), (Icons(), _refreshed));
        Assert.False(Manager.ShouldDeferDisplay(CurrencyFlyType.BlueDiamond));
    }

    [Fact]
    public void Nothing_flies_on_to_a_player_who_has_logged_out()
    {
        Manager.PrepareFromRewardItems([new Item { tid = 1001, num = 50 }]);
        Manager.PlayOnRewardClose();
        _scene.Run(0.5);
        // At logout one reward is in the air and another is only prepared, so both states must be
        // cleared.
        Manager.PrepareFromRewardItems([new Item { tid = 1002, num = 50 }]);
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Equal((0, false), (Icons(), Manager.IsPlaying));
        // The next player sees what he has himself.
        Assert.False(Manager.ShouldDeferDisplay(CurrencyFlyType.RedDiamond) || Manager.ShouldDeferDisplay(CurrencyFlyType.BlueDiamond));

        Manager.PrepareFromRewardItems([new Item { tid = 1001, num = 100 }]);
        Manager.PlayOnRewardClose();
        // The manager works again after a logout. Eight icons are those for 100 red diamonds
        // alone, and blue ones left from before would add to them.
        Assert.Equal(8, Icons());
        _scene.Run(LongestFlight);
        Assert.Equal((0, false), (Icons(), Manager.IsPlaying));
    }
}
