using System.Diagnostics;
using Engine;
using Game;
using MessageStruct;
using Server;

namespace Playthrough.Tests;

/// <summary>The game's services and a real server that they speak to, without the program and the screens around them.</summary>
public sealed class ConnectedGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("connected-").FullName;
    private readonly ManualTime _time = new();
    private readonly GameServerOptions _options;

    /// <param name="rules">The server's tables and texts in place of the game's own.</param>
    /// <param name="deafFor">Says of each message whether it comes back refused and never reaches the server.</param>
    public ConnectedGame(string? rules = null, Func<int, bool>? deafFor = null)
    {
        FreshStart.Prepare();
        World = new World(_time);
        _options = new GameServerOptions { DataFolder = _folder };
        _options = rules == null ? _options : _options with { ContentFolder = rules };
        Server = GameServer.Start(_options);
        GlobalData.ServerIp = Server.Address.ToString();
        SocketManager.CreateSocket = address =>
            new DeafLine(address, World.MainLoop, deafFor ?? (static _ => false)) { Answer = """{"ret":0}""" };
        SocketManager.Instance.TryConnect();
        RunUntil(() => SocketManager.Instance.State == NetState.Connected);
    }

    public World World { get; }

    public GameServer Server { get; private set; }

    public void RestartServer()
    {
        var port = Server.Address.Port;
        Server.Dispose();
        RunUntil(() => SocketManager.Instance.State == NetState.Reconnecting);
        Server = GameServer.Start(_options with { Port = port });
        _time.Advance(3);
        RunUntil(() => SocketManager.Instance.State == NetState.Connected);
    }

    /// <summary>Enters the game, as a new guest or as the one on this device.</summary>
    public void LogIn(string? device = null)
    {
        C_To_S_1001 request = new() { uuid = device ?? Guid.NewGuid().ToString(), client_version = "9.9.9" };
        var login = Ask(request);
        Assert.True(login.ret == LoginRet.Success, login.info);
        (GlobalData.Instance.myUid, GlobalData.Instance.token) = (login.user_id, login.token);
        UserManager.SetUserData(Profile());
    }

    /// <summary>Enters anew after another program has taken over the account.</summary>
    public void ComeBack(string device)
    {
        SocketManager.Instance.DisconnectForLogout();
        EventManager.sendEvent(EventName.System_Logout);
        SocketManager.Instance.TryConnect();
        RunUntil(() => SocketManager.Instance.State == NetState.Connected);
        LogIn(device);
    }

    /// <summary>The profile as the server has it, once it has answered everything before.</summary>
    public CustomUser Profile()
    {
        RunUntil(static () => !SocketManager.Instance.IsWaiting);
        return Ask(new C_To_S_1002()).user!.Value;
    }

    public void RunUntil(Func<bool> done)
    {
        var patience = Stopwatch.StartNew();
        while (!done())
        {
            Assert.True(patience.Elapsed.TotalSeconds < 20, $"The connection is {SocketManager.Instance.State}.");
            Run(1);
        }
    }

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _time.Advance(0.001);
            World.Frame(null);
            Thread.Sleep(1);
        }
    }

    public void Dispose()
    {
        World.NotifyQuitting();
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private T Ask<T>(IRequest<T> request)
        where T : struct
    {
        T? reply = null;
        SocketManager.Instance.SendMsg(() => request, received => reply = received);
        RunUntil(() => reply != null);
        return reply!.Value;
    }
}
