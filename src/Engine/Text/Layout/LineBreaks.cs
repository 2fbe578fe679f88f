namespace Engine;

/// <summary>Where a line may end: at blanks, after hyphens, and beside Chinese characters except where signs, numbers or small words belong to them.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "，。、！？；：）》」』】〕〗〉…—·～％%,.!?:;)]}،؛؟٪»”’的吗吧呢啦嗎囉";
    private const string NeverLast = "（《「『【〔〖〈([{$￥¥«“‘#第每";
    private const string Changes = "+-×";

    /// <param name="mayBreak">Gets for each character whether a line may begin with it.</param>
    public static void Find(ReadOnlySpan<char> text, WholeWords words, Span<bool> mayBreak)
    {
        var wordEnd = 0;
        for (var i = 0; i < text.Length; i++)
        {
            mayBreak[i] = i >= wordEnd && i > 0 && Allows(text[i - 1], text[i..]);
            if (i >= wordEnd && IsWide(text[i]))
            {
                wordEnd = i + words.LengthAt(text[i..]);
            }
        }
    }

    /// <summary>True when the character may end a line and the text after it begin the next one.</summary>
    private static bool Allows(char last, ReadOnlySpan<char> rest)
    {
        var first = rest[0];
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
        if (last == '-')
        {
            return char.IsLetter(first);
        }
        // A word keeps its change, such as 攻击+10%, and a number what it counts, such as 3秒.
        return IsWide(last)
            ? !(Changes.Contains(first) && rest.Length > 1 && char.IsAsciiDigit(rest[1]))
            : IsWide(first) && !char.IsAsciiDigit(last);
    }

    private static bool IsWide(char character) =>
        character is >= '\u2E80' and <= '\uA4CF' or >= '\uAC00' and <= '\uD7FF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
