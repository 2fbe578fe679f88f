/*
 * Starts the game on a folder of its own and disturbs the way to the hall: damaged files, a lost
 * or silent server, packs that don't arrive, a failing store. The folder outlives a single
 * TestPlayer, so a test can end one and start another that finds what the first left behind. Most
 * disturbances are set right after Start, before a wait lets the game run on. DeafLine takes the
 * place of the connection, and LoopbackServer that of the server for packs.
 */
using System.Reflection;
using Engine;
using Engine.Tests;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>From the double click to the hall, and what may stand in between.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Shared by all starts within one test, and deleted at its end.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("start-").FullName;
    /// <summary>
    /// Null until a test starts the game, since some tests write files into the folder first.
    /// </summary>
    private TestPlayer _player = null!;

    public void Dispose()
    {
        // The game ends before its folder is deleted, as it may still use files there.
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private string At(string file) => Path.Combine(_folder, file);

    private void Start() =>
        _player = new TestPlayer(_folder, static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));

    private void StartAgain()
    {
        _player.Dispose();
        Start();
    }

    private void RestartServer()
    {
        _player.Game.Host.StopServer();
        // The break has to be noticed before the server returns. Otherwise the state could still
        // be Connected from the old line, and the last wait would end at once.
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        _player.StartServer();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "another line");
    }

    /// <summary>The pack lies on a server instead of beside the program.</summary>
    private static void UseServerFor(string label, string address) =>
        ContentCatalog.Registered.Insert(0, new ContentCatalog(new Dictionary<string, BundleLocation> { [label] = new(address) }));

    [Fact]
    public void A_new_player_comes_into_the_hall_and_finds_his_things_there_the_next_time()
    {
        Start();
        _player.WaitFor("SampleScene/Loading");
        _player.WaitFor("UiHallMain");
        Assert.Null(_player.Find("SampleScene/Loading"));
        var isSwitched = false;
        // The change counts once the reply says 1; ending the game before that might lose it.
        LoadoutManager.Instance.SwitchLoadout(2, reply => isSwitched = reply.ret == 1);
        _player.WaitUntil(() => isSwitched, "the other loadout");

        StartAgain();
        _player.WaitFor("UiHallMain");
        Assert.Equal(2, UserManager.Current!.ActiveLoadoutSlot);
        Assert.DoesNotContain(InventoryManager.Instance.GetUseTowers(), static tower => tower.Empty);
    }

    [Fact]
    public void Damaged_files_are_put_aside_and_cost_no_guest_his_account()
    {
        Start();
        _player.WaitFor("UiHallMain");
        var guest = UserManager.Current!.UserId;
        _player.Dispose();
        // The list is made after the game has ended, when its files are written. The secrets have
        // no such ending and the trial store may be missing, so these are added by name.
        var files = Directory.GetFiles(_folder, "*.json").Append(At("secrets")).Append(At("secrets.copy")).Append(At("trial-store.json")).ToList();
        // Guards the test itself: without the settings in the list, the check below would prove
        // less than it seems to.
        Assert.Contains(At("settings.json"), files);
        // A lone brace is JSON that breaks off, so no file can be read as it stands.
        files.ForEach(static file => File.WriteAllText(file, "{"));
        Start();
        _player.WaitFor("UiHallMain");
        Assert.Equal(guest, UserManager.Current!.UserId);
        // For each file there must be exactly one copy set aside, with the damaged content
        // unchanged.
        Assert.All(files, file => Assert.Equal("{", File.ReadAllText(Assert.Single(Directory.GetFiles(_folder, Path.GetFileName(file) + ".damaged-*")))));
    }

    [Fact]
    public void Behind_a_first_start_nothing_goes_wrong()
    {
        List<string> errors = [];
        var write = Log.Write;
        // Keeps the texts of errors and drops the rest. The writer is static, so the old one is
        // put back below even if the start fails.
        Log.Write = (level, text, _) => errors.AddRange(level == Log.Level.Error ? [text] : []);
        try
        {
            // A player who has not agreed yet meets the privacy agreement first, which the usual
            // start here leaves out.
            _player = new TestPlayer(_folder, hasAgreed: false);
            _player.Tap("UIPrivacyAgreement:agreeBtn");
            _player.WaitFor("UiHallMain");
            _player.Pass(2);
        }
        finally
        {
            Log.Write = write;
        }
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 7)]
    public void The_first_screen_stays_for_its_time(bool hasNotice, double seconds)
    {
        Start();
        // Replaces the client's settings before any time passes, so that the first screen already
        // goes by them.
        ClientEnv.Instance = new EditorClientEnvBridge($$"""{"healthyGamingAdvice": {{(hasNotice ? "true" : "false")}}}""");
        // Looks a tenth of a second before the end, at 1.9 or 6.9 seconds, when the next scene
        // must not be there yet.
        _player.Pass(seconds - 0.1);
        Assert.Null(_player.Find("SampleScene"));
        _player.WaitFor("SampleScene");
    }

    [Fact]
    public void Without_a_server_the_game_says_so_and_ends()
    {
        Start();
        // Nothing has run yet, so the game never gets a connection in this start.
        _player.Game.Host.StopServer();
        _player.WaitFor("UiWaitFor");
        _player.WaitFor("UiTips");
        Assert.Equal(LocalizedUtil.Instance.StringHelper("798ab482-9c77-4f1a-bee7-272d9b7f175c"), _player.TextOf("UiTips:content"));
        Assert.Null(_player.Find("UiWaitFor"));
        _player.Tap("UiTips:btnCancel");
        Assert.True(_player.World.QuitRequested);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_line_that_was_given_up_can_be_tried_again(bool isInHall)
    {
        Start();
        if (isInHall)
        {
            _player.WaitFor("UiHallMain");
        }
        _player.Game.Host.StopServer();
        // The first new attempt is made while the server is still off, and so fails as well.
        _player.Tap("UiTips:btnConfirm");
        // Still nobody there.
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Failed, "the end of the line");
        _player.StartServer();
        var logins = 0;
        // Counts from here on, so a login made earlier in the hall is left out.
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        // Nobody leaves the game by closing a message.
        _player.WaitFor("UiTips:btnCancel");
        _player.Pass(1);
        // Escape closes the message, and that must lead to a new login and not to the end of the
        // game.
        _player.PressKey(Key.Escape);
        _player.WaitUntil(() => logins == 1, "the login");
        Assert.False(_player.World.QuitRequested);
        _player.WaitFor("UiHallMain");
        Assert.Null(_player.Find("UiTips"));
    }

    [Fact]
    public void A_server_that_comes_back_finds_the_player_in_the_hall()
    {
        Start();
        _player.WaitFor("UiHallMain");
        _player.Game.Host.StopServer();
        _player.WaitFor("UiWaitFor");
        _player.StartServer();
        var logins = 0;
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        // Nobody taps anything here: the game has to connect and log in again by itself.
        _player.WaitUntil(() => logins == 1, "the login");
        _player.Pass(0.1);
        Assert.Null(_player.Find("UiWaitFor"));
        Assert.NotNull(_player.Find("UiHallMain"));
    }

    [Fact]
    public void A_server_that_does_not_answer_is_asked_twice()
    {
        Start();
        DeafLine line = null!;
        // Leaves message 1028 unanswered and hands out each new line through the variable, which
        // is null until the game connects.
        SocketManager.CreateSocket = address => line = new DeafLine(address, _player.World.MainLoop, static id => id == 1028);
        _player.WaitUntil(() => line?.Missed == 1, "the first question");
        // A little over 15 seconds brings the second question. The same time again brings no
        // third, but the message to the player.
        _player.Pass(15.5);
        Assert.Equal(2, line.Missed);
        _player.Pass(15.5);
        Assert.Equal(2, line.Missed);
        Assert.Contains("The settings did not load. Check your network and try again.", _player.Texts);

        // Another line changes nothing, and the player still reads why.
        RestartServer();
        // The restart made a new DeafLine, so its count starts at zero; the game has not asked
        // again by itself.
        Assert.Equal(0, line.Missed);
        Assert.Contains("The settings did not load. Check your network and try again.", _player.Texts);
        // The line answers from now on, and the tap on the button asks anew.
        line.IsDeafFor = static _ => false;
        _player.Tap("UiTips:btnConfirm");
        _player.WaitFor("UiHallMain");
    }

    [Fact]
    public void Content_that_the_server_insists_on_but_cannot_bring_ends_the_start_in_its_words()
    {
        Start();
        UseServerFor("HallMain", "http://nowhere.example/hall");
        // The line gives this answer to 1028 in place of the server. It forces an update of the
        // content while the hall's pack is registered at an address that leads nowhere, so the
        // start must end with the text in `info`.
        SocketManager.CreateSocket = address => new DeafLine(address, _player.World.MainLoop, static id => id == 1028)
        {
            Answer = MessageJson.Write(new S_To_C_1028
            {
                ret = 1,
                info = "Come back tomorrow",
                resource_update_info = new ResourcesUpdateInfo { target_bundle_url = "nowhere", is_force = true },
            }),
        };
        _player.WaitForText("Come back tomorrow");
    }

    [Theory]
    [InlineData("""{"downloadUrl": "https://newer.example", "channelName": "test", "storePageUrl": "https://store.example"}""", "https://newer.example/")]
    [InlineData("""{"channelName": "test", "storePageUrl": "https://store.example"}""", "https://store.example/")]
    public void A_client_that_is_too_old_can_only_be_updated(string edition, string page)
    {
        Start();
        _player.WaitFor("UiHallMain");
        // The download address wins when the edition has one; the store's page is taken when it is
        // missing.
        _player.UseEdition(edition);
        Visitor visitor = new();
        Device.Shell = visitor;
        MyApplication.Instance!.HandleLoginVersionTooLow("too old");
        _player.Tap("UiTips:btnConfirm");
        // The message has to stay after the first tap, so a second one opens the same page again
        // and the player can't get past it.
        _player.Tap("UiTips:btnConfirm");
        Assert.Equal([page, page], visitor.Pages);
        Assert.Null(_player.Find("UiHallMain"));
        // The shell is static and would otherwise stay in place for later tests.
        Device.Shell = null;
    }

    [Fact]
    public void A_store_without_an_update_lets_the_player_in()
    {
        Start();
        _player.UseEdition("""{"channelName": "Google"}""");
        // The store's reply to a request for an update: it failed. Together with the answer 3
        // below, this must still lead into the hall, with the update remembered as available.
        File.WriteAllText(Path.Combine(_folder, "platform.json"), """{"requestUpdate": "status=failed"}""");
        SocketManager.CreateSocket = address => new DeafLine(address, _player.World.MainLoop, static id => id == 1028)
        {
            Answer = MessageJson.Write(new S_To_C_1028 { ret = 3 }),
        };
        _player.WaitFor("UiHallMain");
        Assert.True(ChannelManager.Instance.UpdateAvailable);
    }

    [Fact]
    public void A_store_that_fails_keeps_nobody_out()
    {
        Start();
        // Every call to the store goes through BrokenStore, which throws at Init.
        IapBridge.SetImpl(DispatchProxy.Create<IIapBridge, BrokenStore>());
        _player.WaitFor("UiHallMain");
    }

    [Fact]
    public void A_store_s_edition_tells_the_statistics_of_its_platform_that_the_game_was_opened()
    {
        Start();
        _player.UseEdition("""{"channelName": "Myket"}""");
        _player.WaitFor("UiHallMain");
        Assert.True(Storage.Preferences.Has("iran_stats_first_app_open"));
    }

    [Fact]
    public void The_settings_open_before_the_login_too()
    {
        Start();
        _player.WaitFor("UiHallMain");
        LoginManager.Instance.ReturnToInitialLogin();
        _player.WaitFor("UiLogin");
        _player.Tap("SampleScene/Loading/setting");
        // The settings take the place of the login screen, which comes back when they are closed.
        // Before a login there is nobody to log out, so that button is missing.
        Assert.Null(_player.Find("UiLogin"));
        Assert.Null(_player.Find("UiSetting:btnLogout"));
        _player.Tap("UiSetting:btnClose");
        _player.WaitFor("UiLogin");

        // A login that was on its way makes the login screen needless.
        _player.Tap("SampleScene/Loading/setting");
        // The login is finished while the settings are open, so closing them must not bring back
        // the login screen.
        LoginManager.Instance.Login(0);
        _player.WaitFor("UiHallMain");
        _player.Tap("UiSetting:btnClose");
        // Leaves time for a login screen that might come late.
        _player.Pass(1);
        Assert.Null(_player.Find("UiLogin"));
    }

    [Fact]
    public void Broken_settings_are_replaced()
    {
        // The text breaks off inside a value, as after an interrupted write.
        File.WriteAllText(Path.Combine(_folder, "settings.json"), """{"openMusic": fal""");
        Start();
        _player.WaitFor("UiHallMain");
        Assert.True(SettingsManager.CurrentSettings.openMusic);
        StartAgain();
        _player.WaitFor("UiHallMain");
        // The second start shows that the replacement also reached the disk and not just the
        // memory.
        Assert.Contains("\"openMusic\": true", File.ReadAllText(Path.Combine(_folder, "settings.json")));
    }

    [Fact]
    public void A_pack_that_was_kept_from_the_server_and_broke_comes_anew()
    {
        // Takes the built pack from the repository's output, so the content has to be built before
        // this test runs.
        var pack = File.ReadAllBytes(Path.Combine(TestPlayer.Repository, "out", "content", "HallMain.pack"));
        var downloads = 0;
        using LoopbackServer server = new();
        server.OnRequest = async context =>
        {
            downloads++;
            await context.Response.OutputStream.WriteAsync(pack);
        };

        StartWithServer();
        Assert.Equal(1, downloads);
        var kept = Assert.Single(Directory.GetFiles(Path.Combine(_folder, "EncryptedAddressablesCache")));
        // Half of the pack remains, so a kept file exists but can't be used. The next start must
        // download again, and the one after that must be content with the new copy.
        File.WriteAllBytes(kept, pack[..(pack.Length / 2)]);
        StartWithServer();
        Assert.Equal(2, downloads);
        StartWithServer();
        Assert.Equal(2, downloads);

        void StartWithServer()
        {
            // There is no game yet at the first call, and an earlier one to end at the later ones.
            _player?.Dispose();
            Start();
            UseServerFor("HallMain", $"http://127.0.0.1:{server.Port}/hall");
            _player!.WaitFor("UiHallMain");
        }
    }

    [Theory]
    [InlineData("HallMain")]
    [InlineData("Common")]
    public void A_pack_that_did_not_come_can_be_tried_again(string label)
    {
        var pack = File.ReadAllBytes(Path.Combine(TestPlayer.Repository, "out", "content", $"{label}.pack"));
        var isBroken = true;
        using LoopbackServer server = new();
        // Sends the first 100 bytes while `isBroken` is set and the whole pack afterwards. The
        // flag is read at each request, so changing it repairs the server for the next attempt.
        server.OnRequest = async context => await context.Response.OutputStream.WriteAsync(isBroken ? pack.AsMemory(0, 100) : pack);
        Start();
        UseServerFor(label, $"http://127.0.0.1:{server.Port}/pack");
        _player.WaitFor("UiTips");
        // The server is mended before the tap, since that is what asks for the pack again.
        isBroken = false;
        _player.Tap("UiTips:btnConfirm");
        _player.WaitFor("UiHallMain");
    }

    [Fact]
    public void A_line_that_breaks_while_packs_are_on_their_way_does_not_hurry_the_login()
    {
        var pack = File.ReadAllBytes(Path.Combine(TestPlayer.Repository, "out", "content", "HallMain.pack"));
        // Two signals hold the download halfway: `asked` tells the test that the request has come,
        // and `mayGo` lets the answer leave.
        TaskCompletionSource asked = new();
        TaskCompletionSource mayGo = new();
        using LoopbackServer server = new();
        server.OnRequest = async context =>
        {
            // Can be set just once, so a second request for the pack would throw here.
            asked.SetResult();
            await mayGo.Task;
            await context.Response.OutputStream.WriteAsync(pack);
        };
        Start();
        UseServerFor("HallMain", $"http://127.0.0.1:{server.Port}/hall");
        var logins = 0;
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        _player.WaitUntil(() => asked.Task.IsCompleted, "the download");
        // The line breaks and returns while the pack is still held back. The bar must stay and no
        // login may happen before the content is there.
        RestartServer();
        _player.Pass(1);
        Assert.NotNull(_player.Find("SampleScene/Loading/bar"));
        Assert.Equal(0, logins);
        mayGo.SetResult();
        _player.WaitFor("UiHallMain");
        // A second login, left over from the new line, would show up in this second.
        _player.Pass(1);
        Assert.Equal(1, logins);
    }

    /// <summary>
    /// Not sealed, because DispatchProxy derives a type from it at run time.
    /// </summary>
    internal class BrokenStore : DispatchProxy
    {
        /// <summary>
        /// Fails at Init alone; other calls return null and do nothing.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments) =>
            method!.Name == nameof(IIapBridge.Init) ? throw new InvalidOperationException("The store is broken.") : null;
    }
}
