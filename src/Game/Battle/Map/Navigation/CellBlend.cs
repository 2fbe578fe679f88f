/*
 * Turns a point into an index, two offsets and two shares once, so that both overloads of Of can
 * read any field stored at x + width * y.
 */
using System.Numerics;

namespace Game;

/// <summary>Mixes the values of the four cells around a point. A cell's value counts fully at its lower left corner.</summary>
internal readonly struct CellBlend
{
    private readonly int m_lowerLeft;
    private readonly int m_right;
    private readonly int m_up;
    private readonly Vector2 m_share;

    public CellBlend(GridMap map, Vector2 point)
    {
        // Keeps the point from being negative, so the casts below round down.
        point = Vector2.Clamp(point, Vector2.Zero, new Vector2(map.Width - 1, map.Height - 1));
        var (x, y) = ((int)point.X, (int)point.Y);
        m_lowerLeft = x + map.Width * y;
        // At the last column the offset is 0, or the next row would be read. With width 10, (9.5,
        // 3.25) becomes (9, 3.25): index 39, offset 0, shares 0 and 0.25.
        m_right = x + 1 < map.Width ? 1 : 0;
        m_up = y + 1 < map.Height ? map.Width : 0;
        m_share = point - new Vector2(x, y);
    }

    public Vector2 Of(Vector2[] field)
    {
        var low = Vector2.Lerp(field[m_lowerLeft], field[m_lowerLeft + m_right], m_share.X);
        var high = Vector2.Lerp(field[m_lowerLeft + m_up], field[m_lowerLeft + m_up + m_right], m_share.X);
        return Vector2.Lerp(low, high, m_share.Y);
    }

    public float Of(float[] field)
    {
        var low = float.Lerp(field[m_lowerLeft], field[m_lowerLeft + m_right], m_share.X);
        var high = float.Lerp(field[m_lowerLeft + m_up], field[m_lowerLeft + m_up + m_right], m_share.X);
        return float.Lerp(low, high, m_share.Y);
    }
}
