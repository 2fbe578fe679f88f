using MessageStruct;

namespace Game;

/// <summary>
/// The one connection to the game server. It notices a dead line by the socket, a time-out or an unanswered ping, comes back a few
/// times, and else gives up until told otherwise. All its times are real time, whatever the speed of the game.
/// </summary>
public sealed partial class SocketManager : Component
{
    private const float connectTimeoutSec = 5;
    private const float pingInterval = 3;
    private const int maxRetry = 3;
    private const int retryDelaySec = 3;

    private static readonly TimeSpan m_goodbyeTime = TimeSpan.FromSeconds(0.5);
    private static SocketManager? m_instance;

    /// <summary>None while no attempt is under way. It goes without its handlers, so that a late close means nothing.</summary>
    private IWebSocket? m_socket;

    /// <summary>Back to 0 only when something arrives: a line that opens and breaks again is no success.</summary>
    private int currentRetry;
    private Routine? m_reconnectDelay;
    private Routine? m_connectTimeout;
    private Routine? m_ping;
    private float lastTrafficTime;

    /// <summary>0 while nothing came since the connection opened.</summary>
    private float lastReceiveProgressTime;

    public event Action? OnConnected;

    /// <summary>Tells state, reason, reconnects so far and at most.</summary>
    public event Action<NetState, TerminalFailReason, int, int>? OnDisconnected;

    public static SocketManager Instance => SceneService.Get(ref m_instance, nameof(SocketManager));

    public NetState State { get; private set; }

    public TerminalFailReason FailReason { get; private set; }

    /// <summary>Makes the line to an address.</summary>
    internal static Func<string, IWebSocket> CreateSocket { get; set; } = OpenLine;

    private bool IsKicked => FailReason is TerminalFailReason.KickedByOtherLogin or TerminalFailReason.Addiction;

    private bool IsOpen => State == NetState.Connected && m_socket is { State: SocketState.Open };

    private float Now => (float)Clock.RealTime;

    public void TryConnect()
    {
        if (State != NetState.Idle)
        {
            ZyLog.LogError(LogModule.Sys, $"<color=yellow>[Net] TryConnect rejected, state={State}, reason={FailReason}</color>");
            return;
        }
        Warn("TryConnect: user requested connect");
        currentRetry = 0;
        State = NetState.Connecting;
        BeginConnect();
    }

    /// <summary>Drops the line and everything that waits, without telling anybody.</summary>
    public void DisconnectForLogout()
    {
        Note($"DisconnectForLogout: state={State} -> Idle");
        StopTimers();
        FailReason = TerminalFailReason.None;
        currentRetry = 0;
        TakePending();
        TakeSocket()?.Close(CloseCode.Normal);
        State = NetState.Idle;
    }

    /// <summary>Begins anew after the reconnects were used up. False when the server has ended the connection for good.</summary>
    public bool TryRecoverFromFailed()
    {
        if (State != NetState.Failed)
        {
            return true;
        }
        if (IsKicked)
        {
            Warn($"Recover from Failed rejected, reason={FailReason}");
            return false;
        }
        currentRetry = 0;
        State = NetState.Reconnecting;
        FailReason = TerminalFailReason.None;
        OnDisconnected?.Invoke(State, FailReason, currentRetry, maxRetry);
        BeginConnect();
        return true;
    }

    /// <summary>The server said that it ends the connection for good.</summary>
    public void OnKickedByServer(TerminalFailReason reason)
    {
        if (State == NetState.Failed)
        {
            Note($"OnKickedByServer ignored, already Failed reason={FailReason}");
            return;
        }
        Note($"OnKickedByServer: enter Failed terminal, reason={reason}");
        Fail(reason);
    }

    /// <summary>Tries again after a while, or gives up.</summary>
    public void GoReconnect(string reason)
    {
        if (State == NetState.Failed)
        {
            ZyLog.LogError(
                LogModule.Sys, $"<color=yellow>[Net] GoReconnect skipped, kicked={IsKicked}, state={State}, reason={reason}</color>");
            return;
        }
        if (currentRetry >= maxRetry)
        {
            Warn($"GoReconnect: max retry exceeded ({currentRetry}/{maxRetry}), enter Failed. reason={reason}");
            Fail(TerminalFailReason.MaxRetryExceeded);
            return;
        }
        currentRetry++;
        State = NetState.Reconnecting;
        Warn($"GoReconnect: schedule reconnect {currentRetry}/{maxRetry}, reason={reason}");
        StopTimers();
        var lost = TakePending();
        TakeSocket()?.Cancel();
        m_reconnectDelay = StartRoutine(DelayReconnect());
        OnDisconnected?.Invoke(State, FailReason, currentRetry, maxRetry);
        lost.ForEach(TellLost);
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => CreateSocket = OpenLine;

    protected override void Created()
    {
        MessageHead.Sender = () => (GlobalData.Instance.myUid, GlobalData.Instance.token, Clock.Utc.ToUnixTimeMilliseconds());
        World.Quitting += SayGoodbye;
    }

    protected override void OnDestroyed() => World.Quitting -= SayGoodbye;

    private static void Note(string what) => ZyLog.Log(LogModule.Sys, $"<color=yellow>[Net] {what}</color>");

    private static void Warn(string what) => ZyLog.LogWarning(LogModule.Sys, $"<color=yellow>[Net] {what}</color>");

    private static IWebSocket OpenLine(string address) => new WebSocketClient(address, World.Current.MainLoop);

    private void SayGoodbye() => TakeSocket()?.Close(CloseCode.Normal, m_goodbyeTime);

    private void BeginConnect()
    {
        Note($"BeginConnect attempt={currentRetry + 1}/{maxRetry + 1}, state={State}, url={GlobalData.ServerIp}");
        m_socket = CreateSocket(GlobalData.ServerIp);
        m_socket.Opened += OnWebSocketOpen;
        m_socket.MessageReceived += OnWebSocketMessage;
        m_socket.BytesReceived += OnBytesReceived;
        m_socket.Failed += OnWebSocketError;
        m_socket.Closed += OnWebSocketClose;
        m_socket.Connect();
        m_connectTimeout = StartRoutine(WatchConnect());
    }

    private IWebSocket? TakeSocket()
    {
        var socket = m_socket;
        if (socket != null)
        {
            socket.Opened -= OnWebSocketOpen;
            socket.MessageReceived -= OnWebSocketMessage;
            socket.BytesReceived -= OnBytesReceived;
            socket.Failed -= OnWebSocketError;
            socket.Closed -= OnWebSocketClose;
            m_socket = null;
        }
        return socket;
    }

    private void Fail(TerminalFailReason reason)
    {
        State = NetState.Failed;
        FailReason = reason;
        StopTimers();
        var lost = TakePending();
        TakeSocket()?.Cancel();
        OnDisconnected?.Invoke(State, FailReason, currentRetry, maxRetry);
        lost.ForEach(TellLost);
    }

    private void StopTimers()
    {
        m_reconnectDelay?.Stop();
        m_connectTimeout?.Stop();
        m_ping?.Stop();
    }

    private IEnumerator<Wait> WatchConnect()
    {
        yield return Wait.RealSeconds(connectTimeoutSec);
        Warn($"ConnectTimeout: state={State}, route to GoReconnect");
        GoReconnect("connect_timeout");
    }

    private IEnumerator<Wait> DelayReconnect()
    {
        yield return Wait.RealSeconds(retryDelaySec);
        BeginConnect();
    }

    /// <summary>Asks for a sign of life when nothing went either way for a while and no answer is due.</summary>
    private IEnumerator<Wait> KeepAlive()
    {
        while (IsOpen)
        {
            yield return Wait.RealSeconds(1);
            if (IsOpen && pendingMessages.Count == 0 && Now - lastTrafficTime >= pingInterval)
            {
                SendPing();
            }
        }
    }

    private void OnWebSocketOpen()
    {
        Warn("OnWebSocketOpen: connection established");
        State = NetState.Connected;
        StopTimers();
        lastTrafficTime = Now;
        lastReceiveProgressTime = 0;
        m_ping = StartRoutine(KeepAlive());
        OnConnected?.Invoke();
    }

    private void OnBytesReceived(int count)
    {
        if (count > 0)
        {
            lastTrafficTime = Now;
            lastReceiveProgressTime = Now;
        }
    }

    private void OnWebSocketError(string text) => ZyLog.LogError(LogModule.Sys, $"[Net] WebSocket error: {text}");

    private void OnWebSocketClose(CloseCode code)
    {
        Warn($"OnWebSocketClose: passive close, code={code}, state={State} -> GoReconnect");
        GoReconnect($"passive_close({code})");
    }
}
