using System.Globalization;

namespace Server;

/// <summary>Decides how players may call themselves. Clients check the same, but a client can be changed.</summary>
internal sealed class Names(IEnumerable<string> rudeWords)
{
    private const int Longest = 6;

    private readonly List<string> _rudeWords = rudeWords.Select(Letters).Where(word => word.Length > 0).ToList();

    public string Checked(string? wish)
    {
        var name = (wish ?? "").Trim();
        var letters = Letters(name);
        var isProper = name.Length <= Longest
            && letters.Length > 0
            && !name.Any(IsDeceptive)
            && !_rudeWords.Exists(word => Holds(letters, word));
        return isProper ? name : throw new Refusal("name_wrong");
    }

    /// <summary>Nobody sees these marks. Only the one that keeps two letters of a Persian word apart belongs to a name.</summary>
    private static bool IsDeceptive(char letter) =>
        letter != '\u200c' && char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format;

    /// <summary>Finds the letters of a word in their order, whatever stands between them.</summary>
    private static bool Holds(string letters, string word)
    {
        var found = 0;
        foreach (var letter in letters)
        {
            found += letter == word[found] ? 1 : 0;
            if (found == word.Length)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Signs and small letters hide nothing.</summary>
    private static string Letters(string text) => string.Concat(text.Where(char.IsLetterOrDigit)).ToUpperInvariant();
}
