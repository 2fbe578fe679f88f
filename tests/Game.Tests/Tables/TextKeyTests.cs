using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

public partial class TextKeyTests
{
    [Fact]
    public void Every_text_that_the_code_shows_is_written()
    {
        string root = FindRoot();
        string texts = File.ReadAllText(Path.Combine(root, "content/texts/CsvLocalizedScript.csv"));
        HashSet<string> written = [.. CsvText.ParseCSV(texts).Select(record => record[0])];
        List<string> missing = [];
        foreach (string file in Directory.EnumerateFiles(Path.Combine(root, "src/Game"), "*.cs", SearchOption.AllDirectories))
        {
            missing.AddRange(TextKey().Matches(File.ReadAllText(file))
                .Select(match => match.Groups[1].Value)
                .Where(key => !written.Contains(key))
                .Select(key => $"{Path.GetFileName(file)}: {key}"));
        }
        Assert.Empty(missing);
    }

    private static string FindRoot([CallerFilePath] string thisFile = "") => Path.GetFullPath(Path.Combine(thisFile, "../../../.."));

    [GeneratedRegex("\"([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})\"")]
    private static partial Regex TextKey();
}
