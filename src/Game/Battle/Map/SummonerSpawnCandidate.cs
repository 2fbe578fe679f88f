namespace Game;

/// <summary>A place where the map may put a summoner.</summary>
/// <param name="cell">Its lower left cell of the tile map.</param>
/// <param name="obstacleIndex">The obstacle that has to go first, in the map's list; -1 on free ground.</param>
public readonly record struct SummonerSpawnCandidate((int X, int Y) cell, int obstacleIndex)
{
    public bool RequiresObstacleRemoval => obstacleIndex >= 0;
}
