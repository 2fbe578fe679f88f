using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

public class TextKeyTests
{
    [Theory]
    [InlineData("src", "\"([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})\"", "content/texts/CsvLocalizedScript.csv")]
    [InlineData("src/Server", "(?:new Refusal|\\.Text)\\(\"([^\"]+)\"", "content/server/texts.csv")]
    public void Every_text_that_the_code_shows_is_written_in_all_languages(string code, string textKey, string texts)
    {
        var root = FindRoot();
        HashSet<string> written = [.. CsvText.ParseCSV(File.ReadAllText(Path.Combine(root, texts)))
            .Where(record => record.All(cell => cell.Length > 0))
            .Select(record => record[0])];
        List<string> shown = [];
        foreach (var file in Directory.EnumerateFiles(Path.Combine(root, code), "*.cs", SearchOption.AllDirectories))
        {
            shown.AddRange(Regex.Matches(File.ReadAllText(file), textKey).Select(match => match.Groups[1].Value));
        }
        Assert.NotEmpty(shown);
        Assert.Empty(shown.Except(written));
    }

    private static string FindRoot([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(thisFile, "../../../.."));
}
