using System.Text.Json;
using MessageStruct;

namespace Game;

// Questions to the server and how they end. An answer is known by its message id alone, so only one question is on its way at a time.
public sealed partial class SocketManager
{
    private const int PingId = (int)EventName.Msg_PingPong;
    private const float MessageCheckInterval = 0.25f;
    private const float MessageTimeoutSec = 3;
    private const float BusinessMessageHardTimeoutSec = 15;

    /// <summary>A line on which something arrived this recently is alive, however late an answer is.</summary>
    private const float ReceiveProgressFreshSec = 2;

    /// <summary>They wait for their turn.</summary>
    private readonly Queue<Question> m_questions = [];

    private readonly Dictionary<int, UiWaitFor.WaitForType> protocolWaitForTypes = [];

    /// <summary>The one whose answer is due.</summary>
    private Question? m_question;

    private (float SentAt, bool IsDeferred)? m_unansweredPing;
    private float checkPendingTimer;

    /// <summary>Tells how many questions are open, and when the one on its way was sent.</summary>
    public event Action<int, float>? OnBusinessPendingChanged;

    /// <summary>An answer is late. Comes once for a question, which goes on waiting.</summary>
    public event Action<int, UiWaitFor.WaitForType>? OnBusinessMessageSoftTimeout;

    /// <summary>A question was given up. Whoever has asked is told next; this is for who tells the player.</summary>
    public event Action<int>? OnBusinessMessageTimeout;

    /// <summary>True while the server owes an answer, or the connection itself.</summary>
    public bool IsWaiting => m_question != null || m_unansweredPing != null || m_connectTimeout is { IsRunning: true };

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
    /// Asks the server once all earlier questions are answered. Whoever asks hears exactly once how it ended, unless the player logs out
    /// meanwhile.
    /// </summary>
    /// <param name="request">Made when its turn comes, so that it can build on the answers before it.</param>
    /// <param name="answered">Gets an empty record, which is a refusal, when question or answer is lost and nobody else hears of it.</param>
    /// <param name="lost">Hears of that instead: for who does something else then than after a refusal.</param>
    /// <param name="head">For a question in another name or of another time than now.</param>
    /// <param name="waitForType">What the waiting screen says meanwhile, in place of what was chosen for the message.</param>
    /// <returns>False without a connection; the question is lost then.</returns>
    public bool SendMsg<TReply>(
        Func<IRequest<TReply>> request, Action<TReply> answered, Action? lost = null, MessageHead? head = null,
        UiWaitFor.WaitForType? waitForType = null)
        where TReply : struct
    {
        var id = MessageCatalogue.IdOf<TReply>();
        lost ??= () => answered(default);
        if (!IsOpen)
        {
            RefuseSend(id);
            lost();
            return false;
        }
        TryGetProtocolWaitForType(id, out var usual);
        m_questions.Enqueue(new Question(
            id, waitForType ?? usual, () => Write(head ?? new MessageHead(id), request()), reply => answered((TReply)reply), lost));
        SendNext();
        return true;
    }

    /// <summary>What the waiting screen should say.</summary>
    public UiWaitFor.WaitForType GetCurrentBusinessWaitForType() => m_question?.WaitForType ?? UiWaitFor.WaitForType.Loading;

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

    private static byte[] Write(MessageHead head, object request)
    {
        head.hold_1 = (byte)(LocalizedUtil.Instance.m_CurrentLanguage + 1);
        return MessageFrame.Write(head, BrixLib.EncryptString(MessageJson.Write(request)));
    }

    private void SendNext()
    {
        if (m_question == null && m_questions.TryDequeue(out var next))
        {
            SendFrame(next.Write());
            next.SentAt = Now;
            m_question = next;
            NotifyPendingChanged();
        }
    }

    private void SendPing()
    {
        SendFrame(MessageFrame.Write(new MessageHead(PingId), "{}"u8));
        m_unansweredPing = (Now, false);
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
        if (id == PingId)
        {
            m_unansweredPing = null;
            return;
        }
        if (MessageCatalogue.Reply(id) is not { } type)
        {
            return;
        }
        var record = Read(id, type, BrixLib.DecryptToString(frame[MessageHead.Size..]));
        if (m_question?.FuncID == id)
        {
            End(m_question, question => question.Answered(record));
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

    /// <summary>No better answer follows one that cannot be read.</summary>
    private object Read(int id, Type type, string text)
    {
        try
        {
            return MessageJson.Read(type, text)!;
        }
        catch (JsonException)
        {
            if (m_question?.FuncID == id)
            {
                End(m_question, static question => question.Lost());
            }
            throw;
        }
    }

    private void End(Question question, Action<Question> tell)
    {
        m_question = null;
        NotifyPendingChanged();
        Tell(question, tell);
        SendNext();
    }

    private static void Tell(Question question, Action<Question> tell)
    {
        try
        {
            tell(question);
        }
        catch (Exception error)
        {
            ZyLog.LogError(LogModule.Net, $"[Net] callback invoke failed. funcID={question.FuncID}, error={error}");
        }
    }

    private void CheckPending()
    {
        var receiving = lastReceiveProgressTime > 0 && Now - lastReceiveProgressTime <= ReceiveProgressFreshSec;
        if (m_unansweredPing is { } ping && Now - ping.SentAt >= MessageTimeoutSec)
        {
            if (!receiving)
            {
                Warn($"Ping timeout {MessageTimeoutSec}s -> GoReconnect");
                GoReconnect($"ping_timeout({PingId})");
                return;
            }
            if (!ping.IsDeferred)
            {
                Warn($"Ping timeout {MessageTimeoutSec}s deferred: receive progress is active");
                m_unansweredPing = ping with { IsDeferred = true };
            }
        }
        if (m_question is { } question && Now - question.SentAt >= MessageTimeoutSec)
        {
            CheckQuestion(question, receiving);
        }
    }

    private void CheckQuestion(Question question, bool receiving)
    {
        var id = question.FuncID;
        if (!question.IsLate)
        {
            Warn($"Business message funcID {id} soft timeout {MessageTimeoutSec}s, keep connection and wait for response");
            question.IsLate = true;
            OnBusinessMessageSoftTimeout?.Invoke(id, question.WaitForType);
        }
        // Those who heard of it may have logged out.
        if (receiving || Now - question.SentAt < BusinessMessageHardTimeoutSec || m_question != question)
        {
            return;
        }
        Warn($"Business message funcID {id} hard timeout {BusinessMessageHardTimeoutSec}s with no receive bytes, "
            + "remove pending and clear callback");
        OnBusinessMessageTimeout?.Invoke(id);
        if (m_question == question)
        {
            End(question, static question => question.Lost());
        }
    }

    /// <summary>Forgets what is open. The caller tells those who have asked, or nobody.</summary>
    private List<Question> TakeQuestions()
    {
        List<Question> open = m_question == null ? [] : [m_question, .. m_questions];
        m_question = null;
        m_questions.Clear();
        m_unansweredPing = null;
        NotifyPendingChanged();
        return open;
    }

    private static void TellLost(List<Question> questions) =>
        questions.ForEach(static question => Tell(question, static question => question.Lost()));

    private void NotifyPendingChanged() =>
        OnBusinessPendingChanged?.Invoke(m_questions.Count + (m_question == null ? 0 : 1), m_question?.SentAt ?? 0);

    private sealed record Question(int FuncID, UiWaitFor.WaitForType WaitForType, Func<byte[]> Write, Action<object> Answered, Action Lost)
    {
        public float SentAt { get; set; }

        /// <summary>Its lateness was reported.</summary>
        public bool IsLate { get; set; }
    }
}
