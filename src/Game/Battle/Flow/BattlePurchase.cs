using MessageStruct;

namespace Game;

/// <summary>
/// Buys the same thing from the server again and again while a battle goes on. When an answer gets lost on its way, whoever asks once more
/// does so with the time of the first request, by which the server knows it again and takes no second payment.
/// </summary>
public sealed class BattlePurchase<TReply>
    where TReply : struct
{
    private long m_unansweredSince;

    public bool IsOnItsWay { get; private set; }

    /// <summary>Perhaps it is paid already.</summary>
    public bool IsUnanswered => m_unansweredSince != 0;

    public void Send(IRequest<TReply> request, Action<TReply> answered, Action lost)
    {
        var head = Head();
        IsOnItsWay = true;
        SocketManager.Instance.SendMsg(
            () =>
            {
                m_unansweredSince = head.send_time;
                return request;
            },
            reply =>
            {
                IsOnItsWay = false;
                m_unansweredSince = 0;
                answered(reply);
            },
            () =>
            {
                IsOnItsWay = false;
                lost();
            },
            head);
    }

    /// <summary>The same for what was paid elsewhere: the server is only told.</summary>
    public void Tell(IRequest<TReply> request)
    {
        SocketManager.Instance.SendMsg(() => request, static _ => { }, head: Head());
        m_unansweredSince = 0;
    }

    private MessageHead Head()
    {
        MessageHead head = new(MessageCatalogue.IdOf<TReply>());
        head.send_time = IsUnanswered ? m_unansweredSince : head.send_time;
        return head;
    }
}
