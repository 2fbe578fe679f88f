using System.Numerics;

namespace Game;

// For whoever wants to drift with the field instead of following a path.
public sealed partial class FlowField
{
    private const float LeastDirection = 0.01f;

    public Vector2 GetDirction(Vector2 point) => SampleDirection(point);

    /// <summary>The way to go from a point; zero where there is none.</summary>
    public Vector2 SampleDirection(Vector2 point)
    {
        var mixed = BilinearInterpolation(point);
        return mixed != Vector2.Zero || m_gridMap == null ? mixed : m_directionField[IndexOf(WorldToCell(point))];
    }

    /// <summary>What the cells around say together; zero where they say the opposite of each other.</summary>
    public Vector2 BilinearInterpolation(Vector2 point)
    {
        var mixed = m_gridMap == null ? Vector2.Zero : new CellBlend(m_gridMap, point).Of(m_directionField);
        return mixed.Length() >= LeastDirection ? mixed.Direction() : Vector2.Zero;
    }

    /// <summary>The middle of the next cell on the way; the point itself where there is none.</summary>
    public Vector2 GetNextGridCenter(Vector2 point) =>
        TryGetBestNeighbor(WorldToCell(point), out var next) ? m_gridMap!.GetCellCenter(next) : point;
}
