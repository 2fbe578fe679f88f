namespace Engine;

/// <summary>Room inside the four edges of a rectangle. Templates write one number for all or "left top right bottom".</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public float Across => Left + Right;

    public float Down => Top + Bottom;
}
