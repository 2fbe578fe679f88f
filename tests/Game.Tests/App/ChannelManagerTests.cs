/*
 * Checks how `ChannelManager` turns the server's reply to message 1028 into its update verdict. A
 * scripted socket plays the server, and time moves only in `Step`. `Answer` runs one whole
 * exchange, and `Verdict` gathers the four resulting properties for a single comparison.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ChannelManagerTests
{
    /// <summary>
    /// Field initialisers run from top to bottom, so the services are reset before the manager's
    /// instance is fetched.
    /// </summary>
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly ChannelManager _manager = ChannelManager.Instance;
    private readonly ScriptedSocket _socket;

    public ChannelManagerTests()
    {
        ClientEnv.Instance = new EditorClientEnvBridge("""{"downloadUrl": "https://new"}""");
        _socket = ScriptedSocket.Connect();
    }

    private void Step()
    {
        _time.Advance(0.1);
        World.Current.Step();
    }

    private void Answer(int ret, string? info = null)
    {
        var completed = false;
        // The request goes out before the answer is scripted, and the step afterwards lets the
        // reply arrive.
        _manager.FetchClientConfig(() => completed = true, lost: static () => { });
        _socket.Answer(1028, new S_To_C_1028 { ret = ret, info = info });
        Step();
        Assert.True(completed);
    }

    private (bool Force, bool Available, string Info, string Url) Verdict =>
        (_manager.ForceUpdate, _manager.UpdateAvailable, _manager.ForceUpdateInfo, _manager.ForceUpdateDownloadUrl);

    /// <summary>
    /// Only 2 forces an update and passes on text and address; 3 merely reports one as available.
    /// </summary>
    [Theory]
    [InlineData(0, false, false, "", "")]
    [InlineData(1, false, false, "", "")]
    [InlineData(2, true, true, "too old", "https://new")]
    [InlineData(3, false, true, "", "")]
    public void The_verdict_follows_the_reply(int ret, bool force, bool available, string info, string url)
    {
        Answer(ret, "too old");
        Assert.Equal((force, available, info, url), Verdict);
        // A later harmless reply clears the verdict again.
        Answer(1);
        Assert.Equal((false, false, "", ""), Verdict);
    }

    [Fact]
    public void An_update_that_the_login_asked_for_stays()
    {
        _manager.RequireForceUpdateFromLogin("from the login");
        Answer(1);
        Assert.Equal((true, true, "from the login", "https://new"), Verdict);
        // A forcing reply with empty text must not wipe out the login's message.
        Answer(2, "");
        Assert.Equal("from the login", _manager.ForceUpdateInfo);
    }
}
