/*
 * Turns calls for statistics, crashes and messages into NativeBridge calls whose values are told
 * apart by their position. Events go out as "trackEvent", the rest as "firebase" with a command
 * word in front. SendEvent returns whether the bridge took the event; what the services made of it
 * comes later as a callback, which OnEventReported logs once Init has subscribed it. GetPushToken
 * is the one command here that waits for an answer of its own.
 */
using System.Text;

namespace Game;

/// <summary>Hands events to the platform's services for statistics, crashes and messages.</summary>
public sealed class NativeStatsBridge : IStatsBridge
{
    /// <summary>The services take the price of these from the store, so that it is not counted twice.</summary>
    private static readonly string[] m_pricedByStore = ["purchase_success", "first_purchase"];

    private bool m_listeningForEvents;

    public void Init()
    {
        // A repeated Init sends "init" again but subscribes only once; a second subscription would
        // log each result twice.
        if (!m_listeningForEvents)
        {
            m_listeningForEvents = true;
            NativeBridge.EnsureExists();
            NativeBridge.Instance!.OnNativeCallback += OnEventReported;
        }
        Tell("init");
    }

    public void SetCustomerUserId(string customerUserId) => Tell("setUserId", customerUserId);

    public bool SendEvent(string eventName, IReadOnlyDictionary<string, string>? values)
    {
        values ??= new Dictionary<string, string>();
        // A "purchase_success" with price 4.99 sends null as revenue, but the price still goes
        // along in the JSON, because TakeValue reads values and does not remove them.
        var revenue = m_pricedByStore.Contains(eventName) ? null : TakeValue(values, "revenue", "af_revenue", "price");
        // The order of these six values is what gives them their meaning. A missing one goes as
        // null to keep the others in place.
        var code = NativeBridge.Call("trackEvent", NativeArg.Build(
            eventName,
            revenue,
            TakeValue(values, "order_id", "orderId", "af_order_id"),
            TakeValue(values, "product_id", "productId", "af_content_id"),
            TakeValue(values, "quantity", "af_quantity"),
            ToJson(values)));
        // Both codes count as taken. True therefore says nothing yet about the result at the
        // services.
        if (code is NativeBridge.ResultAsync or NativeBridge.ResultAccepted)
        {
            return true;
        }
        ZyLog.LogWarning(LogModule.Sys, $"[StatsBridge] {eventName} rejected by native bridge: {NativeBridge.DescribeResult(code)}");
        return false;
    }

    public void SetUserProperty(string key, string value) => TellIf(key, "setUserProperty", key, value);

    public void LogBreadcrumb(string message) => TellIf(message, "crashLog", message);

    /// <summary>
    /// Joined only for the check: the error is sent if either the message or the stack trace has
    /// text.
    /// </summary>
    public void RecordError(string message, string stackTrace) => TellIf(message + stackTrace, "recordError", message, stackTrace);

    public void SetCustomKey(string key, string value) => TellIf(key, "setCustomKey", key, value);

    public void ForceCrash() => Tell("crash");

    public void GetPushToken(Action<string?>? onToken)
    {
        // The token may come under any of these names. An answer without one hands null to the
        // caller.
        var code = NativeBridge.Call("firebase", NativeArg.Build("getToken"), answer =>
            Hand(NativeCallbackPayload.Parse(answer).Get("token", "fcmToken", "fcm_token", "deviceToken", "value"), "callback"));
        // Any other code is treated as no answer to come, so null is handed over at once.
        if (code != NativeBridge.ResultAsync)
        {
            Hand(null, "fallback");
        }

        // Whoever fails over the token keeps nobody from going on.
        void Hand(string? token, string how)
        {
            try
            {
                onToken?.Invoke(token);
            }
            catch (Exception error)
            {
                ZyLog.LogWarning(LogModule.Sys, $"[StatsBridge] GetPushToken {how} error: {error.Message}");
            }
        }
    }

    /// <summary>
    /// Drops the command when its key or text is null or empty, since it would say nothing without
    /// it.
    /// </summary>
    private static void TellIf(string? needed, params ReadOnlySpan<string?> values)
    {
        if (!string.IsNullOrEmpty(needed))
        {
            Tell(values);
        }
    }

    /// <summary>
    /// The result code is ignored, so a command that the bridge rejects leaves no trace here.
    /// </summary>
    private static void Tell(params ReadOnlySpan<string?> values) => NativeBridge.Call("firebase", NativeArg.Build(values));

    private static string? TakeValue(IReadOnlyDictionary<string, string> values, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            // An empty value is passed over like a missing one: with revenue "" and price "5" the
            // result is "5".
            if (values.TryGetValue(key, out var value) && !string.IsNullOrEmpty(value))
            {
                return value;
            }
        }
        return null;
    }

    private static string? ToJson(IReadOnlyDictionary<string, string> values)
    {
        // No values means no JSON at all, rather than an empty object.
        if (values.Count == 0)
        {
            return null;
        }
        StringBuilder json = new("{");
        foreach ((var key, var value) in values)
        {
            // Only the opening brace makes a length of 1, so the first entry gets no comma and
            // each later one does: {"a":"1","b":"2"}.
            AppendJsonString(json.Append(json.Length > 1 ? "," : ""), key);
            AppendJsonString(json.Append(':'), value);
        }
        return json.Append('}').ToString();
    }

    // The services read other characters as they are, and not every escape that JSON knows.
    private static void AppendJsonString(StringBuilder json, string? text)
    {
        json.Append('"');
        foreach (var letter in text ?? "")
        {
            _ = letter switch
            {
                '\t' => json.Append("\\t"),
                '\n' => json.Append("\\n"),
                '\r' => json.Append("\\r"),
                '"' or '\\' => json.Append('\\').Append(letter),
                < ' ' => json.Append("\\u").Append(((int)letter).ToString("x4")),
                _ => json.Append(letter),
            };
        }
        json.Append('"');
    }

    private static void OnEventReported(string funcName, string payload)
    {
        // The event carries answers to other calls as well, such as those for advertisements.
        if (funcName != "trackEvent")
        {
            return;
        }
        var report = NativeCallbackPayload.Parse(payload);
        var line = $"[StatsBridge] {report.Get("event") ?? "unknown"} native result: metrix={report.Get("metrix") ?? "unknown"}, "
            + $"appsflyer={report.Get("appsflyer") ?? "not_configured"}";
        // IsSuccess looks at the general result keys, so the line can be a warning whatever the
        // two services report.
        if (report.IsSuccess)
        {
            ZyLog.Log(LogModule.Sys, line);
        }
        else
        {
            ZyLog.LogWarning(LogModule.Sys, $"{line}, message={report.Get("message") ?? "unknown"}");
        }
    }
}
