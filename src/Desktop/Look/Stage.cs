using System.Numerics;
using Engine;
using Game;

namespace Desktop.Look;

/// <summary>A world of its own for one picture, with the usual camera and canvas, to be filled by a scene.</summary>
internal sealed class Stage
{
    public const float PartScale = 0.5f;

    public Stage(World world, ManualTime time)
    {
        (World, Time) = (world, time);
        MainScene.Fill(world);
        Canvas = world.Find("Canvas")!;
    }

    private Stage(Stage sheet, SceneObject place, SceneObject canvas)
    {
        (World, Time) = (sheet.World, sheet.Time);
        Place = place;
        Canvas = canvas;
    }

    public World World { get; }

    /// <summary>The clock of its world.</summary>
    public ManualTime Time { get; }

    /// <summary>What things of the world stand on; null when the scene has the whole picture.</summary>
    public SceneObject? Place { get; }

    public SceneObject Canvas { get; }

    public Camera Camera => World.Find("MainCamera")!.Get<Camera>()!;

    /// <summary>Seconds that pass before the picture, for screens that move in first.</summary>
    public float Seconds { get; set; } = 1;

    /// <summary>Shows a template: screens fill the canvas before the hall, things of the world stand large in the middle of the meadow.</summary>
    public SceneObject Show(Template template)
    {
        if (template.Prototype.Box is not null)
        {
            AddGround("bg.hall");
            var screen = template.Make(Canvas, active: true);
            PersianTmpTextInstaller.Ensure(screen);
            // It waits for a level.
            screen.Get<ComItemTower>()?.SetVisible(0);
            return screen;
        }
        AddGround("ground.meadow");
        Camera.HalfHeight = 6;
        var shown = template.Make(null, active: true);
        shown.Position = Vector2.Zero;
        return shown;
    }

    public SpriteRenderer AddSprite(string name, Vector2 position)
    {
        var sprite = new SceneObject(name, Place, world: World) { Position = position }.Add<SpriteRenderer>();
        sprite.Sprite = AssetPacks.Current.Find<Sprite>(name);
        return sprite;
    }

    /// <summary>The picture behind everything, unless the scene is a part of a sheet.</summary>
    public void AddGround(string name)
    {
        if (Place is null)
        {
            AddSprite(name, Vector2.Zero).Order = short.MinValue;
        }
    }

    /// <summary>A place for another scene, half as large. It counts in canvas units from the upper left corner.</summary>
    public Stage AddPart(Vector2 corner, float height)
    {
        var size = new Vector2(Template.DesignSize.X, height);
        var canvas = AddBox(Canvas, Rect.FromCorners(corner, corner + size));
        canvas.Scale = new Vector2(PartScale);
        var middle = corner + size * PartScale / 2 - Canvas.Box!.Size / 2;
        var place = new SceneObject("part", world: World)
        {
            Position = middle * new Vector2(1, -1) / Sprite.UnitsPerCell,
            Scale = new Vector2(PartScale),
        };
        return new Stage(this, place, canvas);
    }

    /// <summary>An interface object whose place counts from the upper left corner of its parent, y downwards.</summary>
    public static SceneObject AddBox(SceneObject parent, Rect place)
    {
        var made = new SceneObject("part", parent);
        var box = made.Add<Box>();
        box.AnchorMin = box.AnchorMax = box.Pivot = new Vector2(0, 1);
        box.Offset = new Vector2(place.X, -place.Y);
        box.ExtraSize = place.Size;
        return made;
    }

    /// <summary>Shows one of several moments of the clip that an animator plays, once the second before the picture has passed.</summary>
    public static void Hold(Animator animator, int moment, int moments)
    {
        var clip = animator.State!.Clip!;
        animator.Speed = clip.Seconds * moment / (clip.Loops ? moments : moments - 0.5f);
    }
}
