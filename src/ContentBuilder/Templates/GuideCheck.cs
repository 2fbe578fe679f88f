using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Looks for all that guides and the news of opened parts point at: the screen, its member, the object at its path. In the game a wrong
/// name would end the lesson.
/// </summary>
public sealed class GuideCheck(IAssetFinder assets, TemplateBook templates, Problems problems)
{
    private readonly TemplateReader _reader = new(assets, new World());
    private readonly Dictionary<string, SceneObject?> _screens = [];

    public void Run(IEnumerable<TableText> tables)
    {
        TableStore rows = new(new Silence());
        rows.Load(tables.Where(static table => table.Name is nameof(CsvGuideStep) or nameof(CsvFeatureUnlock)));
        foreach (var step in rows.Rows<CsvGuideStep>())
        {
            Check(step, step.PageTarget, step.TargetField, step.NodePath);
        }
        foreach (var feature in rows.Rows<CsvFeatureUnlock>())
        {
            Check(feature, feature.PageTarget, feature.TargetField, feature.NodePath);
        }
    }

    private void Check(CsvDataBase row, string page, string field, string path)
    {
        if (FindScreen(page) is not { } screen)
        {
            Report($"There is no screen '{page}'.");
            return;
        }
        if (field.Length > 0 && screen.Get<UiBase>() is { } ui && GuideUiLocator.MemberOf(ui.GetType(), field) is null)
        {
            Report($"{ui.GetType().Name} has no member '{field}'.");
        }
        if (path.Length > 0 && screen.Find(path) is null)
        {
            Report($"{page} has no object '{path}'.");
        }

        void Report(string what) => problems.Add(new Place($"tables/{row.GetType().Name}.csv", 0), $"Row {row.ID} points at nothing. {what}");
    }

    private SceneObject? FindScreen(string name)
    {
        if (!_screens.TryGetValue(name, out var screen))
        {
            var entry = templates.Templates.FirstOrDefault(template => template.Name == name);
            _screens.Add(name, screen = entry is null ? null : _reader.Read(entry.Name, entry.Top)?.Prototype);
        }
        return screen;
    }

    /// <summary>Whoever reads the tables for their own sake has told everything.</summary>
    private sealed class Silence : ITableLog
    {
        public void Warn(string message) { }

        public void Error(string message) { }
    }
}
