/*
 * Tests SocketManager against a GameServer in the same process, without the rest of the game. The
 * constructor prepares the static services, then creates the world and the server, and tells the
 * client the address. Nothing moves by itself: RunUntil advances the manual clock and the frames
 * until a condition holds, and Ask builds on it to turn a callback into a return value.
 */
using System.Diagnostics;
using Engine;
using Game;
using MessageStruct;
using Server;

namespace Playthrough.Tests;

/// <summary>The game's own connection against the real server.</summary>
public sealed class LineToServerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("line-").FullName;
    private readonly ManualTime _time = new();
    private readonly World _world;
    private GameServer _server;

    public LineToServerTests()
    {
        FreshStart.Prepare();
        _world = new World(_time);
        _server = Start(port: 0);
        // Port 0 lets the system choose a free port, so the address is known only after the server
        // has started.
        GlobalData.ServerIp = _server.Address.ToString();
    }

    public void Dispose()
    {
        _world.NotifyQuitting();
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private GameServer Start(int port) => GameServer.Start(new GameServerOptions { DataFolder = _folder, Port = port });

    private void RunUntil(Func<bool> done)
    {
        var patience = Stopwatch.StartNew();
        while (!done())
        {
            // Patience is measured in real time, because the game's clock moves just a millisecond
            // per round and the server works on its own threads.
            Assert.True(patience.Elapsed.TotalSeconds < 20, $"The connection is {SocketManager.Instance.State}.");
            _time.Advance(0.001);
            _world.Frame(null);
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// T is a struct, so the nullable local can tell "no answer yet" from an answer full of zeros.
    /// </summary>
    private T Ask<T>(int id, object request)
        where T : struct
    {
        T? reply = null;
        Assert.True(SocketManager.Instance.SendMsg<T>(new MessageHead(id), request, received => reply = received));
        RunUntil(() => reply != null);
        return reply!.Value;
    }

    [Fact]
    public void Logs_in_hears_pushes_and_comes_back_when_the_server_does()
    {
        var manager = SocketManager.Instance;
        manager.TryConnect();
        RunUntil(() => manager.State == NetState.Connected);
        var login = Ask<S_To_C_1001>(1001, new C_To_S_1001 { uuid = "a device", client_version = "9.9.9" });
        Assert.True(login.ret == 1, login.info);
        (GlobalData.Instance.myUid, GlobalData.Instance.token) = (login.user_id, login.token);
        Assert.Equal(login.user_id, Ask<S_To_C_1002>(1002, new C_To_S_1002()).user!.Value.user_id);

        S_To_C_2001? push = null;
        EventManager.addEvent<S_To_C_2001>(EventName.Msg_UserDataPush, received => push = received);
        Assert.True(_server.Push(login.user_id, 2001, new S_To_C_2001 { item_flag = 5 }));
        RunUntil(() => push != null);
        Assert.Equal(5, push!.Value.item_flag);

        var port = _server.Address.Port;
        _server.Dispose();
        RunUntil(() => manager.State == NetState.Reconnecting);
        // The client still has the first address, so the new server must take the same port. The
        // same folder keeps the account.
        _server = Start(port);
        // Jumps over the client's pause before its next try, which would take 3000 rounds of
        // RunUntil.
        _time.Advance(3);
        RunUntil(() => manager.State == NetState.Connected);
        Assert.Equal(login.user_id, Ask<S_To_C_1002>(1002, new C_To_S_1002()).user!.Value.user_id);
    }
}
