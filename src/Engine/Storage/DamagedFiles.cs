namespace Engine;

/// <summary>What becomes of a file of the player that cannot be read any more: the game goes on without it, and nobody writes over it.</summary>
public static class DamagedFiles
{
    /// <param name="read">Makes something of the text. An error, or nothing, means damage.</param>
    /// <param name="tell">Says what is wrong with it, in place of the usual line in the log.</param>
    /// <returns>Null when there is no such file, or no more.</returns>
    public static T? ReadOrPutAside<T>(this IFileStore files, string name, Func<string, T?> read, Action<string>? tell = null)
        where T : class
    {
        if (files.Read(name) is not { } text)
        {
            return null;
        }
        string problem;
        try
        {
            if (read(text) is { } whole)
            {
                return whole;
            }
            problem = "there is nothing in it";
        }
        catch (Exception error)
        {
            problem = error.Message;
        }
        tell ??= text => Log.Error($"The file '{name}' is damaged and was put aside: {text}");
        tell(problem);
        PutAside(files, name);
        return null;
    }

    private static void PutAside(IFileStore files, string name)
    {
        try
        {
            files.Rename(name, $"{name}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{name}' stays where it was: {error.Message}");
        }
    }
}
