using System.Numerics;

namespace Game;

// Places and cells. Without a map every place is the world's middle and every cell the default.
public sealed partial class TileMapHelper
{
    /// <summary>The map's size in cells; 0 while there is none.</summary>
    public int Width => m_tileMapData?.GetLength(0) ?? 0;

    public int Height => m_tileMapData?.GetLength(1) ?? 0;

    public (int X, int Y) WorldToCell(Vector2 point) => m_tilemap?.WorldToCell(point) ?? default;

    /// <summary>The lower left corner of a cell of the tile map.</summary>
    public Vector2 CellToWorld((int X, int Y) cell) => m_tilemap?.CellToWorld(cell) ?? default;

    public Vector2 TileIndexToWorldPosition((int X, int Y) cell) => CellToWorld(cell);

    public Vector2 GetCellCenterWorld((int X, int Y) cell) => m_tilemap?.GetCellCenterWorld(cell) ?? default;

    /// <summary>The grid index under a point, which may lie outside the map.</summary>
    public (int X, int Y) WorldPositionToGridIndex(Vector2 point) => ToGrid(WorldToCell(point));

    public (int X, int Y) WorldPositionToTileMapIndex(Vector2 point) => WorldPositionToGridIndex(point);

    /// <summary>The lower left corner of a cell by its grid index.</summary>
    public Vector2 GridIndexToWorldPosition((int X, int Y) gridIdx) => CellToWorld(ToCell(gridIdx));

    public Vector2 GridIndexToWorldCenter((int X, int Y) gridIdx) => GetCellCenterWorld(ToCell(gridIdx));

    public int EncodeTileID((int X, int Y) gridIdx) => gridIdx.Y * Width + gridIdx.X;

    public TileGridStruct GetTileGridStruct(Vector2 point) => GetTileGridStruct(WorldPositionToGridIndex(point));

    public TileGridStruct GetTileGridStruct((int X, int Y) gridIdx)
    {
        TryGet(m_tileMapData, gridIdx.X, gridIdx.Y, out var record);
        return record;
    }

    public TileGridStruct GetTileGridStruct(int tileID)
    {
        if (Width == 0)
        {
            return default;
        }
        var (y, x) = Math.DivRem(tileID, Width);
        if (TryGet(m_tileMapData, x, y, out var record) && record.TileID != tileID)
        {
            ZyLog.LogError(LogModule.Tmp, $"[TileIDDebug] tile id remap mismatch tileID:{tileID} decodedArray:({x},{y}) "
                + $"actualGrid:{record.GridIdx} actualTileID:{record.TileID} bounds:{m_tilemap?.Min} {Width}x{Height}");
        }
        return record;
    }

    /// <summary>What the map said of a cell at the beginning; null where it has none.</summary>
    public TileGridData? GetItemData((int X, int Y) cell) => m_tilemap?.GetTile(cell);

    public TileGridData? GetItemData(Vector2 point) => GetItemData(WorldToCell(point));

    /// <summary>Whether a tower may stand on the cell under a point now.</summary>
    public bool IsBuild(Vector2 point)
    {
        var record = GetTileGridStruct(point);
        return record.IsValid && record.IsBuild();
    }

    /// <summary>Whether a cell of the tile map was free to build on at the beginning.</summary>
    public bool IsBuild((int X, int Y) cell) => GetItemData(cell)?.GridType == GridType.Build;

    public bool IsEndPoint(Vector2 point) => GetTileGridStruct(point).GridType == GridType.EndPoint;

    /// <param name="tileID">0 stands for the cell's own.</param>
    public void SetTileGridStruct((int X, int Y) gridIdx, GridType type, int tileID, int towerIndex)
    {
        if (TryGet(m_tileMapData, gridIdx.X, gridIdx.Y, out _))
        {
            m_tileMapData![gridIdx.X, gridIdx.Y] = new TileGridStruct(type, tileID == 0 ? EncodeTileID(gridIdx) : tileID, gridIdx, towerIndex);
        }
    }

    /// <summary>How the statistics name a cell.</summary>
    public static (int X, int Y) GetOffsetGridIndex((int X, int Y) gridIdx) => (gridIdx.X - 2, gridIdx.Y - 10);

    public static bool TryGet<T>(T[,]? array, int x, int y, out T? value)
    {
        var found = array != null && (uint)x < (uint)array.GetLength(0) && (uint)y < (uint)array.GetLength(1);
        value = found ? array![x, y] : default;
        return found;
    }

    private (int X, int Y) ToGrid((int X, int Y) cell) => (cell.X - Min.X, cell.Y - Min.Y);

    private (int X, int Y) ToCell((int X, int Y) gridIdx) => (gridIdx.X + Min.X, gridIdx.Y + Min.Y);
}
