/*
 * Checks when rank lists are requested and in which order their answers are announced. Calls go
 * into RankManager, its 1014 messages and their replies pass through a scripted socket, and Pass
 * moves the clock before it runs one frame, in which waiting replies and delayed requests are
 * handled. The listener notes the rank type of each announced answer.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class RankManagerTests
{
    /// <summary>
    /// Has to stay ahead of the socket: field initialisers run in this order, and the connection
    /// belongs to the fresh world.
    /// </summary>
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly ScriptedSocket _socket = ScriptedSocket.Connect();
    private readonly List<RankType> _shown = [];

    public RankManagerTests() => EventManager.addEvent<List<RankInfo>>(
        EventName.UI_RankInfoChanged, _ => _shown.Add(RankManager.Instance.LastResponseRankType));

    private IEnumerable<string> Asked => _socket.Sent.Where(static message => message.Head.func_id == 1014).Select(static message => message.Body);

    private void Pass(double seconds)
    {
        _time.Advance(seconds);
        World.Current.Frame(null);
    }

    [Fact]
    public void Who_leafs_quickly_asks_for_the_last_list_only()
    {
        RankManager.Instance.GetRankInfo(RankType.Level);
        RankManager.Instance.GetRankInfo(RankType.Stage);
        Pass(1);
        RankManager.Instance.GetRankInfo(RankType.EndlessStage);
        _socket.Answer(1014, new S_To_C_1014 { ret = 1, refresh_time = 100 });
        Pass(1.5);
        Assert.Single(Asked);
        Pass(1);
        Assert.Equal(["""{"cat":0}""", """{"cat":4}"""], Asked);
        _socket.Answer(1014, new S_To_C_1014 { ret = 1, refresh_time = -5 });
        Pass(0);
        Assert.Equal([RankType.Level, RankType.EndlessStage], _shown);
        // The first reply is taken up in the frame of Pass(1.5), so one second has gone from its
        // 100. A negative time counts as 0, as does a list that was never fetched.
        Assert.Equal((99, 0, 0), (Left(RankType.Level), Left(RankType.EndlessStage), Left(RankType.Stage)));

        static long Left(RankType type) => RankManager.Instance.GetRemainingRefreshTime(type);
    }

    /// <summary>
    /// The Level request still lacks its answer at logout. Stage must go out at once on the new
    /// connection, without a frame in between.
    /// </summary>
    [Fact]
    public void Nobody_waits_for_the_list_of_a_player_who_has_logged_out()
    {
        RankManager.Instance.GetRankInfo(RankType.Level);
        SocketManager.Instance.DisconnectForLogout();
        EventManager.sendEvent(EventName.System_Logout);
        var next = ScriptedSocket.Connect();
        RankManager.Instance.GetRankInfo(RankType.Stage);
        Assert.Equal(1014, Assert.Single(next.Sent).Head.func_id);
    }
}
