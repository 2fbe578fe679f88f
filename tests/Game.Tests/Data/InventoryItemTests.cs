/*
 * Checks what InventoryItem works out by itself: the value of its main affix from template, rarity
 * and level, and its kind and slot from the id. The constructor loads two affix templates, which
 * the expected values are computed from.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class InventoryItemTests
{
    public InventoryItemTests()
    {
        StaticServices.Reset();
        TestTables.Load(("CsvBaseValueTemplate", """
            ID,Type,BaseValue,QualityBonus,ItemLevelBonus
            int,int,float,int[],float[]
            1,1,10,"[10,20]","[4,5]"
            2,0,0,"[2,8]","[0.5,1]"
            """));
    }

    /// <summary>
    /// Rarity 0 uses the first entry like rarity 1. Template 2 has no base and adds plainly: 2 for
    /// rarity 1 and 0.5 for one level above the first make 2.5, and a bonus of 1 makes 3.5.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 3, 0, 13)] // (20% + 100% + 2 levels of 5%) of 10
    [InlineData(1, 0, 1, 0, 11)]
    [InlineData(2, 1, 2, 0, 2)] // 2.5 and 3.5 go to the even number
    [InlineData(2, 1, 2, 1, 4)]
    [InlineData(2, 9, 2, 0, 9)] // no such rarity: the highest one
    [InlineData(99, 2, 3, 0, 13)] // no such template: the first one
    public void The_main_affix_follows_from_rarity_and_level(int template, int rarity, int level, int bonus, int value) =>
        Assert.Equal(value, new InventoryItem(2100, level, rarity, template, bonus, [], isnew: false).extra.value);

    /// <summary>
    /// The slot is -1 for kinds that are not worn. 102100 reads like 2100.
    /// </summary>
    [Theory]
    [InlineData(0, ItemType.Empty, -1)]
    [InlineData(1006, ItemType.Currency, -1)]
    [InlineData(2100, ItemType.PrimaryWeapon, 0)]
    [InlineData(5100, ItemType.Special, 3)]
    [InlineData(6010, ItemType.Tower, -1)]
    [InlineData(11003, ItemType.Fuel, 4)]
    [InlineData(102100, ItemType.PrimaryWeapon, 0)]
    public void The_id_tells_the_kind_and_the_slot(int id, ItemType type, int slot) =>
        Assert.Equal((type, slot), (new InventoryItem(id).Type, new InventoryItem(id).GetInventoryPos()));
}
