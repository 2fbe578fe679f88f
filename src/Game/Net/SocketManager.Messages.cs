using System.Text.Json;
using MessageStruct;
using MyWeb;

namespace Game;

// Questions to the server and how they end.
public sealed partial class SocketManager
{
    private const int PingId = (int)EventName.Msg_PingPong;

    private readonly SuperCallback m_callback = new();

    /// <summary>
    /// Asks the server, at once or when the answers are there for which the question has to wait (<see cref="MessageOrder"/>). Whoever asks
    /// hears exactly once how it ended, unless the player logs out meanwhile.
    /// </summary>
    /// <param name="request">Made when its turn comes, so that it can build on the answers before it.</param>
    /// <param name="answered">
    /// Gets an empty record, which is a refusal, when question or answer is lost and nobody else hears of it. Without it the answer goes to
    /// the event bus.
    /// </param>
    /// <param name="lost">Hears of that instead: for who does something else then than after a refusal.</param>
    /// <param name="head">For a question in another name or of another time than now.</param>
    /// <param name="waitForType">What the waiting screen says meanwhile, in place of what was chosen for the message.</param>
    /// <returns>False without a connection; the question is lost then.</returns>
    public bool SendMsg<TReply>(
        Func<IRequest<TReply>> request, Action<TReply>? answered, Action? lost = null, MessageHead? head = null,
        UiWaitFor.WaitForType? waitForType = null)
        where TReply : struct
    {
        var id = MessageCatalogue.IdOf<TReply>();
        lost ??= () => answered?.Invoke(default);
        if (!IsOpen)
        {
            RefuseSend(id);
            lost();
            return false;
        }
        TryGetProtocolWaitForType(id, out var usual);
        pendingMessages.Add(new PendingMessage(id)
        {
            WaitForType = waitForType ?? usual,
            Send = () =>
            {
                var frame = Write(head ?? new MessageHead(id), request());
                m_callback.Add(id, answered);
                SendFrame(frame);
            },
            Lost = lost,
        });
        SendWaiting();
        return true;
    }

    /// <summary>The same for a request that is ready.</summary>
    public bool SendMsg<TReply>(MessageHead head, IRequest<TReply> data, Action<TReply>? callback)
        where TReply : struct => SendMsg(() => data, callback, head: head);

    public bool SendMsg<TReply>(MessageHead head, IRequest<TReply> data, UiWaitFor.WaitForType waitForType, Action<TReply>? callback)
        where TReply : struct => SendMsg(() => data, callback, head: head, waitForType: waitForType);

    private void RefuseSend(int id)
    {
        if (State is NetState.Connecting or NetState.Reconnecting or NetState.Failed)
        {
            OnDisconnected?.Invoke(State, FailReason, currentRetry, maxRetry);
            return;
        }
        GoReconnect($"send_blocked(funcID={id}, state={State}, socket={m_socket?.State.ToString() ?? "null"})");
    }

    private static byte[] Write(MessageHead head, object request)
    {
        head.hold_1 = (byte)(LocalizedUtil.Instance.m_CurrentLanguage + 1);
        return MessageFrame.Write(head, BrixLib.EncryptString(MessageJson.Write(request)));
    }

    private void SendWaiting()
    {
        for (var i = 0; i < pendingMessages.Count; i++)
        {
            if (pendingMessages[i] is { IsSent: false } next
                && !m_overdue.Exists(id => MessageOrder.MustWait(next.FuncID, id))
                && !pendingMessages.Take(i).Any(earlier => MessageOrder.MustWait(next.FuncID, earlier.FuncID)))
            {
                next.IsSent = true;
                next.SendTime = Now;
                next.Send();
                NotifyPendingChanged();
            }
        }
    }

    private void SendPing()
    {
        SendFrame(MessageFrame.Write(new MessageHead(PingId), "{}"u8));
        pendingMessages.Add(new PendingMessage(PingId) { IsSent = true, SendTime = Now });
    }

    private void SendFrame(byte[] frame)
    {
        m_socket!.Send(frame);
        lastTrafficTime = Now;
    }

    private void OnWebSocketMessage(byte[] frame)
    {
        var id = Helper.BytesToStruct<MessageHead>(frame).func_id;
        lastTrafficTime = Now;
        lastReceiveProgressTime = Now;
        currentRetry = 0;
        var isLate = m_overdue.Remove(id);
        var question = isLate ? null : pendingMessages.Find(message => message.FuncID == id && message.IsSent);
        if (question != null)
        {
            // The server answers in order, so what was asked before this gets no answer any more.
            m_overdue.Clear();
            pendingMessages.Remove(question);
            NotifyPendingChanged();
        }
        if (id != PingId && MessageCatalogue.Reply(id) is { } type)
        {
            if (Read(id, type, frame) is { } record)
            {
                HandOver(id, record);
            }
            else if (question != null)
            {
                // No better answer follows one that cannot be read.
                TellLost(question);
            }
        }
        if (isLate)
        {
            OnLateAnswer?.Invoke(id);
        }
        SendWaiting();
    }

    private static object? Read(int id, Type type, byte[] frame)
    {
        try
        {
            return MessageJson.Read(type, BrixLib.DecryptToString(frame[MessageHead.Size..]));
        }
        catch (JsonException error)
        {
            ZyLog.LogError(LogModule.Net, $"[Net] What came as {id} cannot be read: {error.Message}");
            return null;
        }
    }

    private void HandOver(int id, object record)
    {
        if (m_callback.Check(id))
        {
            m_callback.Inovke(id, record);
        }
        else
        {
            // Of a purchase the event tells only how it ended.
            Publish((EventName)id, record is S_To_C_1006 purchase ? purchase.ret : record);
        }
        if (EventManager.hasEvent(EventName.System_Net_MessageReceived))
        {
            Publish(EventName.System_Net_MessageReceived, id, record);
        }
    }

    /// <summary>A handler that fails keeps nobody else from hearing of the message.</summary>
    private static void Publish(EventName name, params object[] arguments)
    {
        try
        {
            EventManager.sendEvent(name, arguments);
        }
        catch (Exception error)
        {
            ZyLog.LogError(LogModule.Net, $"[Net] A handler of {name} failed: {error}");
        }
    }
}
