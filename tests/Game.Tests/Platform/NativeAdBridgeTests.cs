/*
 * Follows a rewarded ad from the request to its end, with ScriptedShell in place of the platform.
 * Show starts a request whose callbacks write to _lines, and the reports come in through
 * ScriptedShell.Say, as from the platform. The rule behind the tests is that one request runs at a
 * time and ends once, by a reward or by a failure.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class NativeAdBridgeTests
{
    private readonly List<string> _lines = [];
    private readonly ScriptedShell _shell = new();
    private readonly NativeAdBridge _ads = new();

    public NativeAdBridgeTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
    }

    private void Show(string placement = "gift") => _ads.ShowRewarded(
        placement,
        () => _lines.Add("loaded"),
        network => _lines.Add($"opened by {network}"),
        () => _lines.Add("reward"),
        reason => _lines.Add($"{reason}"));

    /// <summary>
    /// Steps that the platform leaves out are made up for: a rewarded close alone still tells
    /// loaded and opened first. Closing without a reward is Abandoned if the ad was opened and
    /// AdError if it was not. Whatever comes after the end is ignored.
    /// </summary>
    [Theory]
    [InlineData("status=loaded; LOADED; status=opened&provider=n; status=rewarded; status=closed; status=closed", "loaded, opened by n, reward")]
    [InlineData("status=opened; status=closed", "loaded, opened by , Abandoned")]
    [InlineData("status=loaded; status=closed", "loaded, AdError")]
    [InlineData("status=closed&rewarded=true; status=error", "loaded, opened by , reward")]
    [InlineData("status=error; status=loaded", "AdError")]
    [InlineData("status=hello", "")]
    public void One_end_for_each_request(string reports, string expected)
    {
        Show();
        foreach (var report in reports.Split("; "))
        {
            ScriptedShell.Say("showAd|" + report);
        }
        Assert.Equal(expected, string.Join(", ", _lines));
        // One call loads the ad, and a second one shows it if it was loaded.
        Assert.InRange(_shell.Calls.Count, 1, 2);
    }

    [Fact]
    public void A_second_request_fails_and_leaves_the_first_alone()
    {
        Show();
        Show("other");
        ScriptedShell.Say("showAd|status=loaded");
        // The second request fails during its own call, before the first has loaded, and never
        // reaches the shell.
        Assert.Equal(["AdError", "loaded"], _lines);
        Assert.Equal(["showAd param1=load_rewarded&param2=gift", "showAd param1=show_rewarded&param2=gift"], _shell.Calls);
    }

    [Fact]
    public void Only_a_request_that_still_loads_can_be_given_up()
    {
        Show();
        _ads.CancelRewarded();
        ScriptedShell.Say("showAd|status=loaded");
        // The late report finds no request any more, so the ad is not shown either.
        Assert.Empty(_lines);
        Assert.Equal("showAd param1=cancel_rewarded", _shell.Calls[^1]);

        Show();
        ScriptedShell.Say("showAd|status=loaded");
        // The ad has loaded by now, so this has no effect and the reward still arrives.
        _ads.CancelRewarded();
        ScriptedShell.Say("showAd|status=rewarded");
        ScriptedShell.Say("showAd|status=closed");
        Assert.Equal("reward", _lines[^1]);
    }

    [Fact]
    public void The_next_one_may_begin_where_one_ends()
    {
        // The first call is refused at once, and its failure callback starts the second request
        // from inside. The bridge must be free before it calls back, or the second would end in
        // AdError instead of "loaded".
        _shell.Answer = _ => _shell.Calls.Count == 1 ? NativeBridge.ResultNotSupported : NativeBridge.ResultAsync;
        _ads.ShowRewarded("first", null, null, null, _ => Show("second"));
        ScriptedShell.Say("showAd|status=loaded");
        Assert.Equal(["loaded"], _lines);
    }
}
