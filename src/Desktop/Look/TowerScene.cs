using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>All towers on the lawn, a little smaller than in a battle, level by level.</summary>
internal static class TowerScene
{
    private const int Levels = 5;
    private const float Scale = 0.84f;
    private const float Left = -8.8f;
    private const float Top = 17;
    private const float RowHeight = 2.5f;

    /// <summary>What holds one cell: in a row at rest, below it in what it does and as it goes.</summary>
    public static void Ground(Stage stage)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 0.2f;
        var things = AssetPacks.Current.Find<Template>("GroundThings")!.Prototype.Children;
        for (var i = 0; i < things.Count; i++)
        {
            var place = new Vector2(-8 + i % 9 * 2, 8 - i / 9 * 6);
            var resting = SceneCopy.Make(things[i], null, active: true, stage.World);
            resting.Position = place;
            var acting = SceneCopy.Make(things[i], null, active: true, stage.World);
            acting.Position = place - new Vector2(0, 1.8f);
            var animator = acting.FindBelow("1")!.Get<Animator>()!;
            animator.Play(animator.Has("bake") ? "bake" : "OpenFire");
            var ending = SceneCopy.Make(things[i], null, active: true, stage.World);
            ending.Position = place - new Vector2(0, 3.6f);
            ending.FindBelow("1")!.SetActive(false);
            ending.FindBelow("end")!.SetActive(true);
        }
    }

    public static void Fill(Stage stage)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 1;
        var place = new Vector2(Left, Top);
        foreach (var tower in AssetPacks.Current.Find<Template>("Towers")!.Prototype.Children)
        {
            var size = tower.Find("shadow")!.Get<SpriteRenderer>()!.Sprite!.Size / Sprite.UnitsPerCell * Scale;
            for (var level = 1; level <= Levels; level++)
            {
                if (place.X + size.X > -Left)
                {
                    place = new Vector2(Left, place.Y - RowHeight);
                }
                var copy = SceneCopy.Make(tower, null, active: true, stage.World);
                copy.Find("1")!.SetActive(false);
                copy.Find($"{level}")!.SetActive(true);
                copy.Scale = new Vector2(Scale);
                copy.Position = place + new Vector2(size.X / 2, -size.Y / 2);
                place.X += size.X + 0.1f;
            }
        }
    }
}
