namespace Desktop.Look;

/// <summary>What ./look can show besides templates, by name. A new scene is one more line and, if it is longer, a class beside this one.</summary>
internal static class Scenes
{
    public static readonly IReadOnlyDictionary<string, Action<Stage>> All = new SortedDictionary<string, Action<Stage>>(StringComparer.Ordinal)
    {
        ["battle"] = static stage => BattleScene.Fill(stage, "ground.meadow"),
        ["battle-farm"] = static stage => BattleScene.Fill(stage, "ground.farm"),
        [BookScene.Name] = BookScene.Fill,
        ["creatures"] = static stage => CreatureScene.Walk(stage, "Mon_"),
        ["creatures-attack"] = static stage => CreatureScene.Play(stage, "Mon_", "attack"),
        ["creatures-end"] = CreatureScene.End,
        ["drawing"] = static stage => stage.World.AddDrawer(new DrawingTrial(stage.World.Screen)),
        ["effects"] = EffectScene.Fill,
        ["ground"] = TowerScene.Ground,
        ["heroes"] = static stage => CreatureScene.Walk(stage, "Hero_"),
        ["heroes-attack"] = static stage => CreatureScene.Play(stage, "Hero_", "attack"),
        ["items"] = ItemScene.Fill,
        ["materials"] = MaterialScene.Fill,
        ["language"] = LanguageScene.Fill,
        ["shots"] = ShotScene.Fill,
        ["text"] = TextScene.Fill,
        ["towers"] = TowerScene.Fill,
    };
}
