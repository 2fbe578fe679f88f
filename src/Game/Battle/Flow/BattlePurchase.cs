using MessageStruct;

namespace Game;

/// <summary>
/// Buys the same thing from the server again and again while a battle goes on. An answer that gets lost on its way is noticed; whoever
/// asks once more then does so with the time of the first request, by which the server knows it again and takes no second payment.
/// </summary>
public sealed class BattlePurchase<TReply>(EventName message)
{
    private Action? m_lost;
    private long m_unansweredSince;

    public bool IsOnItsWay => m_lost != null;

    /// <summary>Perhaps it is paid already.</summary>
    public bool IsUnanswered => m_unansweredSince != 0;

    /// <returns>False when there is no line; then no callback comes. Else one of them does in any case.</returns>
    public bool Send(object request, Action<TReply> answered, Action lost)
    {
        var head = Head();
        var socket = SocketManager.Instance;
        var isSent = socket.SendMsg<TReply>(head, request, reply =>
        {
            Stop();
            m_unansweredSince = 0;
            answered(reply);
        });
        if (isSent)
        {
            (m_lost, m_unansweredSince) = (lost, head.send_time);
            socket.OnBusinessMessageTimeout += OnTimeout;
            socket.OnDisconnected += OnDisconnected;
        }
        return isSent;
    }

    /// <summary>The same for what was paid elsewhere: the server is only told.</summary>
    public void Tell(object request)
    {
        SocketManager.Instance.SendMsg<TReply>(Head(), request, null);
        m_unansweredSince = 0;
    }

    private MessageHead Head()
    {
        MessageHead head = new((int)message);
        head.send_time = IsUnanswered ? m_unansweredSince : head.send_time;
        return head;
    }

    private void OnTimeout(int timedOut)
    {
        if (timedOut == (int)message)
        {
            Lose();
        }
    }

    private void OnDisconnected(NetState state, TerminalFailReason reason, int retry, int mostRetries) => Lose();

    private void Lose()
    {
        var lost = m_lost;
        Stop();
        lost?.Invoke();
    }

    private void Stop()
    {
        m_lost = null;
        SocketManager.Instance.OnBusinessMessageTimeout -= OnTimeout;
        SocketManager.Instance.OnDisconnected -= OnDisconnected;
    }
}
