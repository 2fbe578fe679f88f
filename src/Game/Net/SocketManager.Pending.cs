namespace Game;

// What has no answer yet: when it is late, when it is given up, and what the player is told meanwhile.
public sealed partial class SocketManager
{
    private const float MessageCheckInterval = 0.25f;
    private const float MessageTimeoutSec = 3;
    private const float BusinessMessageHardTimeoutSec = 15;

    /// <summary>A line on which something arrived this recently is alive, however late an answer is.</summary>
    private const float ReceiveProgressFreshSec = 2;

    /// <summary>Everything without an answer, in the order in which it was asked.</summary>
    private readonly List<PendingMessage> pendingMessages = [];

    /// <summary>
    /// The messages of questions that were given up while the line was silent. Their answers may still be on the way, and must not be taken
    /// for those of the next ones.
    /// </summary>
    private readonly List<int> m_overdue = [];

    private readonly Dictionary<int, UiWaitFor.WaitForType> protocolWaitForTypes = [];
    private float checkPendingTimer;

    /// <summary>Tells how many questions are open, and when the oldest of those on their way was sent.</summary>
    public event Action<int, float>? OnBusinessPendingChanged;

    /// <summary>An answer is late. Comes once for a question, which goes on waiting.</summary>
    public event Action<int, UiWaitFor.WaitForType>? OnBusinessMessageSoftTimeout;

    /// <summary>A question was given up. Whoever has asked is told next; this is for who tells the player.</summary>
    public event Action<int>? OnBusinessMessageTimeout;

    /// <summary>
    /// The answer to a question that was given up has come after all. Whoever had asked took it for lost, so the game no longer knows what
    /// the server has.
    /// </summary>
    public event Action<int>? OnLateAnswer;

    /// <summary>True while the server owes an answer, or the connection itself.</summary>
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

    /// <summary>What the waiting screen should say: late answers come before others, special ones before plain loading.</summary>
    public UiWaitFor.WaitForType GetCurrentBusinessWaitForType() => pendingMessages
        .Where(static message => message is { IsBusiness: true, IsSent: true })
        .OrderByDescending(static message => message.Priority)
        .ThenBy(static message => message.SendTime)
        .FirstOrDefault()?.WaitForType ?? UiWaitFor.WaitForType.Loading;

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

    private void CheckPending()
    {
        var receiving = lastReceiveProgressTime > 0 && Now - lastReceiveProgressTime <= ReceiveProgressFreshSec;
        for (var i = pendingMessages.Count - 1; i >= 0; i--)
        {
            // Those who hear of a time-out may ask, log out or reconnect, and so change the list.
            if (i >= pendingMessages.Count || !pendingMessages[i].IsSent || Now - pendingMessages[i].SendTime < MessageTimeoutSec)
            {
                continue;
            }
            if (pendingMessages[i].IsBusiness)
            {
                CheckQuestion(pendingMessages[i], receiving);
            }
            else
            {
                CheckPing(pendingMessages[i], receiving);
            }
        }
    }

    private void CheckPing(PendingMessage ping, bool receiving)
    {
        if (!receiving)
        {
            Warn($"Ping timeout {MessageTimeoutSec}s -> GoReconnect");
            GoReconnect($"ping_timeout({PingId})");
        }
        else if (!ping.SoftTimeoutLogged)
        {
            Warn($"Ping timeout {MessageTimeoutSec}s deferred: receive progress is active");
            ping.SoftTimeoutLogged = true;
        }
    }

    private void CheckQuestion(PendingMessage question, bool receiving)
    {
        var id = question.FuncID;
        if (!question.SoftTimeoutLogged)
        {
            Warn($"Business message funcID {id} soft timeout {MessageTimeoutSec}s, keep connection and wait for response");
            question.SoftTimeoutLogged = true;
            NotifyPendingChanged();
            OnBusinessMessageSoftTimeout?.Invoke(id, question.WaitForType);
        }
        if (receiving || Now - question.SendTime < BusinessMessageHardTimeoutSec || !pendingMessages.Remove(question))
        {
            return;
        }
        Warn($"Business message funcID {id} hard timeout {BusinessMessageHardTimeoutSec}s with no receive bytes, "
            + "remove pending and clear callback");
        m_overdue.Add(id);
        if (IsOpen && !pendingMessages.Exists(static message => message.IsSent))
        {
            // The answer to this tells whether theirs will come, or the line is dead.
            SendPing();
        }
        NotifyPendingChanged();
        OnBusinessMessageTimeout?.Invoke(id);
        TellLost(question);
        SendWaiting();
    }

    /// <summary>Forgets what is open. The caller tells those who have asked, or nobody.</summary>
    private List<PendingMessage> TakePending()
    {
        List<PendingMessage> open = [.. pendingMessages];
        pendingMessages.Clear();
        m_overdue.Clear();
        m_callback.Clear();
        NotifyPendingChanged();
        return open;
    }

    private void TellLost(PendingMessage question)
    {
        m_callback.Clear(question.FuncID);
        try
        {
            question.Lost();
        }
        catch (Exception error)
        {
            ZyLog.LogError(LogModule.Net, $"[Net] callback invoke failed. funcID={question.FuncID}, error={error}");
        }
    }

    private void NotifyPendingChanged()
    {
        var count = 0;
        float oldest = 0;
        foreach (var message in pendingMessages)
        {
            count += message.IsBusiness ? 1 : 0;
            if (message is { IsBusiness: true, IsSent: true } && (oldest == 0 || message.SendTime < oldest))
            {
                oldest = message.SendTime;
            }
        }
        OnBusinessPendingChanged?.Invoke(count, oldest);
    }

    /// <summary>A question or ping without an answer.</summary>
    private sealed class PendingMessage(int funcID)
    {
        public int FuncID => funcID;

        /// <summary>False while it waits for other answers.</summary>
        public bool IsSent { get; set; }

        public float SendTime { get; set; }

        /// <summary>Its lateness was reported.</summary>
        public bool SoftTimeoutLogged { get; set; }

        public UiWaitFor.WaitForType WaitForType { get; init; } = UiWaitFor.WaitForType.Loading;

        public Action Send { get; init; } = static () => { };

        /// <summary>Tells whoever has asked that there will be no answer.</summary>
        public Action Lost { get; init; } = static () => { };

        public bool IsBusiness => funcID != PingId;

        public int Priority => (SoftTimeoutLogged ? 2 : 0) + (WaitForType != UiWaitFor.WaitForType.Loading ? 1 : 0);
    }
}
