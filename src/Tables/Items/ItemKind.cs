namespace Tables;

/// <summary>What an item is, as its id tells.</summary>
public static class ItemKind
{
    /// <summary>Heroes have no member of their own in <see cref="ItemType"/>.</summary>
    public const ItemType Hero = (ItemType)7;

    public static ItemType Of(int tid) => (ItemType)(tid / 1000 % 100);

    /// <summary>The place where a piece of equipment is worn, 0 to 4; -1 for everything else.</summary>
    public static int EquipmentSlot(int tid) => Of(tid) switch
    {
        ItemType.PrimaryWeapon => 0,
        ItemType.SecondaryWeapon => 1,
        ItemType.Helmet => 2,
        ItemType.Special => 3,
        ItemType.Fuel => 4,
        _ => -1,
    };
}
