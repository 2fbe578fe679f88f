/*
 * Sets up a temporary folder with the least content that builds, and lets tests add to it, build
 * it and open the result. Inside it lie content, signs-1 and packs side by side, and Write takes
 * paths from content, so "../src" reaches code that the checks read. A test writes its files
 * first, then calls Build, then Open, and Dispose deletes everything.
 */
using ContentBuilder;
using Engine;
using MessageStruct;
using Tables;

namespace Content.Tests;

/// <summary>A small content folder of its own with one part, two signs and empty tables.</summary>
internal sealed class ContentTrial : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    public ContentTrial()
    {
        Write("../signs-1/icons.json", """
            { "icons": { "sun": { "body": "<circle cx='16' cy='16' r='16' fill='#ff0000'/>" }, "moon": { "body": "<path d='M0 0'/>" } } }
            """);
        Write("art/parts.txt", """
            part square c=#00ff00
            <rect x="32" y="32" width="64" height="64" fill="{c}"/>
            """);
        Write("wanted.txt", "");
        // The game needs all of its tables, if only without rows.
        foreach (var table in RowClass.All.Where(table => table.Type != typeof(CsvLocalizedTable)))
        {
            var folder = table.Type.IsSubclassOf(typeof(LocalizedRow)) ? "texts" : "tables";
            Write($"{folder}/{table.Name}.csv", "ID\nint\n");
        }
    }

    public string OutputFolder => Path.Combine(_folder, "packs");

    public void Write(string file, string text)
    {
        var path = Path.Combine(_folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Gives the lines that a person would see; none after a good build.</summary>
    public string[] Build()
    {
        var problems = new Problems();
        var good = new ContentBuild(Path.Combine(_folder, "content"), OutputFolder, Path.Combine(_folder, "signs-1"), problems).Run();
        // The result and the list of problems must agree: a build fails exactly when it has
        // something to tell.
        Assert.Equal(good, problems.Count == 0);
        return [.. problems.Lines()];
    }

    public string[] ListMissing()
    {
        var problems = new Problems();
        var folder = Path.Combine(_folder, "content");
        var books = new Books(folder, new Signs(Path.Combine(_folder, "signs-1")), problems);
        // Looks for missing assets without building packs. Problems come first in the result, then
        // one line for each title with what it lacks.
        var missing = new WantedAssets(books, new ContentFolder(folder), new SourceCode(Path.Combine(folder, "../src")), problems).Find()
            .Select(x => $"{x.Title}: {string.Join(' ', x.Missing)}")
            .ToList();
        return [.. problems.Lines(), .. missing];
    }

    /// <summary>
    /// Gives a new reader each time, with nothing left from an earlier one. BrixLib.Apply makes the
    /// packs readable, and without it opening them throws.
    /// </summary>
    public AssetPacks Open() => new(OutputFolder, BrixLib.Apply);

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
