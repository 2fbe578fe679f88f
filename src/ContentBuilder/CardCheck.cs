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
                if (BuffKinds.Find(id)?.Invoke("", values) is not IItemBringer { Item: var item, ItemValues: var brought } || !cards.TryGetValue(item, out var card))
                {
                    continue;
                }
                var own = ValuesOf((CsvActiveItem)card.Values).Take(brought.Length).ToArray();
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
        CsvBuff buff => [(buff.ID, new BuffValues(buff.Value_1, buff.Value_2, buff.Value_3, buff.Value_4))],
        CsvItem { ExtraBuffs: { } boosts } item => boosts.Zip([item.BuffValue_1, item.BuffValue_2, item.BuffValue_3, item.BuffValue_4])
            .Where(static boost => boost.Second is not null)
            .Select(static boost => (boost.First, new BuffValues(At(boost.Second!, 0), At(boost.Second!, 1), At(boost.Second!, 2), At(boost.Second!, 3)))),
        _ => [],
    };

    private static float At(float[] values, int index) => index < values.Length ? values[index] : 0;

    private static float[] ValuesOf(CsvActiveItem card) => [card.Value_1, card.Value_2, card.Value_3, card.Value_4];
}
