using System.Text.Json;
using MessageStruct;

namespace Game;

// Requests, their replies and their time-outs.
public sealed partial class SocketManager
{
    private const int PingId = (int)EventName.Msg_PingPong;
    private const float MessageCheckInterval = 0.25f;
    private const float MessageTimeoutSec = 3;
    private const float BusinessMessageHardTimeoutSec = 15;

    /// <summary>A line on which something arrived this recently is alive, however late an answer is.</summary>
    private const float ReceiveProgressFreshSec = 2;

    private readonly SuperCallback m_callback = new();

    /// <summary>What waits for a reply, in the order of sending.</summary>
    private readonly List<PendingMessage> pendingMessages = [];
    private readonly Dictionary<int, UiWaitFor.WaitForType> protocolWaitForTypes = [];
    private float checkPendingTimer;

    /// <summary>Tells how many requests wait, pings apart, and when the oldest was sent.</summary>
    public event Action<int, float>? OnBusinessPendingChanged;

    /// <summary>A reply is late. Comes once for a request, which goes on waiting.</summary>
    public event Action<int, UiWaitFor.WaitForType>? OnBusinessMessageSoftTimeout;

    /// <summary>A request was given up: its callback will not come.</summary>
    public event Action<int>? OnBusinessMessageTimeout;

    /// <summary>True while the server owes a reply, or the connection itself.</summary>
    public bool IsWaiting => pendingMessages.Count > 0 || m_connectTimeout is { IsRunning: true };

    /// <summary>Chooses what the waiting screen says while a reply of this id is due.</summary>
    public void SetProtocolWaitForType(int funcID, UiWaitFor.WaitForType waitForType)
    {
        if (!Enum.IsDefined(waitForType))
        {
            ZyLog.LogWarning(
                LogModule.Net, $"[Net] SetProtocolWaitForType ignored invalid waitForType={waitForType}, funcID={funcID}");
            return;
        }
        protocolWaitForTypes[funcID] = waitForType;
    }

    public void SetProtocolWaitForType(EventName message, UiWaitFor.WaitForType waitForType) =>
        SetProtocolWaitForType((int)message, waitForType);

    public void ClearProtocolWaitForType(int funcID) => protocolWaitForTypes.Remove(funcID);

    public void ClearProtocolWaitForType(EventName message) => ClearProtocolWaitForType((int)message);

    /// <summary>False for an id without a choice of its own, which waits with plain loading.</summary>
    public bool TryGetProtocolWaitForType(int funcID, out UiWaitFor.WaitForType waitForType)
    {
        if (protocolWaitForTypes.TryGetValue(funcID, out waitForType))
        {
            return true;
        }
        waitForType = UiWaitFor.WaitForType.Loading;
        return false;
    }

    /// <summary>
    /// Sends a request; the callback gets the reply. False when there is no connection: then nothing was sent and the callback
    /// will not come.
    /// </summary>
    public bool SendMsg<T>(MessageHead head, object data, Action<T>? callback)
    {
        TryGetProtocolWaitForType(head.func_id, out var waitForType);
        return SendMsg(head, data, waitForType, callback);
    }

    /// <summary>The usual form: in the name of the player who is logged in.</summary>
    public bool SendMsg<T>(EventName message, object data, Action<T>? callback) => SendMsg(new MessageHead((int)message), data, callback);

    public bool SendMsg<T>(MessageHead head, object data, UiWaitFor.WaitForType waitForType, Action<T>? callback)
    {
        var id = head.func_id;
        if (!IsOpen)
        {
            RefuseSend(id);
            return false;
        }
        head.hold_1 = (byte)(LocalizedUtil.Instance.m_CurrentLanguage + 1);
        var frame = MessageFrame.Write(head, BrixLib.EncryptString(MessageJson.Write(data)));
        m_callback.Add(id, callback);
        SendFrame(frame, new PendingMessage { FuncID = id, SendTime = Now, WaitForType = waitForType });
        NotifyPendingChanged();
        return true;
    }

    /// <summary>What the waiting screen should say: late replies come before others, special ones before plain loading.</summary>
    public UiWaitFor.WaitForType GetCurrentBusinessWaitForType()
    {
        PendingMessage? chosen = null;
        foreach (var message in pendingMessages)
        {
            if (message.IsBusiness && (chosen == null || message.Priority > chosen.Priority))
            {
                chosen = message;
            }
        }
        return chosen?.WaitForType ?? UiWaitFor.WaitForType.Loading;
    }

    protected override void Update()
    {
        if (State != NetState.Connected)
        {
            return;
        }
        checkPendingTimer += Clock.RealStep;
        if (checkPendingTimer >= MessageCheckInterval)
        {
            checkPendingTimer = 0;
            CheckPending();
        }
    }

    private void RefuseSend(int id)
    {
        if (State is NetState.Connecting or NetState.Reconnecting or NetState.Failed)
        {
            OnDisconnected?.Invoke(State, FailReason, currentRetry, maxRetry);
            return;
        }
        GoReconnect($"send_blocked(funcID={id}, state={State}, socket={m_socket?.State.ToString() ?? "null"})");
    }

    private void SendPing() =>
        SendFrame(MessageFrame.Write(new MessageHead(PingId), "{}"u8), new PendingMessage { FuncID = PingId, SendTime = Now });

    private void SendFrame(byte[] frame, PendingMessage pending)
    {
        m_socket!.Send(frame);
        lastTrafficTime = Now;
        pendingMessages.Add(pending);
    }

    private void OnWebSocketMessage(byte[] frame)
    {
        var id = Helper.BytesToStruct<MessageHead>(frame).func_id;
        lastTrafficTime = Now;
        lastReceiveProgressTime = Now;
        currentRetry = 0;
        var type = id == PingId ? null : MessageCatalogue.Reply(id);
        // Before the request counts as answered: one whose answer cannot be read times out like any other.
        var record = type == null ? null : Read(id, type, BrixLib.DecryptToString(frame[MessageHead.Size..]));
        NoteAnswered(id);
        if (record == null)
        {
            return;
        }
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

    /// <summary>Ends the turn of a request whose answer cannot be read: those that wait behind it would wait for ever.</summary>
    private object Read(int id, Type type, string text)
    {
        try
        {
            return MessageJson.Read(type, text)!;
        }
        catch (JsonException)
        {
            if (m_turn?.FuncID == id)
            {
                NoteAnswered(id);
                GiveUpTurn(id);
            }
            throw;
        }
    }

    private void NoteAnswered(int id)
    {
        var answered = pendingMessages.FindLastIndex(message => message.FuncID == id);
        if (answered >= 0)
        {
            pendingMessages.RemoveAt(answered);
            NotifyPendingChanged();
        }
    }

    private void CheckPending()
    {
        var receiving = lastReceiveProgressTime > 0 && Now - lastReceiveProgressTime <= ReceiveProgressFreshSec;

        for (var i = pendingMessages.Count - 1; i >= 0; i--)
        {
            // Those who hear of a time-out may send, log out or reconnect, and so change the list.
            if (i >= pendingMessages.Count || Now - pendingMessages[i].SendTime < MessageTimeoutSec)
            {
                continue;
            }
            var message = pendingMessages[i];
            if (message.IsBusiness)
            {
                CheckRequest(message, receiving);
            }
            else if (CheckPing(message, receiving))
            {
                return;
            }
        }
    }

    private void CheckRequest(PendingMessage message, bool receiving)
    {
        var id = message.FuncID;
        if (!message.SoftTimeoutLogged)
        {
            Warn($"Business message funcID {id} soft timeout {MessageTimeoutSec}s, keep connection and wait for response");
            message.SoftTimeoutLogged = true;
            NotifyPendingChanged();
            OnBusinessMessageSoftTimeout?.Invoke(id, message.WaitForType);
        }
        if (receiving || Now - message.SendTime < BusinessMessageHardTimeoutSec || !pendingMessages.Remove(message))
        {
            return;
        }
        Warn($"Business message funcID {id} hard timeout {BusinessMessageHardTimeoutSec}s with no receive bytes, "
            + "remove pending and clear callback");
        m_callback.Clear(id);
        NotifyPendingChanged();
        OnBusinessMessageTimeout?.Invoke(id);
        GiveUpTurn(id);
    }

    /// <summary>True when the connection counts as dead.</summary>
    private bool CheckPing(PendingMessage ping, bool receiving)
    {
        if (receiving)
        {
            if (!ping.SoftTimeoutLogged)
            {
                Warn($"Ping timeout {MessageTimeoutSec}s deferred: receive progress is active");
                ping.SoftTimeoutLogged = true;
            }
            return false;
        }
        Warn($"Ping timeout {MessageTimeoutSec}s -> GoReconnect");
        pendingMessages.Remove(ping);
        NotifyPendingChanged();
        GoReconnect($"ping_timeout({PingId})");
        return true;
    }

    private void DropAllPending()
    {
        foreach (var message in pendingMessages)
        {
            m_callback.Clear(message.FuncID);
        }
        pendingMessages.Clear();
        NotifyPendingChanged();
    }

    private void NotifyPendingChanged()
    {
        var count = 0;
        float oldest = 0;
        foreach (var message in pendingMessages)
        {
            if (message.IsBusiness)
            {
                oldest = count == 0 ? message.SendTime : oldest;
                count++;
            }
        }
        OnBusinessPendingChanged?.Invoke(count, oldest);
    }

    /// <summary>One frame that went out and has no answer yet.</summary>
    private sealed class PendingMessage
    {
        public required int FuncID { get; init; }

        public required float SendTime { get; init; }

        public UiWaitFor.WaitForType WaitForType { get; init; } = UiWaitFor.WaitForType.Loading;

        /// <summary>Its lateness was reported.</summary>
        public bool SoftTimeoutLogged { get; set; }

        public bool IsBusiness => FuncID != PingId;

        public int Priority => (SoftTimeoutLogged ? 2 : 0) + (WaitForType != UiWaitFor.WaitForType.Loading ? 1 : 0);
    }
}
