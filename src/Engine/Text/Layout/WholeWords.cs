namespace Engine;

/// <summary>Words of a language without blanks. A line could end after each of their characters, but a reader wants them whole.</summary>
public sealed class WholeWords
{
    private readonly HashSet<string>.AlternateLookup<ReadOnlySpan<char>> _words;
    private readonly int _longest;

    public WholeWords(params IEnumerable<string> words)
    {
        HashSet<string> known = [.. words];
        _words = known.GetAlternateLookup<ReadOnlySpan<char>>();
        _longest = known.Max(static word => (int?)word.Length) ?? 0;
    }

    /// <summary>The length of the longest word that the text begins with; 1 where none is known.</summary>
    internal int LengthAt(ReadOnlySpan<char> text)
    {
        for (var length = Math.Min(_longest, text.Length); length > 1; length--)
        {
            if (_words.Contains(text[..length]))
            {
                return length;
            }
        }
        return 1;
    }
}
