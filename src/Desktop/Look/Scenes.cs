namespace Desktop.Look;

/// <summary>What ./look can show besides templates, by name. A new scene is one more line and, if it is longer, a class beside this one.</summary>
static class Scenes
{
    public static readonly IReadOnlyDictionary<string, Action<Stage>> All = new SortedDictionary<string, Action<Stage>>(StringComparer.Ordinal)
    {
        ["animation"] = AnimationScene.Fill,
        ["creatures"] = CreatureScene.Walk,
        ["creatures-attack"] = CreatureScene.Attack,
        ["creatures-end"] = CreatureScene.End,
        ["drawing"] = static stage => stage.World.AddDrawer(new DrawingTrial(stage.World.Screen)),
        ["materials"] = MaterialScene.Fill,
        ["language"] = LanguageScene.Fill,
        ["text"] = TextScene.Fill,
        ["world"] = WorldScene.Fill,
    };
}
