using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>The look-book: every widget, the four languages, all materials and everybody who walks, together on one sheet.</summary>
internal static class BookScene
{
    public const string Name = "book";

    public static readonly (int Width, int Height) Size = (1440, 3920);

    public static void Fill(Stage stage)
    {
        // Cells are as large as in a battle, in a picture that is higher.
        stage.Camera.HalfHeight *= stage.Canvas.Box!.Size.Y / Template.DesignSize.Y;
        var ground = new SceneObject("ground", world: stage.World).Add<MeshRenderer>();
        ground.Order = short.MinValue;
        ground.Mesh.AddRect(null, new Rect(-100, -100, 200, 200), default, Colour.Parse("#84c766").Packed);

        var kit = AssetPacks.Current.Find<Template>("kit")!;
        kit.Make(stage.AddPart(Vector2.Zero, kit.Prototype.Box!.ExtraSize.Y).Canvas, active: true);
        var height = Template.DesignSize.Y;
        MaterialScene.Fill(stage.AddPart(new Vector2(0, 1440), height));
        CreatureScene.Walk(stage.AddPart(new Vector2(360, 0), height), "Mon_");
        CreatureScene.Walk(stage.AddPart(new Vector2(360, 625), height), "Hero_");
        TextScene.Fill(stage.AddPart(new Vector2(360, 1245), height));
    }
}
