using System.Reflection;

namespace Game;

/// <summary>The version of the program, as Directory.Build.props sets it.</summary>
public static class ClientVersionInfo
{
    private static readonly Version m_version = Assembly.GetExecutingAssembly().GetName().Version!;

    public static string VersionName { get; } = m_version.ToString(3);

    /// <summary>Grows with every version.</summary>
    public static string VersionCode { get; } = ((m_version.Major * 10000) + (m_version.Minor * 100) + m_version.Build).ToString();
}
