namespace Engine;

/// <summary>Something that draws in each frame. Lower orders draw first: scenery, the world, then the interface.</summary>
public interface IDrawer
{
    int DrawOrder { get; }

    void Draw(DrawList list);
}
