using System.Globalization;
using System.Text;
using Tables;

namespace Server;

/// <summary>Decides how players may call themselves. Clients check the same, but a client can be changed.</summary>
internal sealed class Names(WordFilter rudeWords)
{
    private const int Longest = 6;

    /// <summary>Letters and signs of which nobody sees anything, such as the fillers of Korean syllables.</summary>
    private const string Blank = "\u034f\u115f\u1160\u17b4\u17b5\u180b\u180c\u180d\u180f\u2800\u3164\uffa0";

    public string Checked(string? wish)
    {
        var name = (wish ?? "").Trim();
        var isProper = name.Length <= Longest
            && name.Any(char.IsLetterOrDigit)
            && !name.EnumerateRunes().Any(IsDeceptive)
            && !rudeWords.HasSensitiveWord(name);
        return isProper ? name : throw new Refusal("name_wrong");
    }

    /// <summary>Ends the line, is invisible, or means nothing to anybody.</summary>
    private static bool IsDeceptive(Rune sign) => Rune.GetUnicodeCategory(sign) switch
    {
        UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator => true,
        // Only the one that keeps two letters of a Persian word apart belongs to a name.
        UnicodeCategory.Format => sign.Value != '\u200c',
        UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned => true,
        _ => sign.IsBmp && Blank.Contains((char)sign.Value),
    };
}
