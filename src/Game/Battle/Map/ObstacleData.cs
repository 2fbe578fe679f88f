namespace Game;

/// <summary>An obstacle that came with the map and may make room for something else.</summary>
/// <param name="idx">Its cell of the tile map.</param>
public readonly record struct ObstacleData((int X, int Y) idx, int towerId);
