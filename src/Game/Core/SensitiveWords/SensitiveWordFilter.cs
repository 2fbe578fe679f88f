namespace Game;

/// <summary>The words that players may not use, as the program brings them along. The server checks names against the same list.</summary>
public sealed class SensitiveWordFilter(string wordList) : WordFilter(wordList)
{
    private static SensitiveWordFilter? m_instance;

    public static SensitiveWordFilter Instance => m_instance ??= new SensitiveWordFilter(ReadList());

    private static string ReadList()
    {
        if (BuiltInAssets.GetText("SensitiveWords.txt") is { } list)
        {
            return list;
        }
        ZyLog.LogWarning(LogModule.Asset, "The list of sensitive words was not found");
        return "";
    }
}
