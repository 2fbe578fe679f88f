using System.Xml.Linq;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>One run: reads all content, checks it, and puts new packs in place when nothing is wrong.</summary>
public sealed class ContentBuild(string contentFolder, string outputFolder, string signsFolder, Problems problems)
{
    readonly Dictionary<AssetBundleName, PackWriter> _packs = [];

    string StampPath => Path.Combine(outputFolder, "built");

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
        var tables = TableContent.InFolder(contentFolder);
        BuildTables(tables);
        var art = new ArtBook(content, signs, problems);
        var sounds = new SoundBook(content, problems);
        BuildTemplates(new TemplateBook(content, art, problems), art, sounds, tables.ScreenTexts);
        if (problems.Count == 0)
        {
            new ArtBuild(art, signs, cache, problems).Build(label => _packs[label]);
            new SoundBuild(sounds, cache, problems).Build(label => _packs[label]);
        }
        if (problems.Count > 0)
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

    void BuildTables(TableContent tables)
    {
        foreach (var problem in tables.Problems)
        {
            problems.Add(new Place(problem.File, problem.Line), problem.Message);
        }
        foreach (var table in tables.MainTables)
        {
            _packs[AssetBundleName.CsvConfig].AddText(table.Name, table.Text);
        }
        foreach (var table in tables.TextTables)
        {
            _packs[AssetBundleName.Localized_Table].AddText(table.Name, table.Text);
        }
    }

    void BuildTemplates(TemplateBook templates, ArtBook art, SoundBook sounds, IReadOnlySet<string> textKeys)
    {
        ComponentTypes.Register(typeof(AssetBundleManager).Assembly);
        var check = new TemplateCheck(new NamedAssets(art, sounds, templates), textKeys, problems);
        foreach (var template in templates.Templates)
        {
            check.Run(template);
            _packs[template.Label].AddTemplate(template.Name, template.Top.ToString(SaveOptions.DisableFormatting));
        }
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
