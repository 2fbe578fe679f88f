namespace Engine;

/// <summary>Shows the world through the camera of its object.</summary>
public sealed class SceneView : Component, IDrawer
{
    public int DrawOrder => 0;

    public Camera Camera { get; private set; } = null!;

    public void Draw(DrawList list)
    {
        list.View = Camera.View;
        World.Graphics.Draw(list);
    }

    protected override void Created() => Camera = Object.GetOrAdd<Camera>();

    protected override void Enabled() => World.AddDrawer(this);

    protected override void Disabled() => World.RemoveDrawer(this);
}
