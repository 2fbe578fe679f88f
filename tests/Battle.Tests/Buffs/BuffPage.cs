/*
 * Lays out the measured results of all boosts as one Markdown table. Write pairs the beginner's
 * and the advanced player's results by their place in the lists, takes row and text from the
 * beginner's, and then adds the rows that have tests elsewhere.
 */
using System.Text;

namespace Battle.Tests;

/// <summary>The page that tells for each boost what it says and what it did.</summary>
internal static class BuffPage
{
    private const string Head = """
        # What boosts say, and what they do

        `tools/boosts` makes this page: it tries every boost in a battle, once with what people own when they come to the first stage, once with what they own at the last. The last two columns show the number of the text as it came out, or "yes" where a text has none. Chances were taken as certain.

        "Hits 20% harder" multiplies all that a fighter has. "+20% of basic attack" joins the sum of what levels, gear and talents give, so behind it stands how much more he has in the end.

        | row | where | says | a beginner gets | an advanced player gets |
        |---|---|---|---|---|

        """;

    /// <param name="beginner">In the same order as the others.</param>
    public static string Write(List<BuffResult> beginner, List<BuffResult> advanced)
    {
        StringBuilder page = new(Head);
        foreach (var (first, last) in beginner.Zip(advanced))
        {
            // A "|" in the text would open another column, so it becomes "/".
            page.Append($"| {first.Use.Row} | {first.Use.Where} | {first.Use.TextOf(first.Use.Make()).Replace("|", "/")} | {first.Outcome} | {last.Outcome} |\n");
        }
        // Nothing is measured for these, so their "yes" is fixed. Affixes are numbered by another
        // table, and one could share its number with a row named here.
        foreach (var use in BuffUse.All().Where(static use => !use.IsAffix && BuffTrials.Elsewhere.Contains(use.Row)))
        {
            page.Append($"| {use.Row} | {use.Where} | {use.TextOf(use.Make())} | yes, by a test of its own | |\n");
        }
        return page.ToString();
    }
}
