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
            && !name.Any(letter => char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format)
            && !_rudeWords.Exists(letters.Contains);
        return isProper ? name : throw new Refusal("name_wrong");
    }

    /// <summary>Signs and small letters hide nothing.</summary>
    private static string Letters(string text) => string.Concat(text.Where(char.IsLetterOrDigit)).ToUpperInvariant();
}
