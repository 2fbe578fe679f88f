namespace Engine;

/// <summary>Where a line may end: at blanks, after hyphens, and beside Chinese characters except where signs belong together.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "，。、！？；：）》」』】〕〗〉…—·～％%,.!?:;)]}،؛؟٪»”’";
    private const string NeverLast = "（《「『【〔〖〈([{$￥¥«“‘#";

    /// <param name="mayBreak">Gets for each character whether a line may begin with it.</param>
    public static void Find(ReadOnlySpan<char> text, WholeWords words, Span<bool> mayBreak)
    {
        var wordEnd = 0;
        for (var i = 0; i < text.Length; i++)
        {
            mayBreak[i] = i >= wordEnd && i > 0 && Allows(text[i - 1], text[i]);
            if (i >= wordEnd && IsWide(text[i]))
            {
                wordEnd = i + words.LengthAt(text[i..]);
            }
        }
    }

    /// <summary>True when the first character may end a line and the second begin the next one.</summary>
    private static bool Allows(char last, char first)
    {
        if (first is ' ' or '\u200B')
        {
            return false;
        }
        if (last is ' ' or '\u200B' or '\u3000')
        {
            return true;
        }
        if (NeverFirst.Contains(first) || NeverLast.Contains(last))
        {
            return false;
        }
        return last == '-' ? char.IsLetter(first) : IsWide(last) || IsWide(first);
    }

    private static bool IsWide(char character) =>
        character is >= '\u2E80' and <= '\uA4CF' or >= '\uAC00' and <= '\uD7FF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
