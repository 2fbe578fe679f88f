using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// Finds boosts that bring a card with other values than its own row has. In the hand both would belong onto one stack, and the later one
/// would be lost.
/// </summary>
internal static class CardCheck
{
    public static void Run(IReadOnlyList<ContentRow> rows, Problems problems)
    {
        var cards = rows.Where(static row => row.Values is CsvActiveItem).ToDictionary(static row => (ActiveItemID)row.Values.ID);
        foreach (var row in rows)
        {
            // Those without values bring none, and some of them are more than can be made here.
            foreach (var (id, values) in BoostsOf(row.Values).Where(static boost => boost.Values != default))
            {
                if (BuffKinds.Find(id)?.Invoke("", values) is not IItemBringer { Item: var item, ItemValues: var brought }
                    || !cards.TryGetValue(item, out var card))
                {
                    continue;
                }
                var own = ((CsvActiveItem)card.Values).GetValues()[..brought.Length];
                if (!own.SequenceEqual(brought))
                {
                    problems.Add(new Place(row.File, row.Line), $"Boost {id} brings card {(int)item} with {string.Join(" and ", brought)}, "
                        + $"but {card.File}:{card.Line} has {string.Join(" and ", own)}. The hand takes only equal ones: let both say the same.");
                }
            }
        }
    }

    /// <summary>The boost that a row is, or those that come with an item and have their values there.</summary>
    private static IEnumerable<(int Id, BuffValues Values)> BoostsOf(CsvDataBase row) => row switch
    {
        CsvBuff buff => [(buff.ID, BuffValues.Of(buff.GetValues()))],
        CsvItem item => item.GetExtraBuffs().Where(static boost => boost.Values is not null)
            .Select(static boost => (boost.Buff, BuffValues.Of(boost.Values!))),
        _ => [],
    };
}
