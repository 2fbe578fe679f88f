/*
 * Maps a code point to its ordering class, and tells cheaply whether a text needs ordering at all.
 * Of tries a shortcut for common letters, then a binary search in a sorted table of ranges, then
 * the general category that .NET knows. BidiOrder asks Of for each character, while TextShaper
 * asks MayTurn first and skips BidiOrder for a text from left to right when the answer is false.
 * The ranges in MayTurn therefore have to cover the table's entries that can turn text.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Finds the ordering class of a character. Most follow from its general category; the table holds the others of the scripts
/// that the game's texts and names can contain.
/// </summary>
internal static class BidiClasses
{
    /// <summary>
    /// Both ends of a range belong to it. The ranges must stay sorted and must not overlap, or the
    /// binary search misses entries. Gaps are deliberate in effect: 0x64B lies between the ranges
    /// that end at 0x64A and begin at 0x660, so it falls through to its category, a non-spacing
    /// mark, and becomes NSM. An entry is needed only where the category would give another class,
    /// as for the digits 0 to 9, which would otherwise be L.
    /// </summary>
    private static readonly (int First, int Last, BidiClass Class)[] Exceptions =
    [
        (0x9, 0x9, BidiClass.S), (0xA, 0xA, BidiClass.B), (0xB, 0xB, BidiClass.S), (0xC, 0xC, BidiClass.WS), (0xD, 0xD, BidiClass.B),
        (0x1C, 0x1E, BidiClass.B), (0x1F, 0x1F, BidiClass.S), (0x23, 0x25, BidiClass.ET), (0x2B, 0x2B, BidiClass.ES),
        (0x2C, 0x2C, BidiClass.CS), (0x2D, 0x2D, BidiClass.ES), (0x2E, 0x2F, BidiClass.CS), (0x30, 0x39, BidiClass.EN),
        (0x3A, 0x3A, BidiClass.CS), (0x85, 0x85, BidiClass.B), (0xA0, 0xA0, BidiClass.CS), (0xB0, 0xB1, BidiClass.ET),
        (0xB2, 0xB3, BidiClass.EN), (0xB9, 0xB9, BidiClass.EN), (0x2B9, 0x2BA, BidiClass.ON), (0x2C6, 0x2CF, BidiClass.ON),
        (0x2EC, 0x2EC, BidiClass.ON), (0x374, 0x374, BidiClass.ON), (0x5BE, 0x5BE, BidiClass.R), (0x5C0, 0x5C0, BidiClass.R),
        (0x5C3, 0x5C3, BidiClass.R), (0x5C6, 0x5C6, BidiClass.R), (0x5D0, 0x5F4, BidiClass.R), (0x600, 0x605, BidiClass.AN),
        (0x608, 0x608, BidiClass.AL), (0x609, 0x60A, BidiClass.ET), (0x60B, 0x60B, BidiClass.AL), (0x60C, 0x60C, BidiClass.CS),
        (0x60D, 0x60D, BidiClass.AL), (0x61B, 0x64A, BidiClass.AL), (0x660, 0x669, BidiClass.AN), (0x66A, 0x66A, BidiClass.ET),
        (0x66B, 0x66C, BidiClass.AN), (0x66D, 0x66F, BidiClass.AL), (0x671, 0x6D5, BidiClass.AL), (0x6DD, 0x6DD, BidiClass.AN),
        (0x6E5, 0x6E6, BidiClass.AL), (0x6EE, 0x6EF, BidiClass.AL), (0x6F0, 0x6F9, BidiClass.EN), (0x6FA, 0x710, BidiClass.AL),
        (0x712, 0x72F, BidiClass.AL), (0x74D, 0x7A5, BidiClass.AL), (0x7B1, 0x7B1, BidiClass.AL), (0x7C0, 0x7EA, BidiClass.R),
        (0x7F4, 0x7F5, BidiClass.R), (0x7FA, 0x7FA, BidiClass.R), (0x7FE, 0x815, BidiClass.R), (0x81A, 0x81A, BidiClass.R),
        (0x824, 0x824, BidiClass.R), (0x828, 0x828, BidiClass.R), (0x830, 0x858, BidiClass.R), (0x85E, 0x85E, BidiClass.R),
        (0x860, 0x88F, BidiClass.AL), (0x890, 0x891, BidiClass.AN), (0x8A0, 0x8C9, BidiClass.AL), (0x8E2, 0x8E2, BidiClass.AN),
        (0x200E, 0x200E, BidiClass.L), (0x200F, 0x200F, BidiClass.R), (0x202A, 0x202A, BidiClass.LRE), (0x202B, 0x202B, BidiClass.RLE),
        (0x202C, 0x202C, BidiClass.PDF), (0x202D, 0x202D, BidiClass.LRO), (0x202E, 0x202E, BidiClass.RLO), (0x202F, 0x202F, BidiClass.CS),
        (0x2030, 0x2034, BidiClass.ET), (0x2044, 0x2044, BidiClass.CS), (0x2066, 0x2066, BidiClass.LRI), (0x2067, 0x2067, BidiClass.RLI),
        (0x2068, 0x2068, BidiClass.FSI), (0x2069, 0x2069, BidiClass.PDI), (0x2070, 0x2070, BidiClass.EN), (0x2074, 0x2079, BidiClass.EN),
        (0x207A, 0x207B, BidiClass.ES), (0x2080, 0x2089, BidiClass.EN), (0x208A, 0x208B, BidiClass.ES), (0x212E, 0x212E, BidiClass.ET),
        (0x214F, 0x214F, BidiClass.L), (0x2212, 0x2212, BidiClass.ES), (0x2213, 0x2213, BidiClass.ET), (0x2336, 0x237A, BidiClass.L),
        (0x2395, 0x2395, BidiClass.L), (0x2488, 0x249B, BidiClass.EN), (0x249C, 0x24E9, BidiClass.L), (0x26AC, 0x26AC, BidiClass.L),
        (0x2800, 0x28FF, BidiClass.L), (0x3190, 0x319F, BidiClass.L), (0x3200, 0x321C, BidiClass.L), (0x3220, 0x324F, BidiClass.L),
        (0x3260, 0x327B, BidiClass.L), (0x327F, 0x32B0, BidiClass.L), (0x32C0, 0x32CB, BidiClass.L), (0x32D0, 0x3376, BidiClass.L),
        (0x337B, 0x33DD, BidiClass.L), (0x33E0, 0x33FE, BidiClass.L), (0xFB1D, 0xFB1D, BidiClass.R), (0xFB1F, 0xFB28, BidiClass.R),
        (0xFB29, 0xFB29, BidiClass.ES), (0xFB2A, 0xFB4F, BidiClass.R), (0xFB50, 0xFBB1, BidiClass.AL), (0xFBD3, 0xFD3D, BidiClass.AL),
        (0xFD50, 0xFDC7, BidiClass.AL), (0xFDF0, 0xFDFC, BidiClass.AL), (0xFE50, 0xFE50, BidiClass.CS), (0xFE52, 0xFE52, BidiClass.CS),
        (0xFE55, 0xFE55, BidiClass.CS), (0xFE5F, 0xFE5F, BidiClass.ET), (0xFE62, 0xFE63, BidiClass.ES), (0xFE6A, 0xFE6A, BidiClass.ET),
        (0xFE70, 0xFEFC, BidiClass.AL), (0xFF03, 0xFF05, BidiClass.ET), (0xFF0B, 0xFF0B, BidiClass.ES), (0xFF0C, 0xFF0C, BidiClass.CS),
        (0xFF0D, 0xFF0D, BidiClass.ES), (0xFF0E, 0xFF0F, BidiClass.CS), (0xFF10, 0xFF19, BidiClass.EN), (0xFF1A, 0xFF1A, BidiClass.CS),
        (0xFFF9, 0xFFFB, BidiClass.ON), (0x10800, 0x10CFF, BidiClass.R), (0x10D00, 0x10D23, BidiClass.AL), (0x10E60, 0x10E7E, BidiClass.AN),
        (0x10E80, 0x10FFF, BidiClass.R), (0x1D7CE, 0x1D7FF, BidiClass.EN), (0x1E800, 0x1E8CF, BidiClass.R), (0x1E900, 0x1E95F, BidiClass.R),
        (0x1EC71, 0x1EEBB, BidiClass.AL), (0x1F100, 0x1F10A, BidiClass.EN), (0x1F110, 0x1F12E, BidiClass.L), (0x1F130, 0x1F169, BidiClass.L),
        (0x1F170, 0x1F1AC, BidiClass.L), (0x1F1E6, 0x1F251, BidiClass.L),
    ];

    /// <summary>
    /// Takes a whole code point, so a surrogate pair must be joined by the caller. A lone surrogate
    /// is accepted and counts as L through its category.
    /// </summary>
    public static BidiClass Of(int codePoint)
    {
        // These letters are in no range of the table and would end as L anyway, so the shortcut
        // only saves the search. A new table entry inside these ranges would have no effect.
        if (codePoint is >= 'a' and <= 'z' or >= 'A' and <= 'Z' or >= 0x4E00 and <= 0x9FFF)
        {
            return BidiClass.L;
        }
        // Narrows the table to the one range that can hold the code point. When low passes high,
        // it lies in a gap or beyond the ends, and the category decides.
        var low = 0;
        var high = Exceptions.Length - 1;
        while (low <= high)
        {
            var middle = (low + high) / 2;
            ref readonly var range = ref Exceptions[middle];
            if (codePoint < range.First)
            {
                high = middle - 1;
            }
            else if (codePoint > range.Last)
            {
                low = middle + 1;
            }
            else
            {
                return range.Class;
            }
        }
        // What the table leaves over. A blank becomes WS, the euro sign ET, and an exclamation
        // mark ON through the last arm. Decimal digits are L here, which is right only because the
        // European and Arabic ones are caught by the table; a Devanagari digit does arrive here
        // and runs with its letters. The sign × also ends as ON, and BidiOrder relies on that when
        // it looks for signs before numbers.
        return CharUnicodeInfo.GetUnicodeCategory(codePoint) switch
        {
            UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter
                or UnicodeCategory.ModifierLetter or UnicodeCategory.OtherLetter or UnicodeCategory.SpacingCombiningMark
                or UnicodeCategory.DecimalDigitNumber or UnicodeCategory.LetterNumber or UnicodeCategory.PrivateUse
                or UnicodeCategory.Surrogate or UnicodeCategory.OtherNotAssigned => BidiClass.L,
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => BidiClass.NSM,
            UnicodeCategory.Format or UnicodeCategory.Control => BidiClass.BN,
            UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator => BidiClass.WS,
            UnicodeCategory.ParagraphSeparator => BidiClass.B,
            UnicodeCategory.CurrencySymbol => BidiClass.ET,
            _ => BidiClass.ON,
        };
    }

    /// <summary>False for texts that simply run from left to right: almost everything but Persian.</summary>
    public static bool MayTurn(ReadOnlySpan<char> text)
    {
        // Looks at UTF-16 units and not at code points, which spares joining pairs but makes the
        // test coarser.
        foreach (int character in text)
        {
            // The first comparison and the first pattern form one range, 0x590 to 0x8FF. Any
            // surrogate counts, because half a pair does not show whether its script runs left, so
            // an emoji alone already leads to the full ordering. That costs time but changes no
            // outcome. A class such as R, AL or AN, or an embedding mark, added to the table
            // outside these ranges would go unnoticed in texts from left to right.
            if (character >= 0x590 && character is <= 0x8FF or 0x200F or >= 0x202A and <= 0x202E or >= 0x2066 and <= 0x2069
                or >= 0xD800 and <= 0xDFFF or >= 0xFB1D and <= 0xFDFF or >= 0xFE70 and <= 0xFEFC)
            {
                return true;
            }
        }
        return false;
    }
}
