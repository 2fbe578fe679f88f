using System.Numerics;

namespace Engine;

/// <summary>A run of quads that the renderer draws in one call.</summary>
public record struct DrawCommand
{
    public int FirstQuad;
    public int QuadCount;

    /// <summary>From the positions of the vertices to the game's frame, where both axes run from -1 to 1 and y upwards.</summary>
    public Matrix3x2 View;

    /// <summary>Null draws plain pictures and text.</summary>
    public Material? Material;

    /// <summary>The state of the material's properties when this was added.</summary>
    public int MaterialVersion;

    /// <summary>A texture that stands alone; null takes the page array.</summary>
    public Texture? Texture;

    /// <summary>Pixels of the game's frame outside of which nothing is drawn; null does not cut.</summary>
    public Rect? Clip;

    /// <summary>Cuts off round corners, too.</summary>
    public RoundClip? Round;

    /// <summary>Draws beside the game's frame too, into the rest of a wide window.</summary>
    public bool BesideFrame;
}
