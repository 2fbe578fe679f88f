namespace Game;

/// <summary>Much that stands on cells is a tower for the map only. This says whose it is, and so what it counts for and what it is given.</summary>
public static class TowerSides
{
    /// <summary>Lies in the way until somebody clears it.</summary>
    public static bool IsObstacle(this TowerType type) =>
        type is TowerType.Obstacles or TowerType.ObstaclesStone or TowerType.ObstaclesChest or TowerType.ObstaclesChest2;

    /// <summary>Only these take what makes towers stronger: neither obstacles nor those of the monsters' side.</summary>
    public static bool IsPlayers(this TowerType type) => !type.IsObstacle() && !GameData.TowerIsDebuffTower(type);

    /// <summary>What players mean by "each tower": one that came out of their hand. Hens and lamps are there already.</summary>
    public static bool IsBuiltByPlayer(this TowerType type) =>
        type.IsPlayers() && type is not (TowerType.Empty or TowerType.GoldSummoner or TowerType.ExpSummoner);
}
