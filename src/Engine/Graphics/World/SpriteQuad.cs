using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A sprite on its way from its object to the vertices. Position and place on the texture go together in one vector, so that each
/// corner is a single sum.
/// </summary>
internal struct SpriteQuad
{
    public Vector4 LowerLeft;

    /// <summary>From the left edge to the right one.</summary>
    public Vector4 Right;

    /// <summary>From the lower edge to the upper one.</summary>
    public Vector4 Up;

    /// <summary>The half of a vertex that is the same for all corners: white flash, a free number, colour and page.</summary>
    public Vector4 Shared;

    public readonly void WriteTo(ref Vertex firstCorner, float page)
    {
        ref var half = ref Unsafe.As<Vertex, Vector4>(ref firstCorner);
        var shared = Shared with { W = page };
        var upperLeft = LowerLeft + Up;
        half = LowerLeft;
        Unsafe.Add(ref half, 1) = shared;
        Unsafe.Add(ref half, 2) = upperLeft;
        Unsafe.Add(ref half, 3) = shared;
        Unsafe.Add(ref half, 4) = upperLeft + Right;
        Unsafe.Add(ref half, 5) = shared;
        Unsafe.Add(ref half, 6) = LowerLeft + Right;
        Unsafe.Add(ref half, 7) = shared;
    }
}
