namespace Game;

/// <summary>The words that players may not use, as the program brings them along. The server checks names against the same list.</summary>
public sealed class SensitiveWordFilter(string wordList, string harmlessNames = "") : WordFilter(wordList, harmlessNames)
{
    private static SensitiveWordFilter? m_instance;

    public static SensitiveWordFilter Instance => m_instance ??= new SensitiveWordFilter(ReadList("SensitiveWords"), ReadList("HarmlessNames"));

    private static string ReadList(string name)
    {
        if (BuiltInAssets.GetText($"{name}.txt") is { } list)
        {
            return list;
        }
        ZyLog.LogWarning(LogModule.Asset, $"The list {name} was not found");
        return "";
    }
}
