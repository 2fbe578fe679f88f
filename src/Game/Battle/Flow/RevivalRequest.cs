using MessageStruct;

namespace Game;

/// <summary>Asks the server for a paid revival. One of the callbacks comes in any case, also when the answer is lost on the way.</summary>
public sealed class RevivalRequest(Action<S_To_C_1038> answer, Action lost)
{
    private bool m_isDone;

    /// <returns>False when there is no line; then no callback comes.</returns>
    public bool Send(int paidBy)
    {
        var socket = SocketManager.Instance;
        socket.OnBusinessMessageTimeout += OnTimeout;
        socket.OnDisconnected += OnDisconnected;
        var isSent = socket.SendMsg<S_To_C_1038>(EventName.Msg_GameRevival, new C_To_S_1038 { cat = paidBy }, reply => Finish(() => answer(reply)));
        if (!isSent)
        {
            Finish(static () => { });
        }
        return isSent;
    }

    private void OnTimeout(int message)
    {
        if (message == (int)EventName.Msg_GameRevival)
        {
            Finish(lost);
        }
    }

    private void OnDisconnected(NetState state, TerminalFailReason reason, int retry, int mostRetries) => Finish(lost);

    private void Finish(Action then)
    {
        if (m_isDone)
        {
            return;
        }
        m_isDone = true;
        SocketManager.Instance.OnBusinessMessageTimeout -= OnTimeout;
        SocketManager.Instance.OnDisconnected -= OnDisconnected;
        then();
    }
}
