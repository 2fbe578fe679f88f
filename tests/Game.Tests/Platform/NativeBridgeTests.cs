/*
 * Checks the way between the game and the platform's shell, in both directions. NativeBridge.Call
 * hands a named call to ScriptedShell and may leave a callback waiting under that name;
 * ScriptedShell.Say brings an answer as name and payload, which goes to the waiting callback or
 * else to OnNativeCallback. The later tests cover what is built on this: the environment values,
 * the numbered arguments, the reading of payloads in their various forms, and the sign-in.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class NativeBridgeTests
{
    private readonly List<string> _lines = [];
    private readonly ScriptedShell _shell = new();

    public NativeBridgeTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
        NativeBridge.EnsureExists();
        // Instance exists only after EnsureExists. Answers that nobody waits for are marked here,
        // so a wrong delivery shows in _lines.
        NativeBridge.Instance!.OnNativeCallback += (name, payload) => _lines.Add($"nobody: {name} '{payload}'");
    }

    private int Call(string name) => NativeBridge.Call(name, "", payload => _lines.Add($"{name} '{payload}'"));

    [Fact]
    public void An_answer_goes_to_the_one_who_waits_and_later_ones_to_everybody()
    {
        Assert.Equal(NativeBridge.ResultAsync, Call("login"));
        // While one call waits for its answer, another of the same name is refused without
        // reaching the shell.
        Assert.Equal(NativeBridge.ResultError, Call("login"));
        Assert.Single(_shell.Calls);
        // Only the first bar separates name and payload, so the payload arrives as "a|b".
        ScriptedShell.Say("login|a|b");
        ScriptedShell.Say("login");
        ScriptedShell.Say("log|only for the log");
        Assert.Equal(["login 'a|b'", "nobody: login ''"], _lines);
        Assert.Equal(NativeBridge.ResultAsync, Call("login"));
    }

    [Fact]
    public void What_one_player_has_asked_for_is_no_answer_to_the_next()
    {
        NativeBridge.Call("pay", "", _lines.Add, isForPlayer: true);
        Call("prices");
        // The logout drops the callbacks that were registered for the player, here "pay", while
        // "prices" goes on waiting. The late answer must not reach anybody, not even the general
        // event.
        EventManager.sendEvent(EventName.System_Logout);
        ScriptedShell.Say("pay|late");
        ScriptedShell.Say("prices|low");
        NativeBridge.Call("pay", "", _lines.Add, isForPlayer: true);
        ScriptedShell.Say("pay|in time");
        Assert.Equal(["prices 'low'", "in time"], _lines);
    }

    [Fact]
    public void Without_an_answer_to_come_nobody_waits()
    {
        // Each code comes back unchanged and leaves no callback waiting; otherwise the next call
        // of the same name would be refused.
        foreach (var code in (int[])[1, 2, -1, -2])
        {
            _shell.Answer = _ => code;
            Assert.Equal(code, Call("login"));
        }
        _shell.Answer = static _ => throw new InvalidOperationException("broken");
        Assert.Equal(NativeBridge.ResultError, Call("login"));

        // An answer during the call counts, whatever the code says.
        _shell.Answer = static name =>
        {
            ScriptedShell.Say(name + "|at once");
            return NativeBridge.ResultSkipped;
        };
        Assert.Equal(NativeBridge.ResultAsync, Call("login"));
        Assert.Equal(["login 'at once'"], _lines);

        // Without a shell the call is answered all the same, with a code instead of an exception.
        NativeBridge.Shell = null;
        Assert.Equal(NativeBridge.ResultNotSupported, Call("login"));
    }

    [Fact]
    public void A_platform_that_knows_the_edition_is_asked_each_time()
    {
        _shell.Edition = new() { ["getChannelName"] = "google", ["getTestPay"] = "True", ["getConnUrl"] = null };
        NativeBridgeInstaller.Install();
        // "True" is read as true whatever its case, and a missing text becomes an empty one.
        Assert.Equal(("google", true, ""), (ClientEnv.GetChannelName(), ClientEnv.GetTestPay(), ClientEnv.GetConnUrl()));
        _shell.Edition["getChannelName"] = "pub";
        Assert.Equal("pub", ClientEnv.GetChannelName());

        List<string> log = [];
        Log.Write = (_, text, _) => log.Add(text);
        // The shell has no value for this name. The failure is logged and the default is returned,
        // as it is below without any shell.
        Assert.False(ClientEnv.GetAgeGrading());
        NativeBridge.Shell = null;
        Assert.Equal("", ClientEnv.GetEnv());
        Assert.Equal(["[Sys] native.getAgeGrading failed", "[Sys] native.getEnv failed"], log.Select(line => line.Split(':')[0]));
    }

    [Fact]
    public void Arguments_keep_their_numbers()
    {
        // The empty second argument is left out, but the third keeps its number and does not move
        // up.
        Assert.Equal("param1=a%20b&param3=x", NativeArg.Build("a b", null, "x"));
        Assert.Equal("", NativeArg.Build("", null));
        Assert.Equal("param1=17%3A3", NativeArg.Build("17:3"));
    }

    /// <summary>
    /// A value that can't be read, such as "maybe", gives way to the code. Plain text succeeds as a
    /// bare OK, but not when it mentions an error. An explicit userCancelled=0 outweighs the word
    /// in the message, and text that only looks like JSON is read as pairs.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true}""", true, false)]
    [InlineData("""{"status":"cancelled"}""", false, true)]
    [InlineData("""{"success":"maybe","code":0}""", true, false)]
    [InlineData("code=0", true, false)]
    [InlineData("code=1", false, false)]
    [InlineData("OK", true, false)]
    [InlineData("ok, but with an error", false, false)]
    [InlineData("user cancelled", false, true)]
    [InlineData("userCancelled=0&message=cancel", false, false)]
    [InlineData("{x&success=1", true, false)]
    [InlineData("""{"x":"\ud800"}""", false, false)]
    [InlineData("", false, false)]
    public void Every_service_says_success_in_its_own_way(string payload, bool success, bool cancelled)
    {
        var answer = NativeCallbackPayload.Parse(payload);
        Assert.Equal((success, cancelled), (answer.IsSuccess, answer.IsCancelled));
    }

    /// <summary>
    /// Names match in any case and are tried in the order asked, passing over empty and null
    /// values. An object is returned as its JSON text, unless it holds a value under the same name,
    /// as with "t".
    /// </summary>
    [Theory]
    [InlineData("USERID=7&=x&y&empty=", "7")]
    [InlineData("userId=a%26b%3D", "a&b=")]
    [InlineData(""" {"userId":7.5}""", "7.5")]
    [InlineData("""{"userId":null,"accessToken":{"kid":1,"macKey":2}}""", """{"kid":1,"macKey":2}""")]
    [InlineData("""{"accessToken":{"accessToken":"t"},"list":[1]}""", "t")]
    [InlineData("""["userId"]""", null)]
    public void Values_are_found_by_any_of_their_names(string payload, string? expected) =>
        Assert.Equal(expected, NativeCallbackPayload.Parse(payload).Get("empty", "uid", "userId", "accessToken"));

    /// <summary>
    /// A success from an unknown provider is turned into a failure and loses its user.
    /// </summary>
    [Theory]
    [InlineData("success=true&provider=google&userId=u&idToken=t", "Google u t ")]
    [InlineData("success=true&provider=letterbox&userId=u", "Unknown   Native login succeeded without a supported provider")]
    [InlineData("success=false&provider=apple&msg=closed", "Apple   closed")]
    public void A_sign_in_tells_who_it_was(string payload, string expected)
    {
        NativeLoginBridge bridge = new();
        bridge.SignIn(result => _lines.Add($"{result.Provider} {result.UserId} {result.IdToken} {result.ErrorMessage}"));
        ScriptedShell.Say("login|" + payload);
        // Turning the filter off changes the next sign-in, which then carries param3=force.
        bridge.SetAccountFilter(LoginProvider.Google, filterAuthorized: false);
        _shell.Answer = _ => NativeBridge.ResultNotSupported;
        bridge.SignIn(result => _lines.Add(result.ErrorMessage!));
        // The refusal arrives through the same callback, with the code in its message, so the
        // caller has one place to look.
        Assert.Equal([expected, "native login sync ret = -1(not_supported)"], _lines);
        Assert.Equal(["login ", "login param3=force"], _shell.Calls);
    }
}
