/*
 * Holds a grid of cells copied from the battle's tiles, with a bounds check before each read and
 * write. CreateFromTileData fills it through UpdateCell; later changes of the tiles show only
 * after another UpdateCell or in a new map. Outside the grid IsWalkable says no, TryGetCell gives
 * the default, UpdateCell does nothing, and GetCell, with it GetCellCenter, throws.
 */
using System.Numerics;

namespace Game;

/// <summary>Where one can walk. A cell covers the square from its index to one more; points are counted in cells too.</summary>
public sealed class GridMap
{
    private const float LeastCellSize = 0.001f;

    private readonly GridCell[,] m_cells;

    private GridMap(int width, int height, float cellSize)
    {
        m_cells = new GridCell[width, height];
        CellSize = Math.Max(cellSize, LeastCellSize);
    }

    public int Width => m_cells.GetLength(0);

    public int Height => m_cells.GetLength(1);

    public float CellSize { get; }

    public static GridMap CreateFromTileData(TileGridStruct[,] tiles, float cellSize)
    {
        ArgumentNullException.ThrowIfNull(tiles);
        // Zero, less or NaN becomes 1; a tiny positive size is raised to LeastCellSize by the
        // constructor.
        GridMap map = new(tiles.GetLength(0), tiles.GetLength(1), cellSize > 0 ? cellSize : 1);
        for (var x = 0; x < map.Width; x++)
        {
            for (var y = 0; y < map.Height; y++)
            {
                var walkable = tiles[x, y].IsMove();
                map.UpdateCell((x, y), tiles[x, y].GridType, walkable, walkable ? 1 : float.PositiveInfinity);
            }
        }
        return map;
    }

    /// <summary>
    /// As uint a negative index becomes huge, -1 turns into 4294967295, so one comparison checks
    /// both ends.
    /// </summary>
    public bool IsInBounds((int X, int Y) cell) => (uint)cell.X < (uint)Width && (uint)cell.Y < (uint)Height;

    public bool TryGetCell((int X, int Y) index, out GridCell cell)
    {
        var found = IsInBounds(index);
        cell = found ? m_cells[index.X, index.Y] : default;
        return found;
    }

    public GridCell GetCell((int X, int Y) index) =>
        TryGetCell(index, out var cell) ? cell : throw new ArgumentOutOfRangeException(nameof(index), $"Index {index} is outside grid bounds.");

    public bool IsWalkable((int X, int Y) cell) => IsInBounds(cell) && m_cells[cell.X, cell.Y].Walkable;

    public void UpdateCell((int X, int Y) cell, GridType type, bool walkable, float baseCost)
    {
        if (IsInBounds(cell))
        {
            // The centre is in cells whatever CellSize is: cell (2, 3) has (2.5, 3.5).
            m_cells[cell.X, cell.Y] = new GridCell(cell, type, walkable, baseCost, new Vector2(cell.X + 0.5f, cell.Y + 0.5f), CellSize);
        }
    }

    public Vector2 GetCellCenter((int X, int Y) index) => GetCell(index).Center;
}
