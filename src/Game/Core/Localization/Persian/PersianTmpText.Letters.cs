/*
 * Tells typed Arabic letters from ready-made forms and turns such forms back into letters.
 * PreprocessText picks its mode by GetArabicLetterKinds, and calls NormalizePresentationForms when
 * a text to be shaped holds forms as well. The two normalizers differ in order: one keeps it, the
 * other reverses each run of forms. Nothing here keeps state between calls.
 */
using System.Text;

namespace Game;

// What texts are made of. Characters within tags do not count.
public sealed partial class PersianTmpText
{
    public static ArabicLetterKinds GetArabicLetterKinds(ReadOnlySpan<char> text)
    {
        var kinds = ArabicLetterKinds.None;
        var inTag = false;
        foreach (var character in text)
        {
            // The closing '>' ends the tag and is itself skipped by the range test below. A '<'
            // that is never closed hides the rest of the text.
            inTag = character == '<' || (inTag && character != '>');
            if (inTag || character < '\u0600')
            {
                continue;
            }
            kinds |= IsBaseArabicLetter(character) ? ArabicLetterKinds.BaseArabicLetters
                : IsPresentationArabicLetter(character) ? ArabicLetterKinds.PresentationArabicLetters
                : ArabicLetterKinds.None;
        }
        return kinds;
    }

    public static bool ContainsArabicLetter(ReadOnlySpan<char> text) => GetArabicLetterKinds(text) != ArabicLetterKinds.None;

    public static bool ContainsBaseArabicLetter(ReadOnlySpan<char> text) =>
        GetArabicLetterKinds(text).HasFlag(ArabicLetterKinds.BaseArabicLetters);

    /// <summary>
    /// The letter test applies to both ranges, so signs among the forms, such as the rial sign
    /// U+FDFC, do not count.
    /// </summary>
    public static bool IsPresentationArabicLetter(char character) =>
        character is (>= '\uFB50' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFE') && char.IsLetter(character);

    /// <summary>For texts that people typed: the letters behind their forms, in the same order.</summary>
    public static string NormalizeLogicalPresentationForms(string text)
    {
        // This range also takes in characters that are no forms; they only cost the copy, since
        // AppendLetters leaves them as they are.
        if (!text.AsSpan().ContainsAnyInRange('\uFB50', '\uFEFE'))
        {
            return text;
        }
        StringBuilder letters = new(text.Length);
        foreach (var character in text)
        {
            AppendLetters(letters, character);
        }
        return letters.ToString();
    }

    /// <summary>For texts that were made to be shown from left to right: turns each run of forms back into the letters as one reads them.</summary>
    public static string NormalizePresentationForms(string text)
    {
        StringBuilder letters = new(text.Length);
        var inTag = false;
        for (var at = 0; at < text.Length; at++)
        {
            inTag = text[at] == '<' || (inTag && text[at] != '>');
            var end = at;
            while (!inTag && end < text.Length && IsPresentationArabicLetter(text[end]))
            {
                end++;
            }
            if (end == at)
            {
                letters.Append(text[at]);
                continue;
            }
            // Backwards, because the run was stored in display order. With forms at 3 to 5, end is
            // 6, the copy goes 5, 4, 3, and at becomes 5 so that the loop goes on at 6. A space
            // ends a run, so words keep their places.
            for (var i = end - 1; i >= at; i--)
            {
                AppendLetters(letters, text[i]);
            }
            at = end - 1;
        }
        return letters.ToString();
    }

    /// <summary>
    /// Digits and punctuation fail the letter test: a text with only Persian digits contains no
    /// Arabic letter.
    /// </summary>
    private static bool IsBaseArabicLetter(char character) =>
        character is (>= '\u0600' and <= '\u06FF') or (>= '\u0750' and <= '\u077F') or (>= '\u08A0' and <= '\u08FF') && char.IsLetter(character);

    // Some forms stand for two letters.
    private static void AppendLetters(StringBuilder letters, char character)
    {
        if (IsPresentationArabicLetter(character))
        {
            // Compatibility normalization gives the plain letters: U+FEFB becomes U+0644 and
            // U+0627, in reading order even within a reversed run. Only forms pass through it, so
            // other characters, such as full-width ones, stay unchanged.
            letters.Append(character.ToString().Normalize(NormalizationForm.FormKC));
        }
        else
        {
            letters.Append(character);
        }
    }
}
