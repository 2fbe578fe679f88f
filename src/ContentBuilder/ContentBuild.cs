using System.Security.Cryptography;
using System.Text;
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

    /// <summary>Of everything that decides on what the packs hold, without the game's own code.</summary>
    private readonly IncrementalHash _origin = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

    private string Stamp => Path.Combine(outputFolder, "built");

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
        PackTexts(books);
        Note($"{string.Join(' ', _packs.Keys)} {books.Fingerprint} {signs.Version}");
        Note($"{WorkCache.Maker} {WorkCache.HashOf("packer/")} {typeof(PackWriter).Module.ModuleVersionId} {typeof(BrixLib).Module.ModuleVersionId}");
        var origin = Convert.ToHexStringLower(_origin.GetHashAndReset());
        if (!IsPublished(origin))
        {
            var cache = new WorkCache(Path.Combine(outputFolder, "cache"));
            new ArtBuild(books.Art, signs, cache, problems).Build(label => _packs[label]);
            new SoundBuild(books.Sounds, cache, problems).Build(label => _packs[label]);
            if (problems.Count > 0)
            {
                return false;
            }
            Publish();
            cache.Prune();
        }
        // Scripts compare times with this file; what was saved while this ran counts as newer.
        File.WriteAllText(Stamp, origin);
        File.SetLastWriteTimeUtc(Stamp, start);
        return true;
    }

    private string PathOf(AssetBundleName label) => Path.Combine(outputFolder, $"{label}.pack");

    private bool IsPublished(string origin) =>
        File.Exists(Stamp) && File.ReadAllText(Stamp) == origin && _packs.Keys.All(label => File.Exists(PathOf(label)));

    private void Note(string text) => _origin.AppendData(Encoding.UTF8.GetBytes($"{text}\n"));

    private void PackTexts(Books books)
    {
        foreach (var table in books.Tables.MainTables)
        {
            Add(AssetBundleName.CsvConfig, table.Name, table.Text);
        }
        foreach (var table in books.Tables.TextTables)
        {
            Add(AssetBundleName.Localized_Table, table.Name, table.Text);
        }
        foreach (var template in books.Templates.Templates)
        {
            Add(template.Label, template.Name, template.Top.ToString(SaveOptions.DisableFormatting), PackedText.Template);
        }
        foreach (var clip in books.Clips.Clips)
        {
            Add(clip.Label, clip.Name, clip.Text, PackedText.Clip);
        }
        foreach (var material in books.Materials.Materials)
        {
            Add(material.Label, material.Name, material.Text, PackedText.Material);
        }

        void Add(AssetBundleName label, string name, string text, PackedText kind = PackedText.Plain)
        {
            _packs[label].AddText(name, text, kind);
            Note($"{label} {name} {kind} {text}");
        }
    }

    // All packs are written before the first one replaces its predecessor.
    private void Publish()
    {
        var paths = _packs.Keys.ToDictionary(label => label, PathOf);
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
        // Whoever is stopped from here on leaves packs of two runs.
        File.Delete(Stamp);
        foreach (var path in paths.Values)
        {
            File.Move($"{path}.new", path, overwrite: true);
        }
    }
}
