/*
 * Parses a JSON object once in the constructor and answers each getter from it by key. Text, Names
 * and Flag turn a missing key into an empty text or false, so callers never get null from the
 * JSON. Only the server and report addresses have fallbacks.
 */
using System.Text.Json.Nodes;

namespace Game;

/// <summary>Reads the edition from a text that is part of the program.</summary>
public sealed class EditorClientEnvBridge : IClientEnvBridge
{
    private readonly JsonObject m_json;

    public EditorClientEnvBridge()
        : this(BuiltInAssets.GetText("ClientEnv.json"))
    {
    }

    internal EditorClientEnvBridge(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            ZyLog.LogWarning(LogModule.Sys, "There is no built-in text ClientEnv: this edition has no channel and no addresses.");
        }
        // A missing text gives an empty object, so the getters still work. A text that is not a
        // JSON object makes the constructor throw.
        m_json = string.IsNullOrEmpty(text) ? [] : JsonNode.Parse(text)!.AsObject();
    }

    /// <summary>Says where the server inside the program is, for editions that name no other.</summary>
    public Func<string> LocalServer { get; set; } = static () => "";

    public string GetChannelName() => Text("channelName");

    public string GetEnv() => Text("env");

    public string GetPackageName() => Text("packageName");

    /// <summary>
    /// LocalServer is asked on each call, so it may be set after the constructor has run.
    /// </summary>
    public string GetConnUrl() => Text("connUrl") is { Length: > 0 } address ? address : LocalServer();

    public string GetReportUrl() => Text("reportUrl") is { Length: > 0 } address ? address : ReportsOf(GetConnUrl());

    public string GetDownloadUrl() => Text("downloadUrl");

    public string GetStorePageUrl() => Text("storePageUrl");

    public string GetUserAgreementUrl() => Text("userAgreementUrl");

    public string GetPrivacyPolicyUrl() => Text("privacyPolicyUrl");

    public string GetCustomerServiceUrl() => Text("customerServiceUrl");

    public string GetDefaultLanguage() => Text("defaultLanguage");

    public string GetSupportedLanguages() => Names("supportedLanguages");

    public bool GetHealthyGamingAdvice() => Flag("healthyGamingAdvice");

    public bool GetUserPrivacyAgreement() => Flag("userPrivacyAgreement");

    public bool GetAgeGrading() => Flag("ageGrading");

    public bool GetTestPay() => Flag("testPay");

    public string GetPayProviders() => Names("payProviders");

    public bool GetShowDefaultPriceWhenIapPriceUnavailable() => Flag("showDefaultPriceWhenIapPriceUnavailable");

    public bool GetShowNativeLogin() => Flag("showNativeLogin");

    public bool GetShowVisitorLogin() => Flag("showVisitorLogin");

    public bool GetShowAntiAddictionNotice() => Flag("showAntiAddictionNotice");

    /// <summary>A game server takes reports too.</summary>
    private static string ReportsOf(string server) => Uri.TryCreate(server, UriKind.Absolute, out var address)
        ? new UriBuilder(address) { Scheme = address.Scheme == Uri.UriSchemeWss ? Uri.UriSchemeHttps : Uri.UriSchemeHttp, Path = "/report2" }.Uri.ToString()
        : "";

    /// <summary>
    /// A JSON true becomes the text "true", so flags may be written with or without quotes.
    /// </summary>
    private string Text(string key) => m_json[key]?.ToString() ?? "";

    /// <summary>
    /// Anything but an array gives an empty text; ["A", null, "B"] gives "A,B".
    /// </summary>
    private string Names(string key) => m_json[key] is JsonArray names ? string.Join(',', names.Where(name => name != null)) : "";

    private bool Flag(string key) => Text(key).Equals("true", StringComparison.OrdinalIgnoreCase);
}
