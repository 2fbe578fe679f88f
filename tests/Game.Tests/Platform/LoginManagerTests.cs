/*
 * Plays logins against scripted sockets instead of a server. The constructor lets SocketManager
 * create such sockets and passes each new connection on to the waiting login. A test then calls
 * LoginManager, replies with Answer on the newest socket, and compares Requests, which covers all
 * sockets so far, with Stored, which reads the saved identity. Logins and logouts take effect over
 * frames, so the scene has to pass some time between a call and its check.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>What goes over the line for each kind of login, and what is remembered of the reply.</summary>
[Collection(StaticServices.Name)]
public sealed class LoginManagerTests
{
    private const int LoginId = 1001;

    private readonly UiScene _scene = new();
    private readonly List<ScriptedSocket> _sockets = [];
    private readonly List<string> _callbacks = [];
    private readonly LoginManager _login = LoginManager.Instance;

    public LoginManagerTests()
    {
        SocketManager.CreateSocket = address =>
        {
            ScriptedSocket socket = new(address, World.Current.MainLoop);
            socket.OnConnect = socket.Open;
            // Each connection gets a socket of its own, so the number of sockets tells how many
            // sessions were begun.
            _sockets.Add(socket);
            return socket;
        };
        // As the application does.
        SocketManager.Instance.OnConnected += () => _login.TrySendWaitingLogin();
        // The handler above has to be in place before the connection is opened, or a login that
        // waits for it would never be sent.
        SocketManager.Instance.TryConnect();
        _scene.Pass(0.1);
    }

    /// <summary>Kind, identity, code, and for whom the head speaks.</summary>
    private IEnumerable<string> Requests => _sockets.SelectMany(socket => socket.Sent).Where(sent => sent.Head.func_id == LoginId).Select(sent =>
    {
        var request = MessageJson.Read<C_To_S_1001>(sent.Body);
        // The device id differs from machine to machine, so a fixed word takes its place in the
        // comparison.
        var identity = request.uuid == Device.Id ? "device" : request.uuid!;
        // A registration of anna before any login reads "1 anna 'secret' new 0/0"; a later request
        // of user 7 with token 70 ends in "7/70".
        return $"{request.reg_type} {identity} '{request.code}'{(request.is_register ? " new" : "")} {sent.Head.user_id}/{sent.Head.token}";
    });

    /// <summary>
    /// Reads what would survive a restart, as name, user and token. A guest reads "device 7/70",
    /// and an account after its logout "anna 0/", with an empty token.
    /// </summary>
    private static string Stored
    {
        get
        {
            var id = Storage.Secrets.Get("localID");
            return $"{(id == Device.Id ? "device" : id)} {Storage.Preferences.GetInt("MyUid")}/{Storage.Secrets.Get("token")}";
        }
    }

    /// <summary>
    /// The first frame lets a waiting request go out before its reply comes. The last two let the
    /// reply take effect, along with whatever it sets off, such as a login after a registration.
    /// </summary>
    private void Answer(int ret, int uid = 7, int token = 70)
    {
        _scene.Pass(0.1);
        // Only the newest socket can answer, because a change of account may have replaced the
        // earlier one.
        _sockets[^1].Answer(LoginId, new S_To_C_1001 { ret = ret, user_id = uid, token = token });
        // Whoever is let in asks for his profile, which is of no interest here.
        _sockets[^1].Answer(1002, new S_To_C_1002());
        _scene.Pass(0.1);
        _scene.Pass(0.1);
    }

    private void Note(S_To_C_1001 reply) => _callbacks.Add($"ret {reply.ret}");

    [Fact]
    public void A_guest_is_known_by_his_device_and_then_by_his_token()
    {
        _login.Login(-1);
        Answer(1);
        Assert.Equal("device 7/70", Stored);
        _login.Login(-1);
        _scene.Pass(0.1);
        // Both requests name the device, but the second one carries the user and token from the
        // first reply in its head.
        Assert.Equal(["-1 device '' 0/0", "-1 device '' 7/70"], Requests);
        Assert.DoesNotContain(_scene.Lines, line => line.Contains(Device.Id));
    }

    [Fact]
    public void An_account_stays_known_after_the_logout_but_not_logged_in()
    {
        _login.LoginWithAcc("anna", "secret", Note);
        Answer(1);
        _login.ReturnToInitialLogin();
        _scene.Pass(0.1);
        // The name stays for the next login, while user and token are cleared.
        Assert.Equal("anna 0/", Stored);
        Assert.Equal((0, 0, ""), (GlobalData.Instance.myUid, GlobalData.Instance.token, GlobalData.Instance.uuid));
        Assert.Equal(NetState.Connected, SocketManager.Instance.State);
        // Reading the mark also clears it: it holds back one automatic login, not all later ones.
        Assert.True(_login.ConsumeSuppressAutoLoginOnConnect());
        Assert.False(_login.ConsumeSuppressAutoLoginOnConnect());

        _login.ReturnToInitialLoginAfterAccountRemoved();
        _scene.Pass(0.1);
        // After the removal of an account its name is forgotten too.
        Assert.Equal(" 0/", Stored);
        // The logout connected again without sending a login, so the one from the beginning is
        // still alone.
        Assert.Equal(["1 anna 'secret' 0/0"], Requests);
        Assert.Equal(["ret 1"], _callbacks);
    }

    [Fact]
    public void A_new_account_is_logged_in_after_the_screen_has_heard_of_it()
    {
        _login.RegisterWithAcc("anna", "secret", reply =>
        {
            Note(reply);
            // When the callback runs, the registration is the only request that has been sent.
            Assert.Single(Requests);
        });
        Answer(0);
        _login.RegisterWithAcc("ben", "secret", Note);
        // The first reply accepts the registration, after which the manager logs in by itself with
        // the same name and code. The second reply is for that login.
        Answer(1);
        Answer(1);
        Assert.Equal(["1 anna 'secret' new 0/0", "1 ben 'secret' new 0/0", "1 ben 'secret' 0/0"], Requests);
        // The login that follows a registration does not call back a second time.
        Assert.Equal(["ret 0", "ret 1"], _callbacks);
        Assert.Equal("ben 7/70", Stored);
    }

    [Theory]
    [InlineData(Ret.ServerTrouble, "device 3/30", "ret -100")]
    [InlineData(0, "device 0/", "ret 0")]
    [InlineData(2, "anna 7/70", "ret 2")]
    [InlineData(3, "anna 7/70", "ret 3")]
    [InlineData(5, "anna 0/", "ret 5")]
    [InlineData(6, "device 3/30", null)]
    [InlineData(99, "anna 7/70", "ret 99")]
    public void Every_reply_leaves_the_right_identity(int ret, string stored, string? callback)
    {
        // A guest with 3/30 is there first, and Answer brings 7/70 for anna. So "device 3/30"
        // means that the reply changed nothing, "anna 7/70" that the new identity was taken over,
        // and "0/" that the login was cleared, with or without keeping anna's name.
        _login.Login(0);
        Answer(1, 3, 30);
        _login.LoginWithAcc("anna", "secret", Note);
        Answer(ret);
        Assert.Equal(stored, Stored);
        Assert.Equal(callback == null ? [] : [callback], _callbacks);

        // Whoever has to update first sends nothing any more.
        var before = Requests.Count();
        _login.LoginWithAcc("anna", "secret");
        _scene.Pass(0.1);
        // After a 6 the manager refuses further logins; after each other reply one more request
        // goes out.
        Assert.Equal(ret == 6 ? before : before + 1, Requests.Count());
    }

    [Fact]
    public void A_Google_account_begins_a_session_of_its_own_and_the_way_back_stays_open()
    {
        _login.Login(0);
        Answer(1, 3, 30);
        LoginResult result = new() { Success = true, Provider = LoginProvider.Google, UserId = "g", IdToken = "t" };
        Assert.True(_login.LoginWithNativeResult(result));
        Answer(1);
        // The change from guest to Google opened a second socket, and the guest is kept as the
        // previous account.
        Assert.Equal((2, "g 7/70", true, true), (_sockets.Count, Stored, _login.IsGoogleLoggedIn(), _login.HasCachedPreviousAccount()));

        // The same account again needs neither.
        _login.LoginWithNativeResult(result);
        Answer(1);
        Assert.Equal(2, _sockets.Count);

        Assert.True(_login.ConsumeSuppressAutoLoginOnConnect());
        // The name has to be read before the cache is cleared, because the switch below needs it.
        var previous = Storage.Secrets.Get("prevLocalID_beforeGoogle");
        _login.ClearCachedPreviousAccount();
        // The token comes before the user here: 30 and 3 turn up again as "3/30".
        _login.SwitchToStoredAccount(previous, 30, 3);
        _scene.Pass(0.1);
        Assert.Equal((3, "device 3/30", false, false), (_sockets.Count, Stored, _login.IsGoogleLoggedIn(), _login.HasCachedPreviousAccount()));
        Assert.False(_login.ConsumeSuppressAutoLoginOnConnect());
        // The switch restores the stored identity on a third socket but sends no login by itself.
        Assert.Equal(["0 device '' 0/0", "2 g 't' 0/0", "2 g 't' 0/0"], Requests);

        // Also before the line for a logout stands.
        _login.ReturnToInitialLogin();
        // No frame passes between logout and switch. The switch must still lift the mark that the
        // logout has set, or the restored account would not be logged in on connection.
        _login.SwitchToStoredAccount(previous, 30, 3);
        Assert.False(_login.ConsumeSuppressAutoLoginOnConnect());
    }

    [Theory]
    [InlineData(LoginProvider.Google)]
    [InlineData(LoginProvider.Apple)]
    [InlineData(LoginProvider.TapTap)]
    public void A_sign_in_that_comes_after_another_login_ends_its_session_first(LoginProvider provider)
    {
        _login.Login(0);
        Answer(1, 3, 30);
        var logouts = 0;
        EventManager.addEvent(EventName.System_Logout, () => logouts++);
        // Both tokens are filled in so that the same result is complete for each of the three
        // providers.
        _login.LoginWithNativeResult(new() { Success = true, Provider = provider, UserId = "u", IdToken = "t", AccessToken = "t" });
        Answer(1);
        // The old session ends with one logout event, and the sign-in goes over a new socket.
        Assert.Equal((1, 2, "u 7/70"), (logouts, _sockets.Count, Stored));
    }

    [Fact]
    public void Whoever_logs_out_in_the_moment_of_a_login_stays_out()
    {
        _login.Login(-1);
        // A login waits for the next frame before it is sent. The logout comes first and has to
        // drop it, also for the connection made afterwards.
        _login.ReturnToInitialLogin();
        _scene.Pass(0.1);
        _scene.Pass(0.1);
        Assert.Empty(Requests);
    }

    /// <summary>
    /// Google and Apple need the id token, TapTap the access token, and blank text counts as
    /// missing. Bazaar is refused even with everything filled in.
    /// </summary>
    [Theory]
    [InlineData(LoginProvider.Apple, "u", "t", null, "101 u 't' 0/0")]
    [InlineData(LoginProvider.TapTap, "u", null, "t", "100 u 't' 0/0")]
    [InlineData(LoginProvider.TapTap, "u", "t", " ", null)]
    [InlineData(LoginProvider.Apple, " ", "t", null, null)]
    [InlineData(LoginProvider.Google, "u", null, "t", null)]
    [InlineData(LoginProvider.Bazaar, "u", "t", "t", null)]
    public void Only_a_whole_proof_of_another_service_is_sent(
        LoginProvider provider, string user, string? idToken, string? accessToken, string? expected)
    {
        LoginResult result = new() { Success = true, Provider = provider, UserId = user, IdToken = idToken, AccessToken = accessToken };
        Assert.Equal(expected != null, _login.LoginWithNativeResult(result));
        // No frame has passed: with the line standing and nobody logged in before, the request
        // goes out at once.
        Assert.Equal(expected == null ? [] : [expected], Requests);
    }
}
