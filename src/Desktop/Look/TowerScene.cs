/*
 * Shows tower prototypes from the asset packs without a battle. Fill sets each kind out in five
 * levels, flowing from left to right like words in a line, while Ground uses a fixed grid for what
 * holds one cell and shows each thing three times. Both get their prototypes from LooksOf and
 * place copies through Put, which leaves the prototypes themselves unchanged.
 */
using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Desktop.Look;

/// <summary>All towers on the lawn, smaller than in a battle, level by level.</summary>
internal static class TowerScene
{
    private const int Levels = 5;
    private const float Scale = 0.55f;
    private const float Left = -8.8f;
    private const float Top = 17;
    private const float RowHeight = 2.1f;

    /// <summary>What holds one cell: in a row at rest, below it in what it does and as it goes.</summary>
    public static void Ground(Stage stage)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 0.2f;
        var obstacles = AssetPacks.Current.Find<Template>("RegionThings")!.Prototype.GetAllBelow<TowerLooks>();
        var things = LooksOf(static type => type >= TowerType.GroundCapOneSummoner).Concat(obstacles).ToList();
        for (var i = 0; i < things.Count; i++)
        {
            // Nine to a row, with 6 between rows because each thing takes three places one below
            // the other: i = 10 rests at (-6, 7), acts at 5.2 and vanishes at 3.4.
            var place = new Vector2(-8 + i % 9 * 2, 13 - i / 9 * 6);
            Put(stage, things[i], place, 1);
            var animator = Put(stage, things[i], place - new Vector2(0, 1.8f), 1).Body.Get<Animator>()!;
            // Things that have a clip named "bake" play it; the others play "OpenFire".
            animator.Play(animator.Has("bake") ? "bake" : "OpenFire");
            Put(stage, things[i], place - new Vector2(0, 3.6f), 1).Vanish(static () => { }, static () => { });
        }
    }

    public static void Fill(Stage stage)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 1;
        var place = new Vector2(Left, Top);
        foreach (var looks in LooksOf(static type => type < TowerType.GroundCapOneSummoner))
        {
            // Taken from the prototype's collider and shrunk by hand, since the copy is scaled
            // only after Put.
            var size = looks.Get<BoxCollider>()!.Size * Scale;
            for (var level = 1; level <= Levels; level++)
            {
                // Checked before placing: a tower that would reach beyond 8.8, the mirror of the
                // left edge, starts the next row. The levels of one kind may therefore be split
                // over two rows.
                if (place.X + size.X > -Left)
                {
                    place = new Vector2(Left, place.Y - RowHeight);
                }
                // The running place is the upper left corner, but a tower is positioned by its
                // middle, hence half the size to the right and down.
                Put(stage, looks, place + new Vector2(size.X / 2, -size.Y / 2), level).Object.Scale = new Vector2(Scale);
                place.X += size.X + 0.1f;
            }
        }
    }

    /// <summary>A tower by the name of its kind, without a battle around it.</summary>
    public static TowerLooks Put(Stage stage, TowerType type, Vector2 place, int level) =>
        Put(stage, LooksOf(other => other == type).First(), place, level);

    public static TowerLooks Put(Stage stage, TowerLooks prototype, Vector2 place, int level)
    {
        var looks = SceneCopy.Make(prototype.Object, null, active: true, stage.World).Get<TowerLooks>()!;
        looks.Object.Position = place;
        looks.ShowLevel(level);
        return looks;
    }

    // Some kinds have two.
    private static IEnumerable<TowerLooks> LooksOf(Func<TowerType, bool> isMeant) => Enum.GetValues<TowerType>().Where(isMeant)
        .SelectMany(static type => AssetPacks.Current.Find<Template>($"Tower_{type}")?.Prototype.GetAllBelow<TowerLooks>() ?? []);
}
