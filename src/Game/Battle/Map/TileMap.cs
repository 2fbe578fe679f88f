using System.Numerics;

namespace Game;

/// <summary>
/// A map as drawn in content/maps. Its cells are one unit wide and count from the place of its object, so that those left of it and
/// below it have negative numbers.
/// </summary>
public sealed class TileMap : Component
{
    [Authored] private int m_left;
    [Authored] private int m_bottom;
    [Authored] private string m_land = "";
    [Authored] private TileGridData[] m_tiles = [];

    // From the top, as the player sees them.
    [Authored] private string[] m_rows = [];

    /// <summary>The cell in the lower left corner.</summary>
    public (int X, int Y) Min => (m_left, m_bottom);

    public int Width => m_rows.Length == 0 ? 0 : m_rows[0].Length;

    public int Height => m_rows.Length;

    /// <summary>The region whose obstacles stand here, by its name in the template RegionThings.</summary>
    public string Land => m_land;

    /// <summary>The cell may lie outside the map.</summary>
    public (int X, int Y) WorldToCell(Vector2 point)
    {
        var place = point - Object.WorldPosition;
        return ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <summary>The lower left corner of a cell.</summary>
    public Vector2 CellToWorld((int X, int Y) cell) => Object.WorldPosition + new Vector2(cell.X, cell.Y);

    public Vector2 GetCellCenterWorld((int X, int Y) cell) => CellToWorld(cell) + new Vector2(0.5f);

    /// <summary>Null outside the map.</summary>
    public TileGridData? GetTile((int X, int Y) cell)
    {
        var column = cell.X - m_left;
        var row = Height - 1 - (cell.Y - m_bottom);
        if (column < 0 || column >= Width || row < 0 || row >= Height)
        {
            return null;
        }
        foreach (var tile in m_tiles)
        {
            if (tile.Letter == m_rows[row][column])
            {
                return tile;
            }
        }
        return null;
    }
}
