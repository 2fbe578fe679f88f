namespace Game;

/// <summary>The kind of a map's cell.</summary>
public enum GridType
{
    /// <summary>No kind; no cell has it.</summary>
    Empty = -1,

    /// <summary>Open ground: all walk, nobody builds.</summary>
    None = 0,

    Forbid = 1,

    /// <summary>Covered by an obstacle or a chest.</summary>
    Obstacles = 2,

    /// <summary>An obstacle is built here when the map is loaded.</summary>
    InstantiatedObstacle = 3,

    /// <summary>Covered by any other tower.</summary>
    Tower = 4,

    /// <summary>All walk, and the player may build.</summary>
    Build = 5,

    /// <summary>Where monsters on foot want to go.</summary>
    EndPoint = 6,

    /// <summary>A building place that a unit of an item stands on.</summary>
    ActiveItemOccupied = 7,
}
