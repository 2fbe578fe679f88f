/*
 * Plays consent, login, logout and change of account through a whole game, whose screens are
 * tapped and typed into by their paths. Start builds a TestPlayer on the test's own folder, and a
 * second Start on that folder stands for closing the game and opening it again. EnterHall waits
 * for the end of a login and returns the user's id, so the tests compare ids to see who came back.
 * UserManager, GlobalData and SocketManager are static and shared with the running game. Start has
 * to come first, because the other helpers and Dispose use the player it creates.
 */
using System.Collections;
using System.Reflection;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>The player's consent, his account, and the ways out of a session.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("login-").FullName;
    /// <summary>
    /// Null until Start has run, so a test that does not call it would fail in Dispose.
    /// </summary>
    private TestPlayer _player = null!;

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private static int CurrentUser => UserManager.Current!.UserId;

    /// <summary>
    /// The old game is disposed before the next one opens the same folder, so what it saved is
    /// still there. With hasAgreed false the folder decides: consent given in an earlier run still
    /// counts.
    /// </summary>
    private void Start(bool hasAgreed = true)
    {
        _player?.Dispose();
        _player = new TestPlayer(_folder, hasAgreed: hasAgreed);
    }

    /// <summary>Waits until somebody is in the hall.</summary>
    private int EnterHall()
    {
        _player.WaitFor("UiHallMain");
        // The hall alone does not prove that the login is over. CurrentUser needs a user, and a
        // login screen still on top would take the next taps.
        _player.WaitUntil(() => !LoginUiHelper.IsLoginUiValid() && UserManager.Current != null, "the player's things");
        return CurrentUser;
    }

    private void LogOut()
    {
        LoginManager.Instance.ReturnToInitialLogin();
        _player.WaitFor("UiLogin:btnRealVisitor");
        Assert.Null(_player.Find("UiHallMain"));
    }

    /// <summary>
    /// Fields come in pairs of name and text, so their count must be even, or the last name would
    /// read past the end. "apRes_tmp_" with "account" and "anna" types "anna" into
    /// "UiLogin:apRes_tmp_account_NoTip".
    /// </summary>
    private void FillIn(string panel, params ReadOnlySpan<string> fields)
    {
        for (var i = 0; i < fields.Length; i += 2)
        {
            _player.Type($"UiLogin:{panel}{fields[i]}_NoTip", fields[i + 1]);
        }
    }

    /// <summary>With the trial account of this name.</summary>
    private void SignIn(string name)
    {
        _player.Type("TrialSignIn/root/new/name", name);
        _player.Tap("TrialSignIn/root/new/enter");
    }

    /// <summary>
    /// Takes the key of a text and looks for its wording in the language the game has now, so the
    /// tests do not depend on a translation.
    /// </summary>
    private void WaitForToast(string key) => _player.WaitForText(LocalizedUtil.Instance.StringHelper(key));

    [Fact]
    public void Nothing_goes_wrong_when_somebody_logs_out_who_has_closed_his_growth_packs()
    {
        Start();
        EnterHall();
        UiManager.Instance.Show(UiConfig.UiGrowthPack);
        _player.WaitFor("UiGrowthPack");
        // One screen is closed and another still open when the logout comes, so it has to cope
        // with both.
        UiManager.Instance.Hide(UiConfig.UiGrowthPack);
        UiManager.Instance.Show(UiConfig.UiAccount);
        _player.WaitFor("UiAccount");
        using ErrorLog log = new();
        LogOut();
        Assert.Empty(log.Errors);
    }

    /// <summary>Else each login would leave a whole hall in memory, and all of them would answer to the next player.</summary>
    [Fact]
    public void Screens_that_have_gone_with_their_player_hear_nothing_any_more()
    {
        Start();
        EnterHall();
        // Reads the screens from the public fields of UiConfig, so a new one in these three
        // bundles is tested without a change here.
        var screens = typeof(UiConfig).GetFields().Select(static field => (UiConfigStruct)field.GetValue(null)!)
            .Where(static screen => screen.bundleName is AssetBundleName.HallMain or AssetBundleName.HallOther or AssetBundleName.Common).ToArray();
        Array.ForEach(screens, static screen => UiManager.Instance.Load<UiBase>(screen));
        // The logout must not come before the last screen is there, or the listeners of a late one
        // would not be tested.
        _player.WaitUntil(() => Array.TrueForAll(screens, UiManager.Instance.HasUi), "all screens");
        LogOut();
        // One line for each handler whose owner is gone, as "type: method". FindGone takes a
        // handler's target itself if it is a component or scene object. For a lambda the target is
        // a closure, so it searches the captured values, and closures within them, for the first
        // one that is gone.
        string[] gone =
        [
            .. from handler in Listeners()
               let owner = FindGone(handler.Target)
               where owner != null
               select $"{owner.GetType().Name}: {handler.Method.Name}",
        ];
        Assert.Empty(gone.Distinct());
    }

    /// <summary>
    /// Reaches into EventManager by the names of its private fields. Renaming eventlist or
    /// m_handlers still compiles but makes this fail when it runs. OfType also drops the empty
    /// places in the handler arrays.
    /// </summary>
    private static IEnumerable<Delegate> Listeners()
    {
        const BindingFlags hidden = BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        var all = (IDictionary)typeof(EventManager).GetField("eventlist", hidden)!.GetValue(null)!;
        return all.Values.Cast<object>()
            .SelectMany(static each => (Delegate?[])each.GetType().GetField("m_handlers", hidden)!.GetValue(each)!)
            .OfType<Delegate>();
    }

    /// <summary>What a handler belongs to, or holds on to, although it is no more.</summary>
    private static object? FindGone(object? owner) => owner switch
    {
        Component component => component.IsAlive() ? null : component,
        SceneObject thing => thing.IsAlive() ? null : thing,
        _ => owner?.GetType() is { IsNestedPrivate: true } closure
            ? closure.GetFields().Select(field => FindGone(field.GetValue(owner))).FirstOrDefault(static gone => gone != null)
            : null,
    };

    [Fact]
    public void Consent_is_asked_for_once()
    {
        Start(hasAgreed: false);
        _player.WaitFor("UIPrivacyAgreement:agreeBtn");
        // Gives the hall two seconds to appear by mistake. Without the wait the next check would
        // pass merely because nothing had loaded yet.
        _player.Pass(2);
        Assert.Null(_player.Find("UiHallMain"));
        _player.Tap("UIPrivacyAgreement:agreeBtn");
        var guest = EnterHall();

        Start(hasAgreed: false);
        // No tap on the agreement this time. Reaching the hall proves that the consent was kept,
        // and the same id proves that the guest was too.
        Assert.Equal(guest, EnterHall());
        Assert.Equal(Storage.Secrets.Get("token"), GlobalData.Instance.token.ToString());
        // The token belongs in Storage.Secrets and must not be written in plain text beside the
        // preferences.
        Assert.DoesNotContain(GlobalData.Instance.token.ToString(), File.ReadAllText(Path.Combine(_folder, "preferences.json")));
    }

    [Fact]
    public void Without_consent_the_game_ends_and_asks_again()
    {
        Start(hasAgreed: false);
        _player.Tap("UIPrivacyAgreement:quitBtn");
        Assert.True(_player.World.QuitRequested);
        // Opens the same folder again: leaving without consent must not be remembered as consent.
        Start(hasAgreed: false);
        _player.WaitFor("UIPrivacyAgreement");
    }

    [Fact]
    public void What_is_agreed_to_can_be_read_first()
    {
        Start(hasAgreed: false);
        _player.TapLink("UIPrivacyAgreement:content", "userAgreement");
        _player.Tap("UiServiceTerm:btnClose");
        _player.TapLink("UIPrivacyAgreement:content", "privacyPolicy");
        // The agreement makes way for the text, and has to come back once that is closed, because
        // the button tapped below is on it.
        Assert.Null(_player.Find("UIPrivacyAgreement"));
        _player.Tap("UiHideTerm:btnClose");
        _player.Tap("UIPrivacyAgreement:agreeBtn");
        EnterHall();
    }

    [Fact]
    public void Terms_that_are_closed_after_the_login_bring_no_login_screen_back()
    {
        Start();
        EnterHall();
        LogOut();
        _player.TapLink("UiLogin:agree_text", "userAgreement");
        _player.WaitFor("UiServiceTerm");
        // Logs in through the manager and not by a tap, so that the terms stay open while the
        // login screen goes away beneath them.
        LoginManager.Instance.Login(MessageStruct.LoginKind.Guest);
        EnterHall();
        _player.Tap("UiServiceTerm:btnClose");
        // Time for a login screen to return by mistake before the check looks for it.
        _player.Pass(0.5);
        Assert.Null(_player.Find("UiLogin"));
    }

    /// <summary>
    /// 1001 is the login itself and 1002 the profile asked for after it, so the game is left
    /// waiting at either of the two steps.
    /// </summary>
    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    public void A_login_without_an_answer_leads_to_the_login_screen(int message)
    {
        Start();
        DeafLine line = null!;
        // Each new line replaces the one in the variable, so what is set on it later concerns the
        // line in use. The variable is null until the game first connects, hence the question mark
        // in the wait below.
        SocketManager.CreateSocket = address => line = new DeafLine(address, _player.World.MainLoop, id => id == message);
        _player.WaitUntil(() => line?.Missed == 1, "the login");
        // By the end of this time the game must have given up waiting, since the next tap needs
        // the login screen.
        _player.Pass(15.5);
        // From here the line hears everything, else the second try would be lost like the first.
        line.IsDeafFor = static _ => false;
        _player.Tap("UiLogin:btnRealVisitor");
        EnterHall();
    }

    [Fact]
    public void Some_channels_have_a_login_with_two_ways_only()
    {
        Start();
        _player.UseEdition("""{"channelName": "google"}""");
        var guest = EnterHall();
        LoginManager.Instance.ReturnToInitialLogin();
        // Tapping "on" takes the tick away. The guest login is then refused with a toast, until
        // the tap on "off" sets the tick again.
        _player.Tap("UiLoginPlatform/root/kinds/agree/box/on");
        _player.Tap("UiLoginPlatform:btnVisitor");
        WaitForToast("e3907efb-03cf-4272-8dd3-8878fe50e676");
        _player.Tap("UiLoginPlatform/root/kinds/agree/box/off");
        _player.Tap("UiLoginPlatform:btnGoogle");
        SignIn("Anna");
        var anna = EnterHall();
        Assert.NotEqual(guest, anna);

        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("UiLoginPlatform:btnVisitor");
        // Playing as Anna in between must not cost the guest his account: the same id returns, not
        // a new guest.
        Assert.Equal(guest, EnterHall());
    }

    [Fact]
    public void From_a_Google_account_a_way_leads_back_to_the_earlier_game()
    {
        Start();
        _player.UseEdition("""{"channelName": "bazaar"}""");
        var guest = EnterHall();
        UiManager.Instance.Show(UiConfig.UiAccount);
        // A way out is offered only to somebody who has signed in, and a guest has not.
        Assert.Null(_player.Find("UiAccount:btnSignOutGoogle"));
        _player.Tap("UiAccount:btnSignGoogle");
        SignIn("Anna");
        // The guest's hall is still open after the sign-in, so EnterHall alone could return the
        // guest's id at once.
        _player.WaitUntil(() => UserManager.Current is { } user && user.UserId != guest, "the other game");
        var anna = EnterHall();

        Start();
        // The edition belongs to the running game and not to the folder, so it is set again after
        // a restart.
        _player.UseEdition("""{"channelName": "bazaar"}""");
        Assert.Equal(anna, EnterHall());
        UiManager.Instance.Show(UiConfig.UiAccount);
        _player.Tap("UiAccount:btnSignOutGoogle");
        _player.WaitUntil(() => UserManager.Current?.UserId == guest, "the earlier game");
        EnterHall();
    }

    /// <summary>Perhaps somebody else sits there now and types his name.</summary>
    [Fact]
    public void A_line_that_comes_back_at_the_login_screen_logs_nobody_in()
    {
        Start();
        EnterHall();
        LogOut();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "the line");
        // Breaks the line on purpose while nobody is logged in. A reconnect during a game logs the
        // player in again, and here it must not.
        SocketManager.Instance.GoReconnect("test");
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Connected, "the next line");
        _player.Pass(0.1);
        _player.WaitForServer();
        // Zero means nobody. The short pass and the wait for the server before it leave time for a
        // mistaken login to be sent and answered.
        Assert.Equal(0, GlobalData.Instance.myUid);
        _player.Tap("UiLogin:btnRealVisitor");
        EnterHall();
    }

    [Fact]
    public void A_change_of_account_without_a_line_goes_on_when_there_is_one()
    {
        Start();
        _player.UseEdition("""{"channelName": "bazaar"}""");
        var guest = EnterHall();
        UiManager.Instance.Show(UiConfig.UiAccount);
        _player.Tap("UiAccount:btnSignGoogle");
        _player.WaitFor("TrialSignIn/root/new/name");
        // The server goes after the sign-in window has opened and before the name is sent, so the
        // change of account starts without a line.
        _player.Game.Host.StopServer();
        SignIn("Anna");
        // The old user must be gone and the tries used up before the server returns. Otherwise an
        // automatic try could connect, and the button in the message would not be tested.
        _player.WaitUntil(static () => UserManager.Current == null && SocketManager.Instance.State == NetState.Failed, "the end of all tries");
        _player.StartServer();
        _player.Tap("UiTips:btnConfirm");
        Assert.NotEqual(guest, EnterHall());
    }

    [Fact]
    public void The_sign_in_offers_those_who_have_played_or_everybody()
    {
        Start();
        _player.UseEdition("""{"channelName": "myket"}""");
        var guest = EnterHall();
        OpenSignIn();
        SignIn("Anna");
        _player.WaitUntil(() => UserManager.Current is { } user && user.UserId != guest, "the other game");
        var anna = EnterHall();
        UiManager.Instance.Show(UiConfig.UiAccount);
        _player.Tap("UiAccount:btnSignOutGoogle");
        _player.WaitUntil(() => UserManager.Current?.UserId == guest, "the earlier game");
        EnterHall();

        OpenSignIn();
        Assert.Equal("Anna", _player.TextOf("TrialSignIn/root/known/1"));
        // Anna is the only name in the list: the guest has played too, but not with a trial
        // account.
        Assert.Null(_player.Find("TrialSignIn/root/known/2"));
        // With known names to offer, the field for a new name stays hidden until "other" is
        // tapped.
        Assert.Null(_player.Find("TrialSignIn/root/new"));
        _player.Tap("TrialSignIn/root/known/other");
        _player.Tap("TrialSignIn/root/close");
        // With "all" chosen the window opens with the field for a new name, although Anna is
        // known. Choosing "known" below brings the list back.
        _player.Tap("UiAccount/root/buttons/offered/all");
        _player.Tap("UiAccount:btnSignGoogle");
        _player.WaitFor("TrialSignIn/root/new/name");
        _player.Tap("TrialSignIn/root/close");
        _player.Tap("UiAccount/root/buttons/offered/known");
        _player.Tap("UiAccount:btnSignGoogle");
        // Stands in the way of the list of names, as a full disk would. It keeps nobody out.
        Directory.CreateDirectory(Path.Combine(_folder, "trial-accounts.json.new"));
        _player.Tap("TrialSignIn/root/known/1");
        _player.WaitUntil(() => UserManager.Current?.UserId == anna, "Anna's game");

        void OpenSignIn()
        {
            UiManager.Instance.Show(UiConfig.UiAccount);
            _player.Tap("UiAccount:btnSignGoogle");
        }
    }

    [Fact]
    public void An_account_is_made_and_found_again_from_the_login_screen()
    {
        Start();
        var guest = EnterHall();
        LogOut();
        _player.Tap("UiLogin:btnAccLogin");
        _player.Tap("UiLogin:ap_btnBack_NoTip");
        FillIn("apRes_tmp_", "account", "anna", "password", "secret", "confirmPassword", "secre");
        _player.Tap("UiLogin:ap_btnRegister_NoTip");
        WaitForToast("59be4f82-60a2-4e79-9652-73681b3fa2d9");
        // Typing adds to what the field holds: "secre" and "t" make "secret", which now matches
        // the password.
        FillIn("apRes_tmp_", "confirmPassword", "t");
        _player.Tap("UiLogin:ap_btnRegister_NoTip");
        var anna = EnterHall();
        Assert.NotEqual(guest, anna);

        LogOut();
        _player.Tap("UiLogin:btnAccLogin");
        // The first field takes the keys at once.
        _player.World.Input.Post(new InputEvent(InputKind.Text, Text: "anna"));
        FillIn("ap_tmp_", "password", "guess");
        _player.Tap("UiLogin:ap_btnLogin_NoTip");
        // In the server's words.
        var texts = Path.Combine(TestPlayer.Repository, "content", "server", "texts.csv");
        // The line holds the refusal in the languages of the table, so the toast only has to be a
        // part of it.
        var refusal = File.ReadLines(texts).Single(static line => line.StartsWith("login_failed,"));
        // An empty toast is ruled out first, because every string contains the empty one and the
        // wait would end at once.
        _player.WaitUntil(() => _player.TextOf("UiToast") is { Length: > 0 } toast && refusal.Contains(toast), "the refusal");
        // Neither the logout nor the refused login may leave a token, or the next start could log
        // somebody in with it.
        Assert.Null(Storage.Secrets.Get("token"));
        _player.Tap("UiLogin:btnAccLogin");
        FillIn("ap_tmp_", "account", "anna", "password", "secret");
        _player.Tap("UiLogin:ap_btnLogin_NoTip");
        Assert.Equal(anna, EnterHall());

        Start();
        Assert.Equal(anna, EnterHall());
        LogOut();
        // The guest account belongs to this computer and is still found after Anna has played,
        // logged out and played again.
        _player.Tap("UiLogin:btnRealVisitor");
        Assert.Equal(guest, EnterHall());
    }
}
