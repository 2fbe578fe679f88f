/*
 * Turns the raw text of a platform callback into a table of strings that ignores the case of its
 * keys, and judges success, cancellation and reward from it. Parse is the way in: text that starts
 * with a brace is read as JSON, other text or broken JSON as pairs. A bare word leaves the table
 * empty, so success and cancellation are then judged by searching the raw text.
 */
using System.Globalization;
using System.Text.Json;

namespace Game;

/// <summary>An answer of the platform. Services write theirs as JSON, as pairs like in a web address, or in a bare word.</summary>
public sealed class NativeCallbackPayload
{
    private readonly Dictionary<string, string> m_values = new(StringComparer.OrdinalIgnoreCase);

    private NativeCallbackPayload(string raw) => Raw = raw;

    public string Raw { get; }

    /// <summary>
    /// The first of the four keys with a value decides if its word is known. Otherwise a code
    /// decides, and only "0" is success: "status=done&amp;code=0" is true, because "done" matches
    /// no word. Without a code the raw text is searched, and there a word of failure outweighs
    /// "ok".
    /// </summary>
    public bool IsSuccess => Get("success", "ok", "result", "status")?.ToLowerInvariant() switch
    {
        "true" or "1" or "ok" or "success" => true,
        "false" or "0" or "fail" or "failed" or "error" or "cancel" or "cancelled" => false,
        _ when Get("code", "errCode", "errorCode") is { } code => code == "0",
        _ => !RawHas("cancel") && !RawHas("fail") && !RawHas("error") && (RawHas("ok") || RawHas("success")),
    };

    /// <summary>
    /// A flag of its own has the last word: "cancelled=0&amp;status=cancel" is not cancelled.
    /// </summary>
    public bool IsCancelled => Get("cancelled", "canceled", "userCancelled", "user_cancelled") is { } flag
        ? IsSet(flag)
        : Has(Get("success", "ok", "result", "status") ?? "", "cancel") || RawHas("cancel");

    public bool IsRewarded => IsSet(Get("rewarded"));

    /// <summary>
    /// Falls back to the whole raw text, so it is never null, though it is empty for an empty
    /// payload.
    /// </summary>
    public string ErrorMessage => Get("message", "msg", "error", "errorMessage", "error_message") ?? Raw;

    public static NativeCallbackPayload Parse(string? payload)
    {
        NativeCallbackPayload parsed = new(payload ?? "");
        // Values that ReadJson stored before it failed stay in the table, and ReadPairs adds to
        // them.
        if (!parsed.Raw.TrimStart().StartsWith('{') || !parsed.ReadJson())
        {
            parsed.ReadPairs();
        }
        return parsed;
    }

    /// <summary>The first of these keys that has a value.</summary>
    public string? Get(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            // An empty value counts as missing, so that a later name for the same thing can still
            // answer.
            if (m_values.TryGetValue(key, out var value) && value.Length > 0)
            {
                return value;
            }
        }
        return null;
    }

    private static bool IsSet(string? flag) => flag == "1" || "true".Equals(flag, StringComparison.OrdinalIgnoreCase);

    private static bool Has(string text, string word) => text.Contains(word, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Whole numbers are tried first because a double would round long ids. Null, arrays and other
    /// objects give null here, and their keys stay out of the table.
    /// </summary>
    private static string? ToText(JsonProperty member) => member.Value.ValueKind switch
    {
        JsonValueKind.String => member.Value.GetString(),
        JsonValueKind.True => bool.TrueString,
        JsonValueKind.False => bool.FalseString,
        JsonValueKind.Number when member.Value.TryGetInt64(out var whole) => whole.ToString(),
        JsonValueKind.Number => member.Value.GetDouble().ToString(CultureInfo.InvariantCulture),
        JsonValueKind.Object when member.Name.Equals("accessToken", StringComparison.OrdinalIgnoreCase) => ReadAccessToken(member.Value),
        _ => null,
    };

    /// <summary>A token with a key of its own is handed on whole.</summary>
    private static string? ReadAccessToken(JsonElement token) =>
        token.TryGetProperty("kid", out _) && token.TryGetProperty("macKey", out _) ? token.GetRawText()
        : token.TryGetProperty("accessToken", out var text) ? text.ToString()
        : null;

    private bool RawHas(string word) => Has(Raw, word);

    private bool ReadJson()
    {
        try
        {
            using var document = JsonDocument.Parse(Raw);
            foreach (var member in document.RootElement.EnumerateObject())
            {
                if (ToText(member) is { } text)
                {
                    // On a repeated key the last value wins, also when the names differ only in
                    // case.
                    m_values[member.Name] = text;
                }
            }
            return true;
        }
        // Half a character in a text only shows when the text is read.
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            ZyLog.LogWarning(LogModule.Sys, "native callback JSON parse failed: " + error.Message);
            return false;
        }
    }

    private void ReadPairs()
    {
        foreach (var pair in Raw.Split('&'))
        {
            // Only the first equals sign divides, so "token=a=b" gives "a=b". Parts without a name
            // or without the sign are skipped. Unescaping comes after the split, so an escaped "&"
            // stays within its value.
            var equals = pair.IndexOf('=');
            if (equals > 0)
            {
                m_values[pair[..equals].Trim()] = Uri.UnescapeDataString(pair[(equals + 1)..]);
            }
        }
    }
}
