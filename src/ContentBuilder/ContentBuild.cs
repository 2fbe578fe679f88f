using System.Xml.Linq;
using Game;
using MessageStruct;

namespace ContentBuilder;

/// <summary>One run: reads all content, checks it, and puts new packs in place when nothing is wrong.</summary>
public sealed class ContentBuild(string contentFolder, string outputFolder, string signsFolder, Problems problems)
{
    // Every label can be loaded, even an empty one.
    private readonly Dictionary<AssetBundleName, PackWriter> _packs = Enum.GetValues<AssetBundleName>().ToDictionary(label =>
        label, _ => new PackWriter());

    public bool Run()
    {
        var start = DateTime.UtcNow;
        var signs = new Signs(signsFolder);
        ComponentTypes.Register(typeof(AssetBundleManager).Assembly);
        var books = new Books(contentFolder, signs, problems);
        if (problems.Count == 0)
        {
            var content = new ContentFolder(contentFolder);
            var code = new SourceCode(Path.Combine(contentFolder, "..", "src"));
            var wanted = new WantedAssets(books, content, code, problems);
            wanted.Check();
            new LooseEnds(books, content, code, wanted.Names, problems).Check();
        }
        if (problems.Count > 0)
        {
            return false;
        }
        var cache = new WorkCache(Path.Combine(outputFolder, "cache"));
        PackTexts(books);
        new ArtBuild(books.Art, signs, cache, problems).Build(label => _packs[label]);
        new SoundBuild(books.Sounds, cache, problems).Build(label => _packs[label]);
        if (problems.Count > 0)
        {
            return false;
        }
        Publish();
        cache.Prune();
        // Scripts compare times with this file; what was saved while this ran counts as newer.
        var stamp = Path.Combine(outputFolder, "built");
        File.WriteAllText(stamp, "");
        File.SetLastWriteTimeUtc(stamp, start);
        return true;
    }

    private void PackTexts(Books books)
    {
        foreach (var table in books.Tables.MainTables)
        {
            _packs[AssetBundleName.CsvConfig].AddText(table.Name, table.Text);
        }
        foreach (var table in books.Tables.TextTables)
        {
            _packs[AssetBundleName.Localized_Table].AddText(table.Name, table.Text);
        }
        foreach (var template in books.Templates.Templates)
        {
            _packs[template.Label].AddText(template.Name, template.Top.ToString(SaveOptions.DisableFormatting), PackedText.Template);
        }
        foreach (var clip in books.Clips.Clips)
        {
            _packs[clip.Label].AddText(clip.Name, clip.Text, PackedText.Clip);
        }
        foreach (var material in books.Materials.Materials)
        {
            _packs[material.Label].AddText(material.Name, material.Text, PackedText.Material);
        }
    }

    // All packs are written before the first one replaces its predecessor.
    private void Publish()
    {
        var paths = _packs.Keys.ToDictionary(label => label, label => Path.Combine(outputFolder, $"{label}.pack"));
        try
        {
            foreach (var (label, pack) in _packs)
            {
                pack.Write($"{paths[label]}.new", BrixLib.Apply);
            }
        }
        catch
        {
            // On a full disk they would only take the room that is missing.
            foreach (var path in paths.Values)
            {
                File.Delete($"{path}.new");
            }
            throw;
        }
        foreach (var path in paths.Values)
        {
            File.Move($"{path}.new", path, overwrite: true);
        }
    }
}
