using Tables;

namespace Server;

/// <summary>
/// Opens chests. Every opening has the chances that the shop shows, unless one of its two promises is due: the best rarity and the second
/// best come within so many openings at the latest.
/// </summary>
internal sealed class ChestDraw(TableStore tables, int chestType)
{
    private readonly int _bestEvery = tables.Find<CsvFunc>((int)GameFuncId.ChestBestRarityEvery)?.Value ?? int.MaxValue;
    private readonly int _secondEvery = tables.Find<CsvFunc>((int)GameFuncId.ChestSecondRarityEvery)?.Value ?? int.MaxValue;
    private readonly Dictionary<int, List<ChestGroup>> _groups = [];

    /// <param name="IsPromised">Chance had no part in the rarity.</param>
    public readonly record struct Find(CsvItem Item, int Rarity, bool IsPromised);

    /// <summary>A chest before its first opening.</summary>
    public Chests.Entry Begin(int id) => new(id, Level: 1, Exp: 0, _bestEvery, _secondEvery, FreeDay: 0, FreeOpenings: 0);

    /// <summary>Returns what was in it, and the chest as it is now: nearer to its promises and to its next level.</summary>
    public (Find Find, Chests.Entry Chest) Open(Chests.Entry chest)
    {
        var groups = GroupsOf(chest.Level);
        var best = groups.Max(group => group.Rarity);
        var second = groups.Where(group => group.Rarity < best).Select(group => group.Rarity).DefaultIfEmpty(best).Max();

        // When both are due with the next opening, one has to come now.
        var promised = chest.BestWithin <= 1 ? best
            : chest.SecondWithin <= 1 || (chest.SecondWithin, chest.BestWithin) == (2, 2) ? second
            : 0;
        var group = Weighted(promised == 0 ? groups : groups.FindAll(group => group.Rarity == promised));
        var item = group.Items[Random.Shared.Next(group.Items.Count)];
        chest = chest with
        {
            Exp = chest.Exp + 1,
            BestWithin = group.Rarity == best ? _bestEvery : chest.BestWithin - 1,
            SecondWithin = group.Rarity == second ? _secondEvery : chest.SecondWithin - 1,
        };
        return (new Find(item, group.GivesRarity ? group.Rarity : item.RarityType, promised != 0), Grow(chest));
    }

    private static ChestGroup Weighted(List<ChestGroup> groups)
    {
        var left = Random.Shared.Next(groups.Sum(group => group.Weight));
        return groups.First(group => (left -= group.Weight) < 0);
    }

    private List<ChestGroup> GroupsOf(int level)
    {
        if (!_groups.TryGetValue(level, out var groups))
        {
            groups = ChestGroup.Of(chestType, tables.Find<CsvExp>(level)!, tables.Rows<CsvItem>()).FindAll(group => group.Items.Count > 0);
            _groups.Add(level, groups);
        }
        return groups;
    }

    private Chests.Entry Grow(Chests.Entry chest) =>
        chest.Level < CsvExp.LastChestLevel && tables.Find<CsvExp>(chest.Level + 1)!.ChestCost(chestType) is var need && chest.Exp >= need
            ? chest with { Level = chest.Level + 1, Exp = chest.Exp - need }
            : chest;
}
