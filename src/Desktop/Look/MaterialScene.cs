/*
 * Lays out a grid in which a column is a moment and a row is a subject, so that one still picture
 * shows effects which otherwise need time. Fill turns the column into a fraction from 0 to 1 and
 * feeds it to the flash, the shine, the flow and the dissolve. Shine and Flow make a new material
 * per call, which lets neighbouring columns hold different progress. AddWithPlaces then builds a
 * mesh by hand for those materials, and the line is drawn last, outside the grid.
 */
using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>Every material at several moments: white flash, sweeping shine, flow, crumbs; and lines.</summary>
internal static class MaterialScene
{
    private const int Moments = 4;

    public static void Fill(Stage stage)
    {
        stage.AddGround("bg.wall");
        for (var i = 0; i < Moments; i++)
        {
            var x = -6.3f + i * 4.2f;
            // With four moments this gives 0, 1/3, 2/3 and 1. The divisor is one less than the
            // count so that the last column reaches the end; a single moment would divide 0 by 0
            // and give NaN.
            var amount = i / (Moments - 1f);

            stage.AddSprite("hero.big", new Vector2(x, 11)).Flash = amount;

            AddWithPlaces(stage, "chest3.big", new Vector2(x, 5), Shine(amount));
            AddWithPlaces(stage, "btn.gold.l", new Vector2(x, 0), Shine(amount));
            AddWithPlaces(stage, "btn.blue.l", new Vector2(x, -5), Flow(amount));

            var leaving = stage.AddSprite("hero.big", new Vector2(x, -10));
            leaving.Material = AssetPacks.Current.Find<Material>("Dissolve");
            leaving.MaterialValue = 1 - amount * 0.8f;
        }
        var line = new SceneObject("line", stage.Place, world: stage.World).Add<LineRenderer>();
        // Its points are places of the world, also on a sheet with others.
        var scale = stage.Place?.Scale.X ?? 1;
        line.Width = 0.4f * scale;
        line.Colour = Colour.Parse("#8fe4ff");
        foreach (var point in (ReadOnlySpan<Vector2>)[new(-7, -15), new(-4, -14), new(-3, -16), new(0, -14), new(1, -16), new(1.5f, -14), new(7, -15)])
        {
            line.Points.Add(line.Object.WorldPosition + point * scale);
        }
    }

    private static Material Shine(float progress)
    {
        var material = new Material("UI/SweepShine");
        material.Set("_ShineProgress", progress);
        material.Set("_ShineColor", new Colour(1, 0.96f, 0.72f));
        material.Set("_ShineIntensity", 0.75f);
        material.Set("_ShineWidth", 0.14f);
        material.Set("_ShineAngle", -22);
        return material;
    }

    private static Material Flow(float offset)
    {
        var material = new Material("UI/UvFlow");
        material.Set("_FlowTex", Stripes());
        material.Set("_FlowColor", Colour.White);
        material.Set("_FlowOffset", new Vector4(offset, 0, 0, 0));
        material.Set("_FlowTiling", new Vector4(3, 3, 0, 0));
        material.Set("_FlowUvRect", new Vector4(0, 0, 1, 1));
        material.Set("_FlowRotation", 30);
        material.Set("_FlowIntensity", 0.4f);
        material.Set("_MaskByGraphicAlpha", 1);
        material.Set("_ShowOriginalImage", 1);
        return material;
    }

    // These shaders want to know where in the picture each corner lies.
    private static void AddWithPlaces(Stage stage, string name, Vector2 position, Material material)
    {
        var sprite = AssetPacks.Current.Find<Sprite>(name)!;
        var renderer = new SceneObject(name, stage.Place, world: stage.World) { Position = position }.Add<MeshRenderer>();
        renderer.Material = material;
        renderer.Mesh.AddRect(sprite.Texture, sprite.Area, sprite.Uv, Colour.White.Packed);
        var corners = renderer.Mesh.Vertices;
        // The corners exist only after AddRect has run, and their order there decides which place
        // belongs to which. Corner 0 stays as AddRect left it.
        corners[1].Extra = new Vector2(0, 1);
        corners[2].Extra = new Vector2(1, 1);
        corners[3].Extra = new Vector2(1, 0);
    }

    private static Texture Stripes()
    {
        const int size = 64;
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            // Only the column, i % size, enters the sine, so rows are alike and the stripes stand
            // upright. One full wave spans the 64 pixels, which lets the tiles join without a
            // seam: column 0 gives 127, column 16 gives 255, column 48 gives 0. Alpha gets the
            // same value as the colours.
            pixels.AsSpan(i * 4, 4).Fill((byte)(127.5f + 127.5f * MathF.Sin(i % size * MathF.Tau / size)));
        }
        return new Texture("stripes", size, size, pixels);
    }
}
