namespace Game;

/// <summary>What was tapped in the bag, as <see cref="EventName.Inventory_Ui_Click"/> tells it.</summary>
public static class InventoryClick
{
    public const int Equipment = 0;
    public const int Tower = 1;

    /// <summary>A place on the hero; so are the next one and the last.</summary>
    public const int WornEquipment = 2;

    public const int TowerInUse = 3;
    public const int MissingEquipment = 4;
    public const int LockedTower = 5;
    public const int PlacedStatue = 6;
}
