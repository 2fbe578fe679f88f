using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Reads every template exactly as the game does, and looks for what only shows on the screen.</summary>
public sealed class TemplateCheck(IAssetFinder assets, IReadOnlySet<string> textKeys, Problems problems)
{
    private readonly World _world = new();

    public void Run(TemplateBook.Entry template)
    {
        var reader = new TemplateReader(assets, _world);
        reader.Read(template.Name, template.Top);
        foreach (var problem in reader.Problems)
        {
            problems.Add(problem);
        }
        CheckNames(template.Top);
        foreach (var text in template.Top.Descendants(nameof(Label)))
        {
            CheckFixedText(text);
        }
        foreach (var key in template.Top.Descendants("LocalizedText").Attributes("guid").Where(x => !textKeys.Contains(x.Value)))
        {
            problems.Add(new TemplateProblem(TemplateSource.Of(key), $"There is no text '{key.Value}'. Add it to a file in texts/screens."));
        }
    }

    // Code may fill in the text of an object that it can find by a name; any other stays as it is written here.
    private void CheckFixedText(XElement text)
    {
        var owner = text.Parent!;
        var isFixed = owner.Attribute("name") is null && owner.Element("LocalizedText") is null;
        if (isFixed && text.Attribute("text") is { } words && words.Value.Any(char.IsLetter))
        {
            problems.Add(new TemplateProblem(TemplateSource.Of(words),
                $"'{words.Value}' would show in every language. Add <LocalizedText guid=\"...\"/> beside it, "
                + "or name the object if code fills it in."));
        }
    }

    // Of two neighbours with one name a path finds only the first. Repeated widgets may share the name that the widget gives.
    private void CheckNames(XElement parent)
    {
        var known = new Dictionary<string, TemplateSource>();
        foreach (var child in parent.Elements("Object"))
        {
            if (child.Attribute("name") is { } name)
            {
                var source = TemplateSource.Of(name);
                if (!known.TryAdd(name.Value, source) && !ReferenceEquals(known[name.Value], source))
                {
                    problems.Add(new TemplateProblem(source, $"There are two objects '{name.Value}' side by side. Rename one."));
                }
            }
            CheckNames(child);
        }
    }
}
