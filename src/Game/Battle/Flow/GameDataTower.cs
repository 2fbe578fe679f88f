namespace Game;

/// <summary>A kind of tower that the player brings into the battle.</summary>
/// <param name="Level">Its level outside of battles.</param>
public readonly record struct GameDataTower(int ItemID, int Level)
{
    public TowerType Type => ItemIds.TowerOf(ItemID);
}
