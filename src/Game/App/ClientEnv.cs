namespace Game;

/// <summary>What this edition of the game is made for: everybody asks here.</summary>
public static class ClientEnv
{
    public static IClientEnvBridge Instance { get; internal set; } = Create();

    public static string GetReportUrl() => Instance.GetReportUrl();

    public static string GetDefaultLanguage() => Instance.GetDefaultLanguage();

    public static string GetSupportedLanguages() => Instance.GetSupportedLanguages();

    internal static IClientEnvBridge Create() => new EditorClientEnvBridge();
}
