using System.Text;
using MessageStruct;

namespace Game;

/// <summary>
/// Posts single records to the report server. Of several requests with the same key only the latest reports back, so nobody acts
/// on a stale reply.
/// </summary>
public sealed class PostManager : Component
{
    private static PostManager? m_instance;

    private readonly Dictionary<string, int> latestRequestSeqByKey = [];

    public static PostManager Instance => SceneService.Get(ref m_instance, nameof(PostManager));

    /// <summary>Returns at once. One of the callbacks comes later, or none when a newer request took this one's place.</summary>
    /// <param name="consistencyKey">Requests without one are told apart by their header.</param>
    public void SendWebRequest<T>(
        RequestHeader header,
        object data,
        Action<T>? onSuccess = null,
        Action<string>? onError = null,
        string? consistencyKey = null,
        Dictionary<string, string>? extraHeaders = null,
        bool useBrixBodyCrypto = false)
    {
        var key = BuildRequestKey(header, consistencyKey);
        var seq = NextRequestSeq(key);
        var text = MessageJson.Write(data);
        var body = useBrixBodyCrypto ? BrixLib.EncryptString(text) : Encoding.UTF8.GetBytes(text);
        Dictionary<string, string> headers = new()
        {
            ["Content-Type"] = useBrixBodyCrypto ? "application/octet-stream" : "application/json",
            ["func"] = header.funcId.ToString(),
        };
        foreach ((var name, var value) in extraHeaders ?? [])
        {
            if (name != "" && value != null)
            {
                headers[name] = value;
            }
        }
        StartRoutine(Await(Http.Post(GetDotBaseUrl() + header.method, body, headers)));

        IEnumerator<Wait> Await(Task<HttpAnswer> request)
        {
            yield return Wait.For(request);
            if (!IsLatestRequest(key, seq))
            {
                ZyLog.LogWarning(LogModule.Event, $"忽略过期响应: key={key}, seq={seq}");
                yield break;
            }
            var answer = request.Result;
            if (answer.Succeeded)
            {
                Report(answer.Body, useBrixBodyCrypto, onSuccess, onError);
                yield break;
            }
            var error = GetErrorMessage(answer);
            ZyLog.LogError(LogModule.Event, $"{answer.Code}:{error}");
            onError?.Invoke(error);
        }
    }

    public static string BuildRequestKey(RequestHeader header, string? consistencyKey) =>
        string.IsNullOrEmpty(consistencyKey) ? $"{header.funcId}:{header.method}" : consistencyKey;

    /// <summary>Begins a new request of the key, which makes all earlier ones stale.</summary>
    public int NextRequestSeq(string requestKey) =>
        latestRequestSeqByKey[requestKey] = latestRequestSeqByKey.GetValueOrDefault(requestKey) + 1;

    public bool IsLatestRequest(string requestKey, int requestSeq) =>
        latestRequestSeqByKey.TryGetValue(requestKey, out var latest) && latest == requestSeq;

    public static string GetDotBaseUrl() => ClientEnv.GetReportUrl() is { Length: > 0 } address ? address : GlobalData.Instance.baseUrlDot;

    public static string GetErrorMessage(HttpAnswer answer) => answer.Code switch
    {
        401 => "身份验证失败",
        400 => "请求参数无效或缺失",
        500 => "服务器内部错误",
        _ => "HTTP请求失败: " + answer.Error,
    };

    /// <summary>A Unix time in milliseconds as the player's clock shows it.</summary>
    public static string FormatTimestamp(long timestamp) =>
        DateTimeOffset.FromUnixTimeMilliseconds(timestamp).ToLocalTime().ToString("yyyy-MM-dd HH:mm:ss");

    private static void Report<T>(byte[] body, bool isEnciphered, Action<T>? onSuccess, Action<string>? onError)
    {
        try
        {
            var text = isEnciphered ? BrixLib.DecryptToString(body) : Encoding.UTF8.GetString(body);
            var reply = text.Length == 0 ? default : MessageJson.Read<T>(text);
            onSuccess?.Invoke(reply!);
        }
        catch (Exception error)
        {
            var message = "响应解析失败: " + error.Message;
            ZyLog.LogError(LogModule.Event, message);
            onError?.Invoke(message);
        }
    }
}
