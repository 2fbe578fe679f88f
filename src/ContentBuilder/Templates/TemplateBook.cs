/*
 * Collects the widgets, fills them into the templates and keeps the results by name. The
 * constructor does all the work, and its order matters: widgets from rigs, figures and files come
 * first, then screens and objects, which use them, and at last the maps, which need names from a
 * finished template. Mistakes in the files' form go to the shared problems and the work goes on
 * with the next file. Afterwards the book is only read, through Templates and Has.
 */
using System.Xml;
using System.Xml.Linq;
using Game;

namespace ContentBuilder;

/// <summary>The screens and objects of the content folder with their widgets filled in.</summary>
public sealed class TemplateBook
{
    /// <summary>A template as the game will read it.</summary>
    public sealed record Entry(AssetBundleName Label, string Name, string File, XElement Top);

    private readonly ContentFolder _content;
    private readonly Problems _problems;
    /// <summary>
    /// Both are keyed by bare name, and the first to take a name keeps it. Capitals count.
    /// </summary>
    private readonly Dictionary<string, (Place Where, XElement Top)> _widgets = [];
    private readonly Dictionary<string, Entry> _templates = [];

    /// <param name="towers">The rows of CsvTower, which maps name.</param>
    public TemplateBook(ContentFolder content, ArtBook art, IReadOnlySet<int> towers, Problems problems)
    {
        _content = content;
        _problems = problems;
        // Rigs and figures go in before the widget files, so when names clash the file is the one
        // reported and left out.
        foreach (var rig in art.Rigs)
        {
            AddWidget(rig.Where, rig.Name, RigWidget.Make(rig));
        }
        foreach (var figure in art.Figures)
        {
            AddWidget(figure.Where, figure.Name, FigureWidget.Make(figure));
        }
        foreach (var file in content.Find("widgets", "*.xml"))
        {
            ReadWidget(file);
        }
        foreach (var file in content.Find("screens", "*.xml"))
        {
            ReadTemplate(file, AssetBundleName.Common);
        }
        foreach (var file in content.Find("objects", "*.xml"))
        {
            ReadTemplate(file, AssetBundleName.Battle);
        }
        // Has to wait for the screens and objects, because NamesIn looks among the templates read
        // so far.
        var maps = new MapReader(content, towers, NamesIn("RegionThings"), problems);
        foreach (var file in content.Find("maps", "*.txt"))
        {
            Add(file, AssetBundleName.GameMap, RigWidget.WithSource(maps.Read(file), new Place(file, 1)));
        }
    }

    public IReadOnlyCollection<Entry> Templates => _templates.Values;

    public bool Has(string name) => _templates.ContainsKey(name);

    private void ReadWidget(string file)
    {
        if (Parse(file) is not { } top)
        {
            return;
        }
        // Defaults may stand beside the Object, but a second Object or any other element turns the
        // widget down. Templates that use it will then not find it.
        if (top.Name.LocalName != "Widget" || top.Elements("Object").Count() != 1
            || top.Elements().Any(x => x.Name.LocalName is not ("Object" or "Defaults")))
        {
            _problems.Add(new Place(file, 1), "A widget file is a Widget element with its arguments as attributes, around Defaults and one Object.");
        }
        else
        {
            AddWidget(new Place(file, 1), NameOf(file), top);
        }
    }

    private void AddWidget(Place where, string name, XElement top)
    {
        if (!_widgets.TryAdd(name, (where, top)))
        {
            _problems.Add(where, $"There is a widget '{name}' in {_widgets[name].Where} too. Rename one.");
        }
    }

    private void ReadTemplate(string file, AssetBundleName usualLabel)
    {
        if (Parse(file) is not { } top)
        {
            return;
        }
        if (top.Name.LocalName is not ("Object" or "Use"))
        {
            _problems.Add(new Place(file, 1), "A template is one Object, or one Use of a widget.");
            return;
        }
        // Each template gets a new expander, so the problems read below belong to this file alone.
        // An unknown widget is answered with null.
        var expander = new WidgetExpander(name => _widgets.TryGetValue(name, out var widget) ? widget.Top : null);
        top = expander.Expand(top);
        foreach (var problem in expander.Problems)
        {
            _problems.Add(problem);
        }
        // The template is added even if the expander had problems, so that its name is still known
        // to whoever asks for it.
        Add(file, usualLabel, top);
    }

    private void Add(string file, AssetBundleName usualLabel, XElement top)
    {
        // The folder does not count in the name: "screens/Shop.xml" and "objects/Shop.xml" would
        // clash, and the screen, read first, would stay.
        var entry = new Entry(ContentFolder.LabelOf(file, usualLabel), NameOf(file), file, top);
        if (!_templates.TryAdd(entry.Name, entry))
        {
            _problems.Add(new Place(file, 1), $"There is a template '{entry.Name}' in {_templates[entry.Name].File} too. Rename one.");
        }
    }

    /// <summary>
    /// Takes only the objects directly below the top, after widgets were filled in. Without such a
    /// template the set is empty.
    /// </summary>
    private HashSet<string> NamesIn(string template) =>
        _templates.TryGetValue(template, out var entry) ? [.. entry.Top.Elements("Object").Attributes("name").Select(name => name.Value)] : [];

    private XElement? Parse(string file)
    {
        try
        {
            // Only broken XML is caught and becomes a problem with its line; the null tells the
            // caller to skip the file. Any other error, such as one in reading, goes up.
            return TemplateSource.Parse(file, _content.ReadText(file));
        }
        catch (XmlException error)
        {
            _problems.Add(new Place(file, error.LineNumber), error.Message);
            return null;
        }
    }

    private static string NameOf(string file) => Path.GetFileNameWithoutExtension(file);
}
