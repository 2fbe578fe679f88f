/*
 * Copies every animator below the Shots prototype eight times for each of its states and holds
 * each copy at its own moment, one state to a row.
 */
using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Everything that flies, hits and shines, each in eight moments of its clips.</summary>
internal static class EffectScene
{
    private const int Moments = 8;
    private const int Rows = 27;
    private const float CellWidth = 1.12f;
    private const float CellHeight = 1.3f;

    public static void Fill(Stage stage)
    {
        stage.AddGround("ground.meadow");
        stage.Seconds = 1;
        var row = 0;
        foreach (var animator in AssetPacks.Current.Find<Template>("Shots")!.Prototype.GetAllBelow<Animator>())
        {
            foreach (var state in animator.States)
            {
                for (var moment = 0; moment < Moments; moment++)
                {
                    var shot = SceneCopy.Make(animator.Object, null, active: true, stage.World);
                    // Whole-number division starts a new block after 27 rows: row 27 begins at the
                    // top again, 8 * 1.12 = 8.96 further right.
                    shot.Position = new Vector2(-8.4f + (row / Rows * Moments + moment) * CellWidth, 17 - row % Rows * CellHeight);
                    shot.Scale = new Vector2(MathF.Min(1, CellHeight * Sprite.UnitsPerCell / shot.Get<Figure>()!.Size));
                    var played = shot.Get<Animator>()!;
                    played.Play(state.Name);
                    Stage.Hold(played, moment, Moments);
                }
                // Counts on across animators, so the states of the next one follow directly below.
                row++;
            }
        }
    }
}
