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
        m_json = string.IsNullOrEmpty(text) ? [] : JsonNode.Parse(text)!.AsObject();
    }

    public string GetReportUrl() => Text("reportUrl");

    public string GetDefaultLanguage() => Text("defaultLanguage");

    public string GetSupportedLanguages() =>
        m_json["supportedLanguages"] is JsonArray names ? string.Join(',', names.Where(name => name != null)) : "";

    private string Text(string key) => m_json[key]?.ToString() ?? "";
}
