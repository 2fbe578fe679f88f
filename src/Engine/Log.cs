using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Where the engine's lines go. The program decides the place; the default is the error stream.</summary>
public static partial class Log
{
    public enum Level { Info, Warning, Error }

    /// <summary>Receives every line with the object it is about, if any. Lines may have coloured parts, marked as in labels.</summary>
    public static Action<Level, string, object?> Write { get; set; } = static (level, text, owner) =>
        Console.Error.WriteLine($"{level}: {ColourTag().Replace(text, "")}{(owner is null ? "" : $" ({Describe(owner)})")}");

    public static void Info(string text, object? owner = null) => Write(Level.Info, text, owner);

    public static void Warning(string text, object? owner = null) => Write(Level.Warning, text, owner);

    public static void Error(string text, object? owner = null) => Write(Level.Error, text, owner);

    public static void Error(Exception error, object? owner) => Write(Level.Error, error.ToString(), owner);

    public static string Describe(object owner) => owner switch
    {
        Component { Object: not null } component => $"{component.Object.Path}: {component.GetType().Name}",
        _ => owner.ToString() ?? "",
    };

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex ColourTag();
}
