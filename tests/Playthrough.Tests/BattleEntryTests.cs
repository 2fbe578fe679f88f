/*
 * Drives a whole client and its server along the ways between login, hall and battle, and checks
 * scene, entry state, open screens and stamina at the end. The usual path waits for the hall,
 * starts a stage, lets the entry get to a chosen moment, disturbs it there and waits until things
 * have settled. Requests and loading go on while the test passes time, so the waits decide where a
 * disturbance falls. The state that is checked lives in the game's singletons, while each test
 * drives it with a player of its own.
 */
using Engine.Tests;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The ways from login and hall into a battle and back. What happens on the field is not their concern.</summary>
public sealed class BattleEntryTests : IDisposable
{
    /// <summary>The only one that lets in a new player.</summary>
    private const int FirstStage = 4001;

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// Read afresh on each use, so that waits can poll it.
    /// </summary>
    private static (SceneType Scene, BattleEntryState Entry) Where => (GlobalData.Instance.CurScene, GameManager.Instance.EntryState);

    /// <summary>
    /// The client's own count. It throws while nobody is logged in, so a wait that spans a logout
    /// has to check Current first.
    /// </summary>
    private static int Stamina => UserManager.Current!.GetItemCount(ItemIds.Stamina);

    /// <summary>
    /// Changes the server's record. Tests that compare amounts read the profile afterwards, so that
    /// the client counts from the same number.
    /// </summary>
    private void ReachFirstStage() => _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
    {
        visit.Player.Campaign.Reached = new StageInfo { stage = 1 };
        // With so much none comes back by itself.
        visit.Player.Purse.Add(ItemIds.Stamina, 100);
    });

    /// <summary>
    /// The callback sends the event that leads into the battle, with the same stage as the request.
    /// </summary>
    private static void StartStage(int stage) => GameManager.Instance.RequestStartStage(
        stage, () => EventManager.sendEvent(EventName.System_In_GameScene, stage, 0), null, isAd: false);

    [Fact]
    public void A_battle_is_entered_once_and_left_for_the_hall()
    {
        _player.Tap("UiHallMain:btnStartGame");
        UiManager.Instance.Show(UiConfig.UiSetting);
        // A second request while the one from the button is still under way; both together may
        // lead to one battle only.
        StartStage(FirstStage);
        _player.WaitFor("UiGameMain");
        Assert.Null(_player.Find("UiSetting"));
        // The event that StartStage's callback has already sent. Repeated, it must leave the
        // running battle as it is.
        EventManager.sendEvent(EventName.System_In_GameScene, FirstStage, 0);
        Assert.Equal((SceneType.Game, BattleEntryState.InBattle), Where);
        Assert.Null(_player.Find("UiHallMain"));

        // The higher speed must end with the battle: in the hall the clock has to run at 1 again.
        GlobalData.Instance.SetFastSpeed();
        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
        _player.WaitFor("UiHallMain");
        Assert.Equal((SceneType.Hall, BattleEntryState.Idle), Where);
        Assert.Null(_player.Find("UiGameMain"));
        Assert.Equal(1, _player.World.Clock.Speed);
    }

    [Fact]
    public void Behind_the_screens_stand_the_land_while_loading_a_wall_in_the_hall_and_nothing_in_a_battle()
    {
        // The land is there only while loading, so it has to be looked for before the wait for the
        // hall.
        _player.WaitFor("SampleScene/land");
        Assert.Null(_player.Find("SampleScene/wall"));
        _player.WaitFor("UiHallMain");
        _player.WaitFor("SampleScene/wall");
        Assert.Null(_player.Find("SampleScene/land"));
        StartStage(FirstStage);
        _player.WaitFor("UiGameMain");
        Assert.Null(_player.Find("SampleScene/wall"));
        Assert.Null(_player.Find("SampleScene/land"));
    }

    [Fact]
    public void Who_does_not_want_to_wait_for_the_battle_stays_in_the_hall()
    {
        _player.WaitFor("UiHallMain");
        StartStage(FirstStage);
        _player.WaitFor("WaitMask");
        UiToast.ShowText(CommonTextKeys.GeneralError);
        using ErrorLog log = new();
        LoadingManager.Instance.CancelLoadBattleAssets();
        // Cancelling need not settle the entry at once, and the second start below should meet an
        // idle one.
        _player.WaitUntil(() => Where.Entry == BattleEntryState.Idle, "the end of the load");
        Assert.Empty(log.Errors);
        Assert.NotNull(_player.Find("UiHallMain"));
        StartStage(FirstStage);
        _player.WaitFor("UiGameMain");
    }

    /// <summary>Perhaps he does not want to: somebody else has taken over his account.</summary>
    [Theory]
    [InlineData(BattleEntryState.RequestingStage)]
    [InlineData(BattleEntryState.LoadingBattleAssets)]
    [InlineData(BattleEntryState.InitializingBattle)]
    public void Who_is_logged_out_on_the_way_into_a_battle_finds_the_login_and_can_fight_again(BattleEntryState moment)
    {
        _player.WaitFor("UiHallMain");
        StartStage(FirstStage);
        // A short state can pass between two looks, so later ones count too: InitializingBattle
        // also ends the wait for LoadingBattleAssets. This relies on the enum's values rising in
        // the order of entry.
        _player.WaitUntil(() => Where.Entry >= moment, moment.ToString());
        using ErrorLog log = new();
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiHallMain");
        Assert.Empty(log.Errors);
        Assert.Equal((SceneType.Hall, BattleEntryState.Idle), Where);
        Assert.Null(_player.Find("UiExtraGains"));
        StartStage(FirstStage);
        _player.WaitFor("UiGameMain");
    }

    [Fact]
    public void A_battle_that_nobody_waits_for_any_more_leads_nobody_past_the_login()
    {
        _player.WaitFor("UiHallMain");
        StartStage(FirstStage);
        _player.WaitFor("WaitMask");
        LoadingManager.Instance.CancelLoadBattleAssets();
        LoginManager.Instance.ReturnToInitialLogin();
        // The cancelled load still runs to its end, and only after that could something left over
        // from it open the battle. The extra 0.1 seconds give it the time to do so.
        _player.WaitUntil(static () => AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.Battle), "the end of the load");
        _player.Pass(0.1);
        Assert.Equal(SceneType.Loading, Where.Scene);
    }

    /// <summary>In an edition that fetches them late, the packs take their time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_comes_while_packs_for_somebody_before_him_are_on_their_way_fights_with_them_or_stays_in_the_hall(bool fights)
    {
        // Taken from the built content, which therefore has to exist before this test runs.
        var pack = File.ReadAllBytes(Path.Combine(TestPlayer.Repository, "out", "content", "Battle.pack"));
        var downloads = 0;
        TaskCompletionSource mayGo = new();
        using LoopbackServer server = new();
        // Each request is counted and then held until mayGo is set, so the test decides when the
        // pack arrives.
        server.OnRequest = async context =>
        {
            downloads++;
            await mayGo.Task;
            await context.Response.OutputStream.WriteAsync(pack);
        };
        // Goes to the front, so that Battle is looked up here before the catalogs already
        // registered.
        ContentCatalog.Registered.Insert(
            0, new ContentCatalog(new Dictionary<string, BundleLocation> { ["Battle"] = new($"http://127.0.0.1:{server.Port}/battle") }));
        _player.WaitFor("UiHallMain");
        StartStage(FirstStage);
        _player.WaitUntil(() => downloads == 1, "the download");
        ReachFirstStage();
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiHallMain");
        using ErrorLog log = new();
        if (fights)
        {
            // Another stage than the first player's, so that CurStage tells whose battle began: 1,
            // not 4001.
            StartStage(1);
            _player.WaitFor("WaitMask");
        }
        mayGo.SetResult();
        _player.WaitUntil(static () => AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.Battle), "the packs");
        if (fights)
        {
            _player.WaitFor("UiGameMain/picks");
            Assert.Equal(1, GameManager.Instance.CurStage);
        }
        else
        {
            // Time for the first player's battle to turn up, if his request were still alive.
            _player.Pass(1);
            Assert.NotNull(_player.Find("UiHallMain"));
        }
        Assert.Empty(log.Errors);
        // A second request for the battle has to join the download under way instead of starting
        // its own.
        Assert.Equal(1, downloads);
    }

    /// <summary>With his last stamina he could not begin another one.</summary>
    [Theory]
    [InlineData("logout")]
    [InlineData("lost answer")]
    [InlineData("no patience")]
    public void Who_does_not_get_into_a_battle_has_paid_nothing(string why)
    {
        DeafLine line = null!;
        // Has to be in place before the client connects. A reconnection makes a new line, which
        // loses no answers.
        SocketManager.CreateSocket = address => line = new DeafLine(address, _player.World.MainLoop, static _ => false);
        _player.WaitFor("UiHallMain");
        ReachFirstStage();
        _player.Game.ReadProfile();
        var before = Stamina;
        line.LosesAnswer = id => id == (int)EventName.Msg_StartGame && why == "lost answer";
        StartStage(1);
        // The price must be seen to go first, or stamina that was never taken would pass for
        // stamina given back.
        _player.WaitUntil(() => Stamina == before - 1, "the price");
        var since = _player.World.Clock.RealTime;
        switch (why)
        {
            case "logout":
                LoginManager.Instance.ReturnToInitialLogin();
                _player.Tap("UiLogin:btnRealVisitor");
                break;
            case "lost answer":
                SocketManager.Instance.GoReconnect("test");
                break;
            case "no patience":
                _player.Tap("WaitMask:btnCancel");
                break;
        }
        _player.WaitUntil(() => UserManager.Current != null && Stamina == before, "the price to come back");
        // The next day would bring it in any case.
        Assert.InRange(_player.World.Clock.RealTime - since, 0, 60);
        _player.WaitFor("UiHallMain");
    }

    /// <summary>The server gives back the entry of every battle but the one that is played, and sells nothing in those.</summary>
    [Fact]
    public void A_battle_is_not_given_back_when_the_profile_is_read_on_the_way_into_it()
    {
        _player.WaitFor("UiHallMain");
        ReachFirstStage();
        _player.Game.ReadProfile();
        var before = Stamina;
        // The second one waits for the first, and so may go out last.
        UserManager.ReadAnew();
        UserManager.ReadAnew();
        StartStage(1);
        // Overlaps the start of the stage: the server must not take the new battle for an
        // abandoned one and return its price.
        UserManager.ReadAnew();
        _player.WaitFor("UiGameMain");
        // Lets outstanding answers in, or a late refund would go unnoticed.
        _player.WaitForServer();
        Assert.Equal(before - 1, Stamina);
    }

    [Fact]
    public void Who_cannot_get_what_battles_need_reads_so_in_the_hall_and_can_try_again()
    {
        // No answer is expected at this address, so loading Battle fails.
        ContentCatalog.Registered.Insert(
            0, new ContentCatalog(new Dictionary<string, BundleLocation> { ["Battle"] = new("http://127.0.0.1:9/Battle.bundle") }));
        _player.WaitFor("UiHallMain");
        StartStage(FirstStage);
        _player.WaitFor("UiTips");
        Assert.Equal(LocalizedUtil.Instance.StringHelper("da5f751d-ff2a-4d19-ac15-0c413eef1342"), _player.TextOf("UiTips:content"));
        _player.Tap("UiTips:btnConfirm");
        Assert.Equal((SceneType.Hall, BattleEntryState.Idle), Where);

        // Removes the catalog inserted above, so that Battle is found in its usual place again.
        ContentCatalog.Registered.RemoveAt(0);
        StartStage(FirstStage);
        _player.WaitFor("UiGameMain");
    }
}
