namespace Engine;

/// <summary>Where the engine's lines go. The program decides the place; the default is the error stream.</summary>
public static class Log
{
    public enum Level { Info, Warning, Error }

    /// <summary>Receives every line with the object it is about, if any.</summary>
    public static Action<Level, string, object?> Write { get; set; } =
        static (level, text, owner) => Console.Error.WriteLine(owner is null ? $"{level}: {text}" : $"{level}: {text} ({Describe(owner)})");

    public static void Info(string text, object? owner = null) => Write(Level.Info, text, owner);

    public static void Warning(string text, object? owner = null) => Write(Level.Warning, text, owner);

    public static void Error(string text, object? owner = null) => Write(Level.Error, text, owner);

    public static void Error(Exception error, object? owner) => Write(Level.Error, error.ToString(), owner);

    public static string Describe(object owner) => owner switch
    {
        Component { Object: not null } component => $"{component.Object.Path}: {component.GetType().Name}",
        _ => owner.ToString() ?? "",
    };
}
