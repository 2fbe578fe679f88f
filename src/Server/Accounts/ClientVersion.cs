namespace Server;

/// <summary>Compares versions such as 1.10.2 by their numbers.</summary>
internal static class ClientVersion
{
    /// <summary>A version that cannot be read counts as the oldest; without a lowest version every client will do.</summary>
    public static bool IsOlder(string? version, string? lowest) => Parse(version) < Parse(lowest);

    private static Version Parse(string? text)
    {
        var version = (text ?? "").Trim();
        return Version.TryParse(version.Contains('.') ? version : version + ".0", out var parsed) ? parsed : new Version(0, 0);
    }
}
