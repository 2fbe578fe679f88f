using System.Text.RegularExpressions;

namespace Tables;

/// <summary>
/// Finds listed words in what players write. Signs, blanks and small letters do not hide a word, nor do other letters between its
/// own: a short word on the list hides all names that have its letters in this order. Those that are known to be harmless never count where
/// they stand as words of their own.
/// </summary>
public partial class WordFilter
{
    private const string Mask = "***";
    private const int ShortestSpacedWord = 3;

    private static readonly char[] _lineEnds = ['\r', '\n'];

    private readonly Dictionary<char, List<string>> _wordsByFirstChar = [];
    private readonly string[] _harmlessNames;

    /// <param name="wordList">One word a line.</param>
    /// <param name="harmlessNames">One name a line.</param>
    public WordFilter(string wordList, string harmlessNames = "")
    {
        _harmlessNames = harmlessNames.Split(_lineEnds, StringSplitOptions.RemoveEmptyEntries);
        var words = wordList.Split(_lineEnds, StringSplitOptions.RemoveEmptyEntries)
            .Where(IsUsable)
            .Select(Normalize)
            .Distinct()
            .OrderByDescending(word => word.Length);
        foreach (var word in words)
        {
            if (!_wordsByFirstChar.TryGetValue(word[0], out var group))
            {
                group = [];
                _wordsByFirstChar.Add(word[0], group);
            }
            group.Add(word);
        }
    }

    public bool HasSensitiveWord(string? text) => TryGetSensitiveWord(text, out SensitiveWordMatch _);

    /// <summary>The first match; the longest of those that begin there.</summary>
    public bool TryGetSensitiveWord(string? text, out SensitiveWordMatch match) => TryFind(ReadWhatCounts(text), out match);

    /// <param name="hitWord">The word as the list has it, in capitals; empty when there is none.</param>
    public bool TryGetSensitiveWord(string? text, out string hitWord)
    {
        var found = TryGetSensitiveWord(text, out SensitiveWordMatch match);
        hitWord = match.Word ?? "";
        return found;
    }

    public string? MaskIfSensitive(string? text) => HasSensitiveWord(text) ? Mask : text;

    /// <summary>Puts an asterisk in place of each character from the first to the last of a listed word.</summary>
    /// <param name="caret">Where somebody is typing. The word before it does not count yet if a harmless name begins so.</param>
    public string ReplaceSensitiveWords(string text, int caret = -1)
    {
        var chars = ReadWhatCounts(text, caret);
        char[]? masked = null;
        for (var start = 0; start < chars.Count; start++)
        {
            if (TryMatch(chars, start, out var match))
            {
                masked ??= text.ToCharArray();
                masked.AsSpan(match.StartIndex, match.EndIndex - match.StartIndex + 1).Fill('*');
            }
        }
        return masked == null ? text : new string(masked);
    }

    /// <summary>Capitals without blanks and signs.</summary>
    public static string Normalize(string? text) => string.Concat(Read(text).Select(info => info.NormalizedChar));

    // A line like "A B" would hide half of all names.
    private static bool IsUsable(string line)
    {
        var word = Normalize(line);
        return word.Length switch
        {
            0 => false,
            1 when IsLatinOrDigit(word[0]) => false,
            < ShortestSpacedWord => !line.Any(IsIgnored),
            _ => true,
        };
    }

    private static bool IsIgnored(char character)
        => char.IsWhiteSpace(character) || char.IsControl(character) || char.IsPunctuation(character) || char.IsSymbol(character);

    // Full-width forms count as well.
    private static bool IsLatinOrDigit(char character)
        => char.IsAsciiLetterOrDigit(character) || character is (>= '０' and <= '９') or (>= 'Ａ' and <= 'Ｚ') or (>= 'ａ' and <= 'ｚ');

    private static List<CharInfo> Read(string? text)
    {
        List<CharInfo> chars = [];
        for (var i = 0; i < (text?.Length ?? 0); i++)
        {
            if (!IsIgnored(text![i]))
            {
                chars.Add(new CharInfo(char.ToUpperInvariant(text[i]), i));
            }
        }
        return chars;
    }

    /// <summary>Leaves out harmless names that would match.</summary>
    private List<CharInfo> ReadWhatCounts(string? text, int caret = -1)
    {
        var chars = Read(text);
        foreach (Match word in Word().Matches(text ?? ""))
        {
            var end = word.Index + word.Length;
            var isHarmless = _harmlessNames.Any(name =>
                name.StartsWith(word.Value, StringComparison.OrdinalIgnoreCase) && (name.Length == word.Length || end == caret));
            if (isHarmless && TryFind(Read(word.Value), out _))
            {
                chars.RemoveAll(info => info.OriginalIndex >= word.Index && info.OriginalIndex < end);
            }
        }
        return chars;
    }

    private bool TryFind(List<CharInfo> chars, out SensitiveWordMatch match)
    {
        for (var start = 0; start < chars.Count; start++)
        {
            if (TryMatch(chars, start, out match))
            {
                return true;
            }
        }
        match = default;
        return false;
    }

    private bool TryMatch(List<CharInfo> chars, int start, out SensitiveWordMatch match)
    {
        foreach (var word in _wordsByFirstChar.GetValueOrDefault(chars[start].NormalizedChar, []))
        {
            var matched = 0;
            for (var i = start; i < chars.Count; i++)
            {
                if (chars[i].NormalizedChar == word[matched] && ++matched == word.Length)
                {
                    match = new SensitiveWordMatch(word, chars[start].OriginalIndex, chars[i].OriginalIndex);
                    return true;
                }
            }
        }
        match = default;
        return false;
    }

    // With the marks of its letters, and with what keeps two of them apart in Persian.
    [GeneratedRegex(@"\p{L}[\p{L}\p{M}\u200c]*")]
    private static partial Regex Word();

    private readonly record struct CharInfo(char NormalizedChar, int OriginalIndex);
}
