/*
 * Loads the guide steps, the feature rows and their texts into a table store of its own and holds
 * each row against the screens. Check looks for the screen, its member and its object, and
 * GuideTextCheck then lays out the words of a step. All findings go through Report to the shared
 * problems. Screens are read when first asked for and kept for later rows.
 */
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Looks for all that guides and the news of opened parts point at: the screen, its member, the object at its path. In the game a wrong
/// name would end the lesson. What the guide says about them must have room beside them.
/// </summary>
public sealed class GuideCheck(IAssetFinder assets, TemplateBook templates, Problems problems)
{
    private readonly TemplateReader _reader = new(assets, new World());
    private readonly Dictionary<string, SceneObject?> _screens = [];

    public void Run(TableContent content)
    {
        // Loads only the tables needed here, with a log that swallows what TableStore would say
        // about them.
        TableStore rows = new(new Silence());
        rows.Load(content.MainTables.Where(static table => table.Name is nameof(CsvGuideStep) or nameof(CsvFeatureUnlock)));
        rows.Load(content.TextTables.Where(static table => table.Name == nameof(CsvLocalizedTable)));
        var words = rows.Rows<CsvLocalizedTable>().ToDictionary(static text => text.Guid);
        GuideTextCheck texts = new(assets, templates);
        foreach (var step in rows.Rows<CsvGuideStep>())
        {
            Check(step, step.PageTarget, step.TargetField, step.NodePath);
            // GuideTextCheck takes for granted that the screen exists and would throw without it,
            // so a step with a wrong screen is left out here. Check has reported it already. A
            // step without a text row is passed over too.
            if (FindScreen(step.PageTarget) != null
                && words.TryGetValue(CsvDataBase.TextKey(nameof(CsvGuideStep), nameof(CsvGuideStep.DialogText_L), step.ID), out var said))
            {
                foreach (var problem in texts.Run(step, said))
                {
                    Report(step, problem);
                }
            }
        }
        foreach (var feature in rows.Rows<CsvFeatureUnlock>())
        {
            Check(feature, feature.PageTarget, feature.TargetField, feature.NodePath);
        }
    }

    private void Check(CsvDataBase row, string page, string field, string path)
    {
        // Without a screen there is nothing to search for the member or the path, so one report is
        // enough.
        if (FindScreen(page) is not { } screen)
        {
            Report(row, $"Points at nothing. There is no screen '{page}'.");
            return;
        }
        // An empty field or path means that the row does not point that far, and is no mistake.
        if (field.Length > 0 && screen.Get<UiBase>() is { } ui && GuideUiLocator.MemberOf(ui.GetType(), field) is null)
        {
            Report(row, $"Points at nothing. {ui.GetType().Name} has no member '{field}'.");
        }
        if (path.Length > 0 && screen.Find(path) is null)
        {
            Report(row, $"Points at nothing. {page} has no object '{path}'.");
        }
    }

    private void Report(CsvDataBase row, string what) => problems.Add(new Place($"tables/{row.GetType().Name}.csv", 0), $"Row {row.ID}: {what}");

    private SceneObject? FindScreen(string name)
    {
        if (!_screens.TryGetValue(name, out var screen))
        {
            var entry = templates.Templates.FirstOrDefault(template => template.Name == name);
            // A null is kept as well, so a name that leads nowhere is not looked up again for each
            // row.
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
