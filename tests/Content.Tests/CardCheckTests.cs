/*
 * Checks that the build compares the values with which a boost brings a card to those in the
 * card's own row, and names both places where they differ. The values come from the boost's row
 * or, if an item grants the boost, from the item's BuffValue columns, one column for each boost in
 * ExtraBuffs.
 */
namespace Content.Tests;

public sealed class CardCheckTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    // Whoever changes a card finds the boosts that bring it, also those that have their values with an item.
    [Fact]
    public void Boosts_bring_cards_as_the_cards_own_rows_have_them()
    {
        _trial.Write("tables/CsvActiveItem.csv", "ID,Value_1,Value_2\nint,float,float\n3,12,\n4,50,10\n");
        _trial.Write("tables/CsvBuff.csv", "ID,Value_1,Value_2,Value_3\nint,float,float,float\n20040,4,1000,\n20041,4,10,50\n");
        _trial.Write("tables/CsvItem.csv", """
            ID,ExtraBuffs,BuffValue_1,BuffValue_2
            int,int[],float[],float[]
            1,"[20040,20041]","[4,1200]","[4,20,50]"
            """);
        // In the boost's row 1000 stands for 10, which is not 12. The item gives 1200, which is
        // 12, so boost 20040 is named only once. Boost 20041 is right in its own row and wrong in
        // the item.
        Assert.Equal([
            "tables/CsvBuff.csv:3: Boost 20040 brings card 3 with 10, but tables/CsvActiveItem.csv:3 has 12. The hand takes only equal ones: let both say the same.",
            "tables/CsvItem.csv:3: Boost 20041 brings card 4 with 50 and 20, but tables/CsvActiveItem.csv:4 has 50 and 10. The hand takes only equal ones: let both say the same.",
        ], _trial.Build());
    }
}
