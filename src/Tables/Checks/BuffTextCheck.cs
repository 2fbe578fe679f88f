/*
 * Compares the numbers written in each buff's description, in every checked language, with the
 * values that the buff's row holds. Run gathers the acceptable numbers for a row, fetches its text
 * through CellTexts, and lets the regular expression pick out places such as {0} and plain
 * numbers. Mismatches are reported on the row and do not stop the check.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tables;

/// <summary>Finds descriptions of buffs that name other numbers than the buff works with.</summary>
internal static partial class BuffTextCheck
{
    /// <summary>Curse cards and some others speak of what another row does.</summary>
    private static readonly Dictionary<int, int> s_speaksOf = new()
    {
        [20068] = 2,
        [50001] = 50015,
        [50002] = 50015,
        [50005] = 50015,
        [50006] = 50015,
        [50007] = 50015,
        [50008] = 50015,
        [50009] = 50015,
        [50010] = 50015,
        [50011] = 50015,
        [50012] = 50015,
        [50014] = 50015,
    };

    /// <summary>Numbers that no row can change.</summary>
    private static readonly Dictionary<int, float[]> s_fixed = new()
    {
        [10022] = [2],
        [10172] = [2],
        [10177] = [2],
        [10178] = [2],
        [20049] = [3, 6, 9],
        [20058] = [1, 2, 3],
        [30504] = [4],
        [30506] = [6],
        [30508] = [8],
        [30509] = [9],
        [30512] = [12],
    };

    public static void Run(SourceTable buffs, CellTexts texts)
    {
        // A lookup accepts repeated IDs and gives an empty sequence for an unknown one, so the
        // indexing below cannot fail.
        var values = buffs.Rows.ToLookup(static row => row.Values.ID, static row => ((CsvBuff)row.Values).GetValues());
        foreach (var row in buffs.Rows)
        {
            var own = ((CsvBuff)row.Values).GetValues();
            float[] known = [.. own, .. values[s_speaksOf.GetValueOrDefault(row.Values.ID)].SelectMany(static other => other)];
            // Values also count as percentages: a row with 0.15 allows both 0.15 and 15 in its
            // text.
            float[] numbers = [.. known, .. known.Select(static fraction => fraction * 100), .. s_fixed.GetValueOrDefault(row.Values.ID, [])];
            foreach (var language in TextCheck.Languages)
            {
                var text = texts.Find(buffs.Cell(row, nameof(CsvBuff.Explain_L)), language);
                foreach (Match match in Number().Matches(text))
                {
                    var isPlace = match.Groups["place"] is { Success: true };
                    var value = float.Parse(match.Groups[isPlace ? "place" : "number"].ValueSpan, CultureInfo.InvariantCulture);
                    // A place is an index into the row's own values, and one past the end or at a
                    // zero is reported. Plain numbers get a tolerance because multiplying floats
                    // by 100 is inexact.
                    if (isPlace ? own.ElementAtOrDefault((int)value) == 0 : !numbers.Any(number => Math.Abs(number - value) < 0.001f))
                    {
                        buffs.Report(row, $"{language}: {match.Value} in the description is no value of the row");
                    }
                }
            }
        }
    }

    /// <summary>
    /// Places are tried first and swallow everything up to the brace, so {0:0.0} is one match and
    /// its format digits are not checked as numbers.
    /// </summary>
    [GeneratedRegex("\\{(?<place>[0-9]+)[^}]*\\}|(?<number>[0-9]+(\\.[0-9]+)?)")]
    private static partial Regex Number();
}
