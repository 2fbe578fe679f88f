/*
 * Checks how statistics calls become calls of the platform's shell. Most tests call
 * NativeStatsBridge directly; one goes through AppsFlyerManager, which passes its calls to the
 * bridge set in StatsBridge. The shell's return code matters too: it decides whether an event
 * counts as sent and whether an answer is still to come.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class NativeStatsBridgeTests
{
    private readonly ScriptedShell _shell = new() { Answer = static _ => NativeBridge.ResultAccepted };
    private readonly NativeStatsBridge _statistics = new();

    public NativeStatsBridgeTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
    }

    /// <summary>
    /// The arguments are encoded on their way; decoding them keeps the expected JSON readable.
    /// </summary>
    private string Sent => Uri.UnescapeDataString(_shell.Calls[^1]);

    [Fact]
    public void Events_bring_their_values_by_name_and_all_together()
    {
        Dictionary<string, string> values = new() { ["revenue"] = "", ["price"] = "9.99", ["orderId"] = "o", ["note"] = "a\tb\u0001\"é" };
        Assert.True(_statistics.SendEvent("bought", values));
        const string json = """{"revenue":"","price":"9.99","orderId":"o","note":"a\tb\u0001\"é"}""";
        // The empty revenue is passed over for the price, which becomes param2, while the JSON
        // keeps all values as they were, the empty one included.
        Assert.Equal($"trackEvent param1=bought&param2=9.99&param3=o&param6={json}", Sent);
        _statistics.SendEvent("purchase_success", values);
        // For this event no amount is sent as param2, though the JSON still contains the price.
        Assert.Equal($"trackEvent param1=purchase_success&param3=o&param6={json}", Sent);

        _shell.Answer = static _ => NativeBridge.ResultSkipped;
        // A skipped call is not an event sent, and without values there is no JSON either.
        Assert.False(_statistics.SendEvent("opened", null));
        Assert.Equal("trackEvent param1=opened", Sent);
    }

    [Fact]
    public void Nothing_is_told_about_nothing()
    {
        _statistics.RecordError("", "");
        _statistics.SetCustomKey("", "value");
        _statistics.LogBreadcrumb("");
        Assert.Empty(_shell.Calls);
        // One of the two texts is enough for an error to be reported.
        _statistics.RecordError("", "here");
        Assert.Equal("firebase param1=recordError&param3=here", Sent);
    }

    [Fact]
    public void The_game_begins_once_and_says_nothing_without_a_name()
    {
        // The bridge has to be set before Init, or its call would not reach this shell.
        StatsBridge.SetImpl(_statistics);
        AppsFlyerManager.Init();
        AppsFlyerManager.Init();
        AppsFlyerManager.SetCustomerUserId("");
        AppsFlyerManager.SetUserProperty("", "3");
        AppsFlyerManager.SetUserProperty("level", "3");
        Assert.False(AppsFlyerManager.SendEvent(""));
        Assert.True(AppsFlyerManager.SendEvent("opened"));
        Assert.Equal(
            ["firebase param1=init", "firebase param1=setUserProperty&param2=level&param3=3", "trackEvent param1=opened"], _shell.Calls);
    }

    [Fact]
    public void Whoever_asks_for_the_push_token_gets_an_answer()
    {
        List<string?> tokens = [];
        // The shell accepts the call but promises no answer, so the receiver gets null at once
        // instead of waiting for ever.
        _statistics.GetPushToken(tokens.Add);
        _shell.Answer = static _ => NativeBridge.ResultAsync;
        _statistics.GetPushToken(tokens.Add);
        ScriptedShell.Say("firebase|fcm_token=t");
        Assert.Equal([null, "t"], tokens);

        _shell.Answer = static _ => NativeBridge.ResultNotSupported;
        // The receiver is called during this call and throws. The test passes if the exception
        // does not come out of GetPushToken.
        _statistics.GetPushToken(static _ => throw new InvalidOperationException("a receiver's trouble is its own"));
    }
}
