namespace Game;

/// <summary>The one way into the platform and back: calls its operations by name and hands its answers to whoever waits.</summary>
public sealed class NativeBridge : Component
{
    /// <summary>The only result after which an answer follows.</summary>
    public const int ResultAsync = 0;
    public const int ResultSkipped = 1;
    public const int ResultAccepted = 2;
    public const int ResultNotSupported = -1;
    public const int ResultError = -2;

    private static NativeBridge? m_instance;

    private readonly Dictionary<string, Action<string>> m_pendingCallbacks = [];

    /// <summary>How many players have logged out. The dialogs of the platform stay open meanwhile.</summary>
    private int m_logouts;

    /// <summary>Gets the name and the answer of every operation that nobody waits for.</summary>
    public event Action<string, string>? OnNativeCallback;

    /// <summary>Missing before <see cref="EnsureExists"/>.</summary>
    public static NativeBridge? Instance => SceneService.Current(m_instance);

    /// <summary>Set by the program. Without a platform no operation is supported.</summary>
    public static INativeShell? Shell { get; set; }

    public static void EnsureExists()
    {
        if (Instance == null)
        {
            m_instance = new SceneObject("NativeBridge").Add<NativeBridge>();
        }
    }

    /// <param name="onResult">Gets the answer, perhaps before this returns. Only one can wait for each operation.</param>
    /// <param name="isForPlayer">The answer means nothing any more when the player has logged out before it comes.</param>
    public static int Call(string funcName, string? arg, Action<string>? onResult = null, bool isForPlayer = false)
    {
        EnsureExists();
        return Instance!.CallAndWait(funcName, arg, onResult, isForPlayer);
    }

    public static string DescribeResult(int code) => code switch
    {
        ResultAsync => "0(async)",
        ResultSkipped => "1(skipped)",
        ResultAccepted => "2(accepted)",
        ResultNotSupported => "-1(not_supported)",
        ResultError => "-2(error)",
        _ => code.ToString(),
    };

    /// <summary>Takes an answer of the platform: the operation, a bar, and what it has to say.</summary>
    public void OnNativeReturn(string? message)
    {
        var parts = (message ?? "").Split('|', 2);
        var funcName = parts[0];
        var payload = parts.Length > 1 ? parts[1] : "";
        if (funcName == "log")
        {
            ZyLog.Log(LogModule.Sys, "<native> " + payload, "yellow");
            return;
        }
        ZyLog.Log(LogModule.Sys, $"[native cb] {funcName} received");
        try
        {
            if (m_pendingCallbacks.Remove(funcName, out var waiting))
            {
                waiting(payload);
            }
            else
            {
                OnNativeCallback?.Invoke(funcName, payload);
            }
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }
    }

    protected override void Created() => EventManager.addEvent(EventName.System_Logout, () => m_logouts++);

    private static int CallNative(string funcName, string? arg)
    {
        var shown = funcName is "startPay" or "confirmOrder" ? "[redacted]" : arg ?? "null";
        ZyLog.Log(LogModule.Sys, $"call native.{funcName}(arg={shown})", "yellow");
        try
        {
            var code = Shell?.Call(funcName, arg) ?? ResultNotSupported;
            ZyLog.Log(LogModule.Sys, $"native.{funcName} sync ret = {DescribeResult(code)}");
            return code;
        }
        catch (Exception error)
        {
            ZyLog.LogWarning(LogModule.Sys, $"native.{funcName} invoke error: {error.Message}");
            return ResultError;
        }
    }

    private int CallAndWait(string funcName, string? arg, Action<string>? onResult, bool isForPlayer)
    {
        if (onResult == null)
        {
            return CallNative(funcName, arg);
        }
        if (m_pendingCallbacks.ContainsKey(funcName))
        {
            ZyLog.LogWarning(LogModule.Sys, $"native.{funcName} is already waiting for a callback");
            return ResultError;
        }
        var delivered = false;
        var logouts = m_logouts;
        m_pendingCallbacks[funcName] = payload =>
        {
            delivered = true;
            if (!isForPlayer || logouts == m_logouts)
            {
                onResult(payload);
            }
        };
        var code = CallNative(funcName, arg);
        if (delivered || code == ResultAsync)
        {
            return ResultAsync;
        }
        m_pendingCallbacks.Remove(funcName);
        return code;
    }
}
