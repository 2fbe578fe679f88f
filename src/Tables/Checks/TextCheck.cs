/*
 * Checks the text tables once they are read and reports through the table that holds the row. Run
 * checks the key of each row and hands the row to CheckLanguages, which compares the places for
 * values between the languages.
 */
using System.Text;

namespace Tables;

/// <summary>Finds texts that miss a language, stand twice or do not take the same values in every language.</summary>
internal static class TextCheck
{
    public static readonly IReadOnlyList<string> Languages = Enum.GetNames<LanguageType>();

    public static void Run(IEnumerable<SourceTable> tables)
    {
        // One set for all tables of a call, so a key may not repeat across files either; the next
        // call starts anew.
        var known = new HashSet<string>();
        foreach (var table in tables)
        {
            foreach (var row in table.Rows)
            {
                var key = table.Cell(row, nameof(LocalizedRow.Guid));
                if (key.Length == 0 || !known.Add(key))
                {
                    table.Report(row, key.Length == 0 ? "the text has no key" : $"the key {key} stands twice");
                }
                CheckLanguages(table, row);
            }
        }
    }

    private static void CheckLanguages(SourceTable table, SourceRow row)
    {
        int[]? expected = null;
        foreach (var language in Languages)
        {
            var text = table.Cell(row, language);
            if (text.Length == 0)
            {
                table.Report(row, $"{language} is empty");
                continue;
            }
            try
            {
                // Only the exception matters here; the parsed format is dropped.
                CompositeFormat.Parse(text);
            }
            catch (FormatException)
            {
                table.Report(row, $"{language}: a brace does not belong to a place such as {{0}}");
                continue;
            }
            // Order and repetition do not count: places 1, 0, 1 become 0, 1. The first language
            // with a readable text sets what the others must match.
            int[] places = [.. TextPlaces.Of(text).Distinct().Order()];
            expected ??= places;
            if (!places.SequenceEqual(expected))
            {
                table.Report(row, $"{language} does not take the same values as {Languages[0]}");
            }
        }
    }
}
