using Tables;

namespace Server;

/// <summary>How many fragments the next level of a tower or a hero takes.</summary>
internal static class UpgradeCosts
{
    public static int OfTower(this TableStore tables, int tid, int level)
    {
        var row = tables.Find<CsvExp>(level);
        return tables.Find<CsvItem>(tid)?.RarityType switch
        {
            1 => row?.Tower1Exp,
            2 => row?.Tower2Exp,
            3 => row?.Tower3Exp,
            _ => null,
        } ?? int.MaxValue;
    }

    public static int OfHero(this TableStore tables, int id, int level)
    {
        var row = tables.Find<CsvExp>(level);
        return tables.Find<CsvHero>(id)?.Rarity switch
        {
            1 => row?.Hero1Exp,
            2 => row?.Hero2Exp,
            3 => row?.Hero3Exp,
            _ => null,
        } ?? int.MaxValue;
    }
}
