/*
 * Plays the hall of a whole game through a TestPlayer, by taps on named controls and by direct
 * calls to the game's managers. The test framework builds a new object for each test, so each one
 * starts in a fresh temporary folder with English chosen. The constructor goes through Enter,
 * which returns once UiHallMain is there. ComeBack ends that game and starts another in the same
 * folder, so a test can check what was stored. ServiceDesk and OtherPage at the end serve one test
 * each.
 */
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>What a player does in the hall: other pages, the menu, the settings and the languages.</summary>
public sealed class HallTests : IDisposable
{
    /// <summary>
    /// Outlives the single player: ComeBack starts the next game in it, which is how settings and
    /// language reach the second start.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("hall-").FullName;
    private TestPlayer _player;

    /// <summary>
    /// Enter sets _player itself; the assignment here only shows the compiler that the field is
    /// never left null.
    /// </summary>
    public HallTests() => _player = Enter(LanguageType.EN_US);

    public void Dispose()
    {
        // The game has to end before its folder can be deleted from under it.
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private TestPlayer Enter(LanguageType? language = null)
    {
        _player = new TestPlayer(_folder, preferences =>
        {
            // With null the stored language is left untouched, so ComeBack tests what the game
            // kept rather than what the test set.
            if (language is { } chosen)
            {
                preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)chosen);
            }
        });
        _player.WaitFor("UiHallMain");
        return _player;
    }

    private void ComeBack()
    {
        _player.Dispose();
        Enter();
    }

    private void Open(string button, string screen)
    {
        _player.Tap(button);
        _player.WaitFor(screen);
    }

    [Fact]
    public void Before_the_lessons_are_over_no_way_leads_past_them()
    {
        PageJumpUtil.Instance.JumpTo(7);
        _player.WaitForText("Opens after stage 4");
        // Page 7 is refused with a message, whereas page 1 leads out of the hall into stage 4001,
        // where the lessons of a new player go on.
        PageJumpUtil.Instance.JumpTo(1);
        _player.WaitFor("UiGameMain");
        Assert.Equal(4001, GameManager.Instance.CurStage);
        Assert.False(UiManager.Instance.HasUi(UiConfig.UiStageSelect) || UiManager.Instance.IsUiValid(UiConfig.UiAbility));
    }

    [Fact]
    public void The_story_is_told_in_the_same_way_to_a_second_player()
    {
        // Three tellings in all: the first is broken off by the pass button, the second runs to
        // its last picture, and the third must again begin with the images of the first. State
        // left behind by either kind of ending would show in the list.
        var first = Tell();
        _player.Tap("UiGuideOpening:btnPass");
        UiManager.Instance.Hide(UiConfig.UiGuideOpening);
        UiManager.Instance.Show<UiGuideOpening>(UiConfig.UiGuideOpening);
        _player.WaitUntil(() => _player.Find("UiGuideOpening:logo") != null, "the last picture");
        UiManager.Instance.Hide(UiConfig.UiGuideOpening);
        Assert.Equal(first, Tell());

        List<string> Tell()
        {
            UiManager.Instance.Show<UiGuideOpening>(UiConfig.UiGuideOpening);
            _player.Pass(0.1);
            // Inactive images are left out, so the list tells which pictures are visible after a
            // tenth of a second, not which ones the screen owns.
            return [.. _player.Find("UiGuideOpening")!.GetAllBelow<Image>(withInactive: false).Select(static image => image.Object.Path)];
        }
    }

    [Fact]
    public void News_have_a_large_button_each_time()
    {
        // Zero lets the first button pass at whatever scale it has; the second is then measured
        // against the first. A scale that shrank with each showing would fail in the second round.
        var size = 0f;
        foreach (var feature in (ReadOnlySpan<string>)["quest", "attendance"])
        {
            UiManager.Instance.Show<UiFeatureUnlock>(UiConfig.UiFeatureUnlock, news => news.Play(feature));
            var button = _player.WaitFor("UiFeatureUnlock:btnConfirm");
            // Both buttons are measured at the same moment, one second after they were found, so
            // that an animated scale can be compared.
            _player.Pass(1);
            Assert.True(button.WorldScale.X >= size, $"{feature}: {button.WorldScale.X} after {size}");
            size = button.WorldScale.X;
            _player.TapAt(button);
            // The next news is shown only after this one is gone, otherwise WaitFor could find the
            // old button.
            _player.WaitUntil(static () => !UiManager.Instance.IsUiValid(UiConfig.UiFeatureUnlock), "the end of the news");
        }
    }

    [Fact]
    public void The_player_finds_himself_and_what_he_owns()
    {
        var user = UserManager.Current!;
        user.SetBlueDiamond(0, 36_500);
        // The level is not set but follows from the experience: 30,000 reads as level 25. In the
        // same way 36,500 diamonds are shown as 36K, without the remaining 500.
        user.SetExp(0, 30_000);
        Assert.Equal(user.Name, _player.TextOf("UiHallMain/root/top/user/name"));
        Assert.Equal("25", _player.TextOf("UiHallMain/root/top/user/level"));
        Assert.Equal("36K", _player.TextOf("UiHallMain/root/top/currencies/blue"));
    }

    [Fact]
    public void The_chosen_hero_stands_in_the_hall()
    {
        UserManager.Current!.ChooseHero(7005);
        UserManager.Current!.SetHeroData([new MsgHero { id = 7001 }, new MsgHero { id = 7005, in_use = 1 }]);
        Assert.Equal("Role_7005_1", _player.Find("UiHallMain/land/hero/figure")!.Get<Image>()!.Sprite!.Name);
        Assert.Equal("item_7005", _player.Find("UiHallMain/root/top/user/face/head")!.Get<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void Loot_that_waits_shows_a_badge()
    {
        const string badge = "UiHallMain/root/loot/redpoint";
        Assert.Null(_player.Find(badge));
        // No time passes between setting the loot and looking for the badge, so the change must
        // reach the hall within the call. The empty list afterwards must take the badge away
        // again.
        UserManager.Current!.SetScratchData([new Equip { id = 1, tid = 2100, level = 1, rarity = 1, buff_id = 101 }]);
        Assert.NotNull(_player.Find(badge));
        UserManager.Current!.SetScratchData([]);
        Assert.Null(_player.Find(badge));
    }

    [Fact]
    public void An_offer_has_its_button_while_it_stands()
    {
        const string column = "UiHallMain/root/left/";
        _player.WaitFor(column + "starter");
        Assert.Null(_player.Find(column + "btn_growthPack@"));
        // The offer carries the moment of its end, not a duration: the seconds of the game world's
        // own clock plus 10. The computer's clock would not fit, because the test lets the world's
        // time pass.
        var soon = _player.World.Clock.Utc.ToUnixTimeSeconds() + 10;
        _player.Game.Host.Server!.Push(
            UserManager.Current!.UserId, new S_To_C_2005 { growth_pop = [new MsgGrowthPack { pack_id = 1, remain_time = soon }] });
        _player.WaitFor(column + "btn_growthPack@");
        _player.WaitUntil(() => _player.Find(column + "btn_growthPack@") is null, "the end of the offer");

        var next = _player.Find(column + "btn_onlineReward@")!;
        // The height is noted before the noAds button above disappears. The button below must then
        // move up by 118, the place that has become free.
        var place = next.Position.Y;
        UserManager.Current!.SetNoAds(0, 1, sendEvent: true);
        Assert.Null(_player.Find(column + "noAds"));
        // The layout closes the gap only as time passes; read at once, the position could still be
        // the old one.
        _player.Pass(0.1);
        Assert.Equal(118, next.Position.Y - place, 1);
    }

    [Fact]
    public void What_is_still_to_come_says_so()
    {
        _player.Tap("UiWindowBottomBar/bar/tabs/arena");
        _player.WaitForText("Coming soon");
        // The message has to last: it is still there after one second and gone after two.
        _player.Pass(1);
        Assert.Contains("Coming soon", _player.Texts);
        _player.Pass(1);
        Assert.DoesNotContain("Coming soon", _player.Texts);
        Assert.NotNull(_player.Find("UiHallMain"));
    }

    [Theory]
    [InlineData("UiHallMain:btnAbility")]
    [InlineData("UiWindowBottomBar:ability")]
    public void Talents_have_one_lock_for_both_ways(string way)
    {
        _player.Tap(way);
        _player.WaitForText("Opens after stage 4");
        // Gives a page that opens late the time to appear, so that its absence means something.
        _player.Pass(1);
        Assert.Null(_player.Find("UiAbility"));
        _player.Game.GiveEverything();
        Open(way, "UiAbility");
    }

    [Fact]
    public void The_bottom_bar_leads_to_other_pages_and_home()
    {
        // Talents open later.
        _player.Game.GiveEverything();
        // The template below names OtherPage as an element, and the reader can resolve it only
        // once the types of this assembly are registered.
        ComponentTypes.Register(typeof(OtherPage).Assembly);
        // The asset is stored under the bundle and name of UiAbility, so the talents tab takes its
        // usual way and arrives at OtherPage. This has to happen before Load asks the bundle for
        // it.
        AssetBundleManager.Instance.GetLocalBundle(UiConfig.UiAbility.bundleName).SetAsset(
            new TemplateReader(AssetPacks.Current, _player.World).Read(UiConfig.UiAbility.name, "<Object><OtherPage/></Object>"));
        UiManager.Instance.Load<OtherPage>(UiConfig.UiAbility);
        Open("UiWindowBottomBar/bar/tabs/talents", UiConfig.UiAbility.name);
        Assert.Null(_player.Find("UiHallMain"));
        Open("UiWindowBottomBar/bar/tabs/home", "UiHallMain");
        Assert.Null(_player.Find(UiConfig.UiAbility.name));
    }

    [Fact]
    public void Customer_service_opens_for_the_player_or_says_that_there_is_none()
    {
        Open("UiHallMain:btnMenu", "UiMenu");
        _player.Tap("UiMenu:btnService");
        _player.WaitForText("There is no customer service here");

        _player.Pass(1);
        ServiceDesk desk = new();
        // From here on the same button finds a shell that accepts the call, so no message is
        // needed.
        NativeBridge.Shell = desk;
        _player.Tap("UiMenu:btnService");
        // Asked joins operation and argument with a space. The doubled braces are an escape within
        // the interpolated string: the pattern asks for exactly ten digits in param3.
        Assert.Matches($"^openSigned param1={UserManager.Current!.UserId}&param3=[0-9]{{10}}&param4=2$", desk.Asked);
    }

    [Fact]
    public void Settings_hold_at_the_next_start()
    {
        Open("UiHallMain:btnMenu", "UiMenu");
        Open("UiMenu:btnSetting", "UiSetting");
        _player.Tap("UiSetting/root/settings/openMusic");
        _player.Tap("UiSetting:btnClose");
        Assert.Null(_player.Find("UiSetting"));
        _player.Tap("UiMenu:btnClose");
        Assert.Null(_player.Find("UiMenu"));

        ComeBack();
        // Checked twice, in the settings as loaded and on the screen. Sound, which was not
        // touched, must still be on, so a start that loses or switches off everything fails too.
        Assert.False(SettingsManager.CurrentSettings.openMusic);
        Open("UiHallMain:btnMenu", "UiMenu");
        Open("UiMenu:btnSetting", "UiSetting");
        Assert.Null(_player.Find("UiSetting/root/settings/openMusic/btnOn"));
        Assert.NotNull(_player.Find("UiSetting/root/settings/openSound/btnOn"));
    }

    [Fact]
    public void Another_language_reaches_every_open_screen_and_holds_at_the_next_start()
    {
        Open("UiHallMain:btnMenu", "UiMenu");
        Open("UiMenu:btnSetting", "UiSetting");
        Open("UiSetting:btnLanguages", "UiLanguages");
        // One language up.
        _player.Drag("UiLanguages:center", new System.Numerics.Vector2(0, 70));
        // The language is set and its texts are ready only when both conditions hold; texts read
        // earlier could still be English.
        _player.WaitUntil(() => LocalizedUtil.Instance is { IsReady: true, m_CurrentLanguage: LanguageType.FA_IR }, "Persian");
        Assert.Equal("زبان: فارسی", _player.TextOf("UiSetting:btnLanguages"));
        _player.Tap("UiLanguages:btnClose");
        _player.Tap("UiSetting:btnClose");
        Assert.Equal("تنظیمات", _player.TextOf("UiMenu:btnSetting"));
        _player.Tap("UiMenu:btnClose");
        Assert.Equal("خانه", _player.TextOf("UiWindowBottomBar/bar/tabs/home"));

        ComeBack();
        // ComeBack names no language, so Persian here can only come from what the folder has kept.
        Assert.Equal("شروع نبرد", _player.TextOf("UiHallMain:btnStartGame"));
    }

    [Fact]
    public void Every_tap_throws_up_stars()
    {
        // Fetched once, before the tap. The test asks which effects are active, not how many
        // exist: none before, one after the tap, none again half a second later.
        var effects = _player.Find("Taps/EffectRoot")!.Children;
        Assert.DoesNotContain(effects, effect => effect.ActiveSelf);
        _player.Tap("UiHallMain:btnHero");
        Assert.Single(effects, effect => effect.ActiveSelf);
        _player.Pass(0.5);
        Assert.DoesNotContain(effects, effect => effect.ActiveSelf);
    }

    [Fact]
    public void Logging_out_leads_to_the_login()
    {
        // The button is gone before its click is over.
        using ErrorLog log = new();
        Open("UiHallMain:btnMenu", "UiMenu");
        Open("UiMenu:btnSetting", "UiSetting");
        Open("UiSetting:btnLogout", "UiLogin");
        Assert.Null(_player.Find("UiHallMain"));
        Assert.Null(_player.Find("UiWindowBottomBar"));
        // The right screens are not enough: an error logged while the button vanishes under its
        // own click also fails the test.
        Assert.Empty(log.Errors);
    }
}

/// <summary>A platform that has customer service.</summary>
internal sealed class ServiceDesk : INativeShell
{
    /// <summary>
    /// Holds only the latest call, since each one overwrites it; empty until the first.
    /// </summary>
    public string Asked { get; private set; } = "";

    public int Call(string operation, string? argument)
    {
        Asked = $"{operation} {argument}";
        // Reports success to the game, which otherwise would have to tell the player that there is
        // no service.
        return NativeBridge.ResultAccepted;
    }
}

/// <summary>Stands in for a page of the hall.</summary>
public sealed class OtherPage : UiBase;
