using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Each clip of the sample figures in eight moments, one row each.</summary>
static class AnimationScene
{
    const int Moments = 8;

    public static void Fill(Stage stage)
    {
        stage.AddSprite("ground.meadow", Vector2.Zero).Order = short.MinValue;
        stage.Seconds = 1;
        var sample = AssetPacks.Current.Find<Template>("AnimatedFigures")!.Prototype;
        var row = 0;
        foreach (var animator in sample.GetAllBelow<Animator>())
        {
            foreach (var state in animator.States)
            {
                for (var moment = 0; moment < Moments; moment++)
                {
                    var figure = SceneCopy.Make(animator.Object, null, active: true, stage.World);
                    figure.Position = new Vector2(-7.7f + moment * 2.2f, 7 - row * 3);
                    figure.Scale = new Vector2(0.6f);
                    var played = figure.Get<Animator>()!;
                    played.Play(state.Name);
                    // After the second that passes before the picture each copy has come to its own moment.
                    played.Speed = state.Clip!.Seconds * moment / (state.Clip.Loops ? Moments : Moments - 1);
                }
                row++;
            }
        }
    }
}
