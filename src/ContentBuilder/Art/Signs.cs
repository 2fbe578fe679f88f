using System.Text.Json;
using System.Text.RegularExpressions;

namespace ContentBuilder;

/// <summary>
/// The signs of the free set that tools/signs fetches. Recipes are written with a mark in their place; the large file is read only
/// when a picture with a sign has to be drawn.
/// </summary>
public sealed partial class Signs(string folder)
{
    private readonly Lazy<JsonDocument> _icons = new(() => JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "icons.json"))));
    private readonly Lazy<HashSet<string>> _names = new(() => ReadNames(folder));

    /// <summary>Where tools/signs puts the set; null before it was run.</summary>
    public static string? FindFolder()
    {
        return Directory.Exists(UserCache.Folder)
            ? Directory.EnumerateDirectories(UserCache.Folder, "signs-*").MaxBy(Directory.GetLastWriteTimeUtc)
            : null;
    }

    /// <summary>Two sets differ in this.</summary>
    public string Version => Path.GetFileName(folder);

    public bool Has(string name) => _names.Value.Contains(name);

    public static string MarkOf(string name) => $"<sign name='{name}'/>";

    public string Fill(string svg) => !svg.Contains("<sign ") ? svg : Mark().Replace(svg, mark =>
    {
        var icon = _icons.Value.RootElement.GetProperty("icons").GetProperty(mark.Groups[1].Value);
        // The set draws in a box of 32.
        return $"<g transform='scale(4)'>{icon.GetProperty("body").GetString()}</g>";
    });

    // A list beside the large file saves reading that at every start.
    private static HashSet<string> ReadNames(string folder)
    {
        var list = Path.Combine(folder, "names.txt");
        if (!File.Exists(list))
        {
            using var icons = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "icons.json")));
            var names = icons.RootElement.GetProperty("icons").EnumerateObject().Select(x => x.Name);
            var trial = $"{list}.{Environment.ProcessId}";
            File.WriteAllLines(trial, names);
            File.Move(trial, list, overwrite: true);
        }
        return [.. File.ReadLines(list)];
    }

    [GeneratedRegex("<sign name='([^']+)'/>")]
    private static partial Regex Mark();
}
