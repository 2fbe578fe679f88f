namespace Game;

/// <summary>The version of the pictures, sounds, tables and screens in use.</summary>
public static class ResourceVersionInfo
{
    private const string ShippedVersion = "1.4.4";
    private const string LastSuccessfulVersionKey = "Skerra.AddressablesCatalog.LastSuccessfulBundleVersion.";

    private static string currentBundleVersion = ShippedVersion;

    public static string CurrentBundleVersion => currentBundleVersion;

    /// <summary>Empty when the catalog did not tell one.</summary>
    public static void ApplyLoadedCatalogVersion(string? bundleVersion)
    {
        if (string.IsNullOrWhiteSpace(bundleVersion))
        {
            return;
        }
        var before = currentBundleVersion;
        currentBundleVersion = bundleVersion.Trim();
        Storage.Preferences.Set(LastSuccessfulVersionKey + ShippedVersion, currentBundleVersion);
        ZyLog.Log(LogModule.Bundle, $"Content version {before} -> {currentBundleVersion}");
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => currentBundleVersion = ShippedVersion;
}
