using System.Numerics;
using System.Xml.Linq;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Lays out the words of the guide in every language, over the screens that they speak of: they must stay on the smallest screen and
/// beside what the player should tap. Where code has to look for that first, only the playthrough tests know the place.
/// </summary>
public sealed class GuideTextCheck
{
    private const string Bubble = "tip";

    /// <summary>The corners around the hole.</summary>
    private const float Frame = 14;

    /// <summary>What decides about places and sizes. Everything else would want the whole game.</summary>
    private static readonly HashSet<string> _layouts =
    [
        "Object", nameof(RowLayout), nameof(ColumnLayout), nameof(GridLayout), nameof(LayoutSize), nameof(FitContent), nameof(Label),
    ];

    private readonly TemplateBook _templates;
    private readonly TemplateReader _reader;
    private readonly World _world = new();
    private readonly SceneObject _canvas;
    private readonly Dictionary<string, SceneObject> _screens = [];

    public GuideTextCheck(IAssetFinder assets, TemplateBook templates)
    {
        _templates = templates;
        _reader = new TemplateReader(assets, _world);
        _canvas = new SceneObject("Canvas", null, active: true, _world);
        _canvas.Add<Box>().ExtraSize = Template.DesignSize;
        _world.Fonts.WholeWords = LocalizedUtil.WholeWords;
    }

    /// <summary>One sentence for each language in which the words have no room.</summary>
    public IEnumerable<string> Run(CsvGuideStep step, LocalizedRow words)
    {
        var bubble = Screen(UiConfig.UiGuideMask.name).Find(Bubble)!;
        var label = bubble.GetBelow<Label>()!;
        bubble.SetActive(true);
        bubble.Box!.Offset = step.TipTextPos;
        var hole = FindHole(step);
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            _world.Fonts.Preferred = LocalizedUtil.FontOf(language);
            label.Text = words.GetText(language);
            _world.Layout.Rebuild(bubble);
            var area = AreaOf(bubble);
            if (area.Cut(AreaOf(_canvas)) != area)
            {
                yield return $"Its words leave the screen in {language}.";
            }
            if (hole is { } tapped && area.Cut(tapped) is { Width: > 0, Height: > 0 })
            {
                yield return $"Its words lie over what they speak of in {language}.";
            }
        }
    }

    private Rect? FindHole(CsvGuideStep step)
    {
        if (step.TargetField.StartsWith("Get", StringComparison.Ordinal) || Screen(step.PageTarget).Find(step.NodePath) is not { } target)
        {
            return null;
        }
        var bounds = AreaOf(target);
        var size = (step.MaskSize == Vector2.Zero ? bounds.Size : step.MaskSize) + new Vector2(2 * Frame);
        var corner = bounds.Centre + step.MaskOffset - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private SceneObject Screen(string name)
    {
        if (!_screens.TryGetValue(name, out var screen))
        {
            XElement top = new(_templates.Templates.First(template => template.Name == name).Top);
            top.Descendants().Where(static element => !_layouts.Contains(element.Name.LocalName)).ToList().ForEach(static element => element.Remove());
            screen = _reader.Read(name, top).Make(_canvas, active: true);
            _world.Layout.Rebuild(screen);
            _screens.Add(name, screen);
        }
        return screen;
    }

    private Rect AreaOf(SceneObject part)
    {
        var area = part.Box!.Rect;
        return Rect.FromCorners(_canvas.ToLocal(part.ToWorldPoint(area.Min)), _canvas.ToLocal(part.ToWorldPoint(area.Max)));
    }
}
