/*
 * Listens for cleared towers and turns their cells into special ones if an obstacle was cleared
 * with the matching source.
 */
namespace Game;

/// <summary>Where the player clears an obstacle away, the ground becomes lucky.</summary>
public sealed class GenerateSpecialGridOnObstaclesClearBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    private const int Cleared = 2;

    protected override void Listen(EventManager.EventHandlerList events) =>
        EventManager.addEvent<List<(int, int)>, int, int>(EventName.Game_TileMap_ClearTower, OnCleared, events);

    private static void OnCleared(List<(int, int)> cells, int towerIndex, int sourceId)
    {
        // The event carries only the index, so the manager must still know the type when it is
        // sent.
        var type = TowerManager.Instance.GetTowerTypeByIndex(towerIndex);
        // The source must match for both obstacle types, as "or" belongs to the pattern.
        if (sourceId == Cleared && type is TowerType.Obstacles or TowerType.ObstaclesStone)
        {
            TileMapHelper.Instance.ForceGenerateSpecialTile([.. cells]);
        }
    }
}
