using System.Globalization;

namespace Game;

/// <summary>Numbers as players type them: Persian keyboards have digits of their own, Chinese ones wide digits.</summary>
public static class TextDigits
{
    public static string ToLatin(string text) => string.Create(text.Length, text, static (latin, text) =>
    {
        for (var i = 0; i < text.Length; i++)
        {
            latin[i] = CharUnicodeInfo.GetDecimalDigitValue(text[i]) is >= 0 and var digit ? (char)('0' + digit) : text[i];
        }
    });
}
