using System.Numerics;

namespace Engine;

/// <summary>Shows the world through the camera of its object.</summary>
public sealed class SceneView : Component, IDrawer
{
    public int DrawOrder => 0;

    public Camera Camera { get; private set; } = null!;

    /// <summary>Moves the picture of the world, in its units, and nothing in it: on a shaken board everybody stays where he is.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Draws the world larger around the middle of the picture; for the rest like <see cref="Offset"/>.</summary>
    public float Magnification { get; set; } = 1;

    public void Draw(DrawList list)
    {
        list.View = Matrix3x2.CreateScale(Magnification, Camera.Object.WorldPosition) * Matrix3x2.CreateTranslation(Offset) * Camera.View;
        World.Graphics.Draw(list);
    }

    protected override void Created() => Camera = Object.GetOrAdd<Camera>();

    protected override void Enabled() => World.AddDrawer(this);

    protected override void Disabled() => World.RemoveDrawer(this);
}
