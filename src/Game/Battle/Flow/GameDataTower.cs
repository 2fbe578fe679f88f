namespace Game;

/// <summary>A kind of tower that the player brings into the battle.</summary>
/// <param name="Level">Its level outside of battles.</param>
public readonly record struct GameDataTower(int ItemID, int Level)
{
    private const int FirstTowerItem = 6000;

    public TowerType Type => TypeOf(ItemID);

    public static TowerType TypeOf(int itemId) => (TowerType)(itemId % FirstTowerItem);
}
