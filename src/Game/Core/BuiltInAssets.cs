using System.Reflection;

namespace Game;

/// <summary>The texts of content/builtin, which are part of the program and so there before any pack is loaded.</summary>
public static class BuiltInAssets
{
    /// <summary>Null when there is no such text.</summary>
    public static string? GetText(string fileName)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(fileName);
        if (stream == null)
        {
            return null;
        }
        using StreamReader reader = new(stream);
        return reader.ReadToEnd();
    }
}
