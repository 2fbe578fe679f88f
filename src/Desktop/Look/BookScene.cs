using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>The look-book: every widget, the four languages, all materials and everybody who walks, together on one sheet.</summary>
internal static class BookScene
{
    public const string Name = "book";

    private static readonly string[] Families = ["Mon_", "Hero_"];

    /// <summary>Two columns of parts, each half as large as alone. The last one of each is as high as a screen.</summary>
    public static (int Width, int Height) Size =>
        (1440, (int)(MathF.Max(Kit.Prototype.Box!.ExtraSize.Y, Families.Sum(CreatureScene.HeightOf)) + Template.DesignSize.Y));

    private static Template Kit => AssetPacks.Current.Find<Template>("kit")!;

    public static void Fill(Stage stage)
    {
        var ground = new SceneObject("ground", world: stage.World).Add<MeshRenderer>();
        ground.Order = short.MinValue;
        ground.Mesh.AddRect(null, new Rect(-100, -100, 200, 200), default, Colour.Parse("#84c766").Packed);

        var left = Vector2.Zero;
        Kit.Make(AddBelow(ref left, Kit.Prototype.Box!.ExtraSize.Y).Canvas, active: true);
        MaterialScene.Fill(AddBelow(ref left, Template.DesignSize.Y));
        var right = new Vector2(360, 0);
        foreach (var family in Families)
        {
            CreatureScene.Walk(AddBelow(ref right, CreatureScene.HeightOf(family)), family);
        }
        TextScene.Fill(AddBelow(ref right, Template.DesignSize.Y));

        Stage AddBelow(ref Vector2 corner, float height)
        {
            var part = stage.AddPart(corner, height);
            corner.Y += height * Stage.PartScale;
            return part;
        }
    }
}
