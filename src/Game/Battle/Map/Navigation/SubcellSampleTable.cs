using System.Numerics;

namespace Game;

/// <summary>Points around the middle of a cell, in cells.</summary>
public static class SubcellSampleTable
{
    public static readonly Vector2[] Samples3x3 =
    [
        new(-0.25f, -0.25f), new(0, -0.25f), new(0.25f, -0.25f),
        new(-0.25f, 0), new(0, 0), new(0.25f, 0),
        new(-0.25f, 0.25f), new(0, 0.25f), new(0.25f, 0.25f),
    ];
}
