/*
 * Times two things on one store: the first load of the tables, then lookups by id, which need that
 * load to have filled the store.
 */
using System.Diagnostics;
using Tables;

namespace Bench;

/// <summary>All configuration tables from their texts to typed rows.</summary>
internal sealed class TableBench
{
    public IEnumerable<Measurement> Measure()
    {
        // ToList finishes the enumeration before the watch starts, so its time stays out of the
        // load.
        var texts = TableText.InFolder(Path.Combine(AppContext.BaseDirectory, "server", "tables")).ToList();
        var store = new TableStore(new Silent());
        var first = Stopwatch.StartNew();
        store.Load(texts);
        yield return new Measurement("all tables for the first time", first.Elapsed.TotalMilliseconds, 90, "ms");

        var known = store.Rows<CsvTower>().Last().ID;
        var (milliseconds, _) = Rounds.Measure(_ =>
        {
            for (var i = 0; i < 10_000; i++)
            {
                store.Find<CsvTower>(known);
            }
        });
        yield return new Measurement("10,000 rows by id", milliseconds, 0.33, "ms");
    }

    private sealed class Silent : ITableLog
    {
        public void Warn(string message) { }

        /// <summary>
        /// An error ends the measurement, so no time is reported for a load that logged one.
        /// </summary>
        public void Error(string message) => throw new InvalidDataException(message);
    }
}
