using Game;

namespace ContentBuilder;

/// <summary>One run: reads all content, checks it, and puts new packs in place when nothing is wrong.</summary>
public sealed class ContentBuild(string contentFolder, string outputFolder, string signsFolder)
{
    readonly Dictionary<AssetBundleName, PackWriter> _packs = [];

    string StampPath => Path.Combine(outputFolder, "built");

    public Problems Problems { get; } = new();

    public bool Run()
    {
        var start = DateTime.UtcNow;
        var content = new ContentFolder(contentFolder);
        var signs = new Signs(signsFolder);
        var cache = new WorkCache(Path.Combine(outputFolder, "cache"));
        // Every label can be loaded, even one that has nothing yet.
        foreach (var label in Enum.GetValues<AssetBundleName>())
        {
            _packs.Add(label, new PackWriter());
        }
        new TableBuild(contentFolder, Problems).Build(label => _packs[label]);
        var book = new ArtBook(content, signs, Problems);
        if (Problems.Count == 0)
        {
            new ArtBuild(book, signs, cache, Problems).Build(label => _packs[label]);
        }
        if (Problems.Count > 0)
        {
            return false;
        }
        Publish();
        cache.Prune();
        // Scripts compare times with this file; what was saved while this ran counts as newer.
        File.WriteAllText(StampPath, "");
        File.SetLastWriteTimeUtc(StampPath, start);
        return true;
    }

    // All packs are written before the first one replaces its predecessor.
    void Publish()
    {
        foreach (var (label, pack) in _packs)
        {
            pack.Write(Path.Combine(outputFolder, $"{label}.pack.new"));
        }
        foreach (var label in _packs.Keys)
        {
            var path = Path.Combine(outputFolder, $"{label}.pack");
            File.Move($"{path}.new", path, overwrite: true);
        }
    }
}
