/*
 * Searches the C# sources with regular expressions for the keys of shown texts and compares them
 * with the CSV files that hold the translations. It reads the files from the source tree, so it
 * runs only where that tree is present.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

public class TextKeyTests
{
    /// <summary>
    /// Matches a quoted GUID in lower case, and group 1 is the key without the quotes. A GUID in
    /// capitals would not be found.
    /// </summary>
    private const string Handle = "\"([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})\"";

    [Theory]
    [InlineData("src", Handle, "content/texts/CsvLocalizedScript.csv")]
    [InlineData("src/Server", "(?:new Refusal|\\.Text)\\(\"([^\"]+)\"", "content/server/texts.csv")]
    public void Every_text_that_the_code_shows_is_written_in_all_languages(string code, string textKey, string texts)
    {
        // A record with an empty cell is left out, so a key without one of its translations counts
        // as not written.
        HashSet<string> written = [.. CsvText.ParseCSV(File.ReadAllText(Path.Combine(FindRoot(), texts)))
            .Where(record => record.All(cell => cell.Length > 0))
            .Select(record => record[0])];
        var shown = Find(code, textKey);
        // Without this check, a pattern that no longer matches would pass the test with nothing to
        // compare.
        Assert.NotEmpty(shown);
        Assert.Empty(shown.Except(written));
    }

    /// <summary>What several classes show stands in <see cref="CommonTextKeys"/>.</summary>
    [Fact]
    public void Each_text_has_one_name_in_the_code() =>
        Assert.DoesNotContain(Find("src", Handle).CountBy(static key => key), static use => use.Value > 1);

    private static List<string> Find(string code, string textKey) =>
        [.. Directory.EnumerateFiles(Path.Combine(FindRoot(), code), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Regex.Matches(File.ReadAllText(file), textKey))
            .Select(static match => match.Groups[1].Value)];

    /// <summary>
    /// The compiler fills in the path of this source file. The first .. removes the file name and
    /// the other three climb out of Tables, Game.Tests and tests, so moving the file to another
    /// depth breaks the root.
    /// </summary>
    private static string FindRoot([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(thisFile, "../../../.."));
}
