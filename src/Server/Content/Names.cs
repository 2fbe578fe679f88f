using System.Globalization;
using Tables;

namespace Server;

/// <summary>Decides how players may call themselves. Clients check the same, but a client can be changed.</summary>
internal sealed class Names(WordFilter rudeWords)
{
    private const int Longest = 6;

    public string Checked(string? wish)
    {
        var name = (wish ?? "").Trim();
        var isProper = name.Length <= Longest
            && name.Any(char.IsLetterOrDigit)
            && !name.Any(IsDeceptive)
            && !rudeWords.HasSensitiveWord(name);
        return isProper ? name : throw new Refusal("name_wrong");
    }

    /// <summary>Nobody sees these marks. Only the one that keeps two letters of a Persian word apart belongs to a name.</summary>
    private static bool IsDeceptive(char letter) =>
        letter != '\u200c' && char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format;
}
