namespace Game;

/// <summary>What the monsters of one wave still carry.</summary>
public sealed class WaveLootState(List<int> itemIds, int enemyCount)
{
    public readonly List<int> ItemIds = itemIds;
    public int RemainingEnemyCount = enemyCount;
    public int DroppedLootCount;

    public int LeftLootCount => ItemIds.Count - DroppedLootCount;
}
