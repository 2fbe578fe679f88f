using System.Numerics;
using Engine;
using Game;

namespace Desktop.Look;

/// <summary>A world of its own for one picture, with the usual camera and canvas, to be filled by a scene.</summary>
sealed class Stage
{
    public Stage(World world)
    {
        World = world;
        MainScene.Fill(world);
    }

    public World World { get; }

    public SceneObject Canvas => World.Find("Canvas")!;

    public Camera Camera => World.Find("MainCamera")!.Get<Camera>()!;

    /// <summary>Seconds that pass before the picture, for screens that move in first.</summary>
    public float Seconds { get; set; } = 1;

    /// <summary>Shows a template: screens fill the canvas before the hall, things of the world stand large in the middle of the meadow.</summary>
    public SceneObject Show(Template template)
    {
        if (template.Prototype.Box is not null)
        {
            AddSprite("bg.hall", Vector2.Zero).Order = short.MinValue;
            return template.Make(Canvas, active: true);
        }
        AddSprite("ground.meadow", Vector2.Zero).Order = short.MinValue;
        Camera.HalfHeight = 6;
        var shown = template.Make(null, active: true);
        shown.Position = Vector2.Zero;
        return shown;
    }

    public SpriteRenderer AddSprite(string name, Vector2 position)
    {
        var sprite = new SceneObject(name, world: World) { Position = position }.Add<SpriteRenderer>();
        sprite.Sprite = AssetPacks.Current.Find<Sprite>(name);
        return sprite;
    }
}
