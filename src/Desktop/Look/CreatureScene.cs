/*
 * Builds a table of figures with one row for each creature of a family and eight columns. Walk,
 * Play and End differ only in the function they hand to Fill, which readies one copy and returns
 * its Figure. Fill then uses the size of that figure to scale the copy and places it in the grid.
 * HeightOf counts the same names, so a caller can reserve the room before anything is made.
 */
using System.Numerics;
using Engine;
using Tables;

namespace Desktop.Look;

/// <summary>All monsters or heroes in rows: the way they walk from each side, or one of their states in eight moments.</summary>
internal static class CreatureScene
{
    private const int Columns = 8;
    private const float Width = 2.2f;
    private const float Height = 2.1f;

    /// <summary>
    /// The column serves twice, as the index into Directions and as the moment of the clip.
    /// </summary>
    public static void Walk(Stage stage, string family) => Fill(stage, family, (creature, column) =>
    {
        var body = creature.Find("body")!;
        body.Get<SpriteRenderer>()!.Sprite = body.Get<TurningFigure>()!.Directions[column];
        return Play(body, "walk", column);
    });

    public static void Play(Stage stage, string family, string state) =>
        Fill(stage, family, (creature, column) => Play(creature.Find("body")!, state, column));

    public static void End(Stage stage)
    {
        // The first row gives the column names, and Skip(2) drops it with the row after it. A
        // PrefabName that occurs twice would make ToDictionary throw.
        var table = CsvText.ParseCSV(((TextAsset)AssetPacks.Current.Open("CsvConfig")!.Find("CsvMonster")!).Text);
        var (name, ending) = (Array.IndexOf(table[0], "PrefabName"), Array.IndexOf(table[0], "DeadAnimation"));
        var endings = table.Skip(2).ToDictionary(row => row[name], row => int.Parse(row[ending]));
        Fill(stage, "Mon_", (creature, column) =>
        {
            creature.Find("body")!.SetActive(false);
            creature.Find("end")!.SetActive(true);
            var animator = creature.Find("end")!.GetBelow<Animator>()!;
            animator.Set("DeadID", endings[creature.Name]);
            return Hold(animator, column);
        });
    }

    /// <summary>Of all rows of a family, in canvas units.</summary>
    public static float HeightOf(string family) => NamesOf(family).Count() * Height * Sprite.UnitsPerCell;

    private static IEnumerable<string> NamesOf(string family) =>
        AssetPacks.Current.Open("Battle")!.TemplateNames.Where(name => name.StartsWith(family, StringComparison.Ordinal));

    private static void Fill(Stage stage, string family, Func<SceneObject, int, Figure> show)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 1;
        // Length goes before spelling, so that a name ending in 2 comes before one ending in 10.
        var creatures = NamesOf(family)
            .OrderBy(name => name.Length)
            .ThenBy(name => name, StringComparer.Ordinal)
            .Select(name => AssetPacks.Current.Find<Template>(name)!)
            .ToList();
        for (var row = 0; row < creatures.Count; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var creature = creatures[row].Make(stage.Place, active: true);
                var figure = show(creature, column);
                // Figures larger than 64 shrink to that, one of 128 to half; smaller ones keep
                // their size.
                creature.Scale = new Vector2(MathF.Min(1, 64 / figure.Size));
                // Centres the grid: columns run from -7.7 to 7.7, and three rows lie at 2.1, 0 and
                // -2.1.
                creature.Position = new Vector2((column - (Columns - 1) / 2f) * Width, ((creatures.Count - 1) / 2f - row) * Height);
            }
        }
    }

    private static Figure Play(SceneObject shown, string state, int moment)
    {
        var animator = shown.GetBelow<Animator>()!;
        animator.Play(state);
        return Hold(animator, moment);
    }

    private static Figure Hold(Animator animator, int moment)
    {
        Stage.Hold(animator, moment, Columns);
        return animator.Get<Figure>()!;
    }
}
