/*
 * Follows the online reward through waiting, readiness, logout and a second login. The test plays
 * the server through ScriptedSocket, and time moves only in Pass, whose frame also delivers the
 * answers posted before it. An answer is therefore always followed by a Pass before its effect is
 * checked.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class OnlineRewardTests
{
    private readonly ManualTime _time = StaticServices.Reset();

    private static OnlineRewardManager Hen => OnlineRewardManager.Instance;

    private static bool OpensByItself => Hen.ShouldShowActivityPop(ActivityQueueScene.FirstLogin);

    private static int Badge => RedPointManager.Instance.GetRedPointCount(RedPointType.OnLine_Reward);

    private void Pass(double seconds)
    {
        _time.Advance(seconds);
        World.Current.Frame(null);
    }

    [Fact]
    public void Gift_is_ready_when_its_time_has_passed_and_each_login_asks_anew()
    {
        TestTables.Load(("CsvActivityQueue", "ID,PopScene,Order\nint,int[],int[]\n1,[1],[1]\n"));
        var socket = ScriptedSocket.Connect();
        Hen.Init();
        EventManager.sendEvent(EventName.User_Update_Data, default(CustomUser));
        Assert.True(OpensByItself, "The window waits for the answer.");
        socket.Answer(1037, new S_To_C_1037 { ret = 1, count_down = 120 });
        Pass(0);
        Assert.False(OpensByItself, "It is known that there is nothing yet.");
        Pass(61);
        // The line asks for a sign of life.
        socket.Answer(1000, "{}");
        // 61 of the 120 seconds are gone, which leaves 59.
        Assert.Equal((59, false, 0, "00:59"), (Hen.CountDown, Hen.CanReceive, Badge, UiOnlineReward.CountDownText));
        // Now 121 seconds have passed in all; the count stops at 0 instead of going to -1.
        Pass(60);
        Assert.Equal((0, true, 1), (Hen.CountDown, Hen.CanReceive, Badge));

        // The player leaves while the server still thinks about his claim.
        Hen.ReceiveReward(static _ => { });
        SocketManager.Instance.DisconnectForLogout();
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Equal((false, 0), (Hen.HasData, Badge));
        socket = ScriptedSocket.Connect();
        EventManager.sendEvent(EventName.User_Update_Data, default(CustomUser));
        // The second socket starts with an empty list, so this request can only come from the new
        // login.
        Assert.Equal("""{"cat":1}""", Assert.Single(socket.Sent, static message => message.Head.func_id == 1037).Body);
        // A negative count means ready at once.
        socket.Answer(1037, new S_To_C_1037 { ret = 1, count_down = -5 });
        Pass(0);
        Assert.Equal((true, 1), (Hen.CanReceive, Badge));
    }
}
