namespace Game;

/// <summary>
/// One cell of the running battle's map, as a copy. What lies outside the map, or has no tile, reads as the default: not valid, and
/// without a tower, since towers count from 1.
/// </summary>
public struct TileGridStruct(GridType gridType, int tileID, (int X, int Y) gridIdx, int towerIndex)
{
    public GridType GridType { get; } = gridType;

    public int TileID { get; } = tileID;

    public bool IsValid { get; } = true;

    public (int X, int Y) GridIdx { get; set; } = gridIdx;

    /// <summary>-1 where no tower stands.</summary>
    public int TowerIndex { get; } = towerIndex;

    /// <summary>Whether monsters and the hero can walk here.</summary>
    public readonly bool IsMove() => IsValid && GridType is GridType.None or GridType.Build or GridType.EndPoint or GridType.ActiveItemOccupied;

    public readonly bool IsBuild() => GridType == GridType.Build;
}
