using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Tables;

/// <summary>Finds cells that name rows or values which do not exist.</summary>
internal sealed class ReferenceCheck(IReadOnlyDictionary<string, SourceTable> tables)
{
    private readonly Dictionary<(Type Table, string Key), HashSet<string>> _names = [];
    private readonly HashSet<(Type Table, string Key, string Name)> _named = [];

    /// <summary>
    /// The rows that no other table has named, once everything was checked. Those that go with a row of another table are found by its id.
    /// </summary>
    public IEnumerable<ContentRow> Unnamed =>
        from table in tables.Values
        where table.RowClass.Type.GetCustomAttribute<RowOfAttribute>() == null
        from row in table.Rows
        where !_names.Keys.Any(column => column.Table == table.RowClass.Type
            && _named.Contains((column.Table, column.Key, Text(table.RowClass.Find(column.Key)!.Get(row.Values)!))))
        select new ContentRow(table.File, row.Line, row.Values);

    public void Run()
    {
        foreach (var table in tables.Values)
        {
            var id = table.RowClass.Find(nameof(CsvDataBase.ID))!;
            CheckColumn(table, id, table.RowClass.Type);
            foreach (var column in table.RowClass.Columns)
            {
                CheckColumn(table, column, column.Property);
            }
        }
    }

    private void CheckColumn(SourceTable table, Column column, MemberInfo marked)
    {
        var rowOf = marked.GetCustomAttribute<RowOfAttribute>();
        var oneOf = marked.GetCustomAttribute<OneOfAttribute>();
        if (rowOf == null && oneOf == null)
        {
            return;
        }
        foreach (var row in table.Rows)
        {
            foreach (var name in Names(column.Get(row.Values), rowOf?.Entries ?? false))
            {
                // Rows that only know each other may all be out of reach.
                if (rowOf != null && marked.MemberType == MemberTypes.Property && rowOf.Table != table.RowClass.Type)
                {
                    _named.Add((rowOf.Table, rowOf.Key, name));
                }
                if (rowOf != null && !NamesOf(rowOf).Contains(name))
                {
                    table.Report(row, $"{column.Name}: {rowOf.Table.Name} has no {rowOf.Key} {name}");
                }
                else if (oneOf != null && !IsValue(oneOf.Values, name))
                {
                    table.Report(row, $"{column.Name}: {name} is no {oneOf.Values.Name}");
                }
            }
        }
    }

    /// <summary>The names in a cell: of a list of entries the first number of each, of one entry its first number.</summary>
    private static IEnumerable<string> Names(object? value, bool entries)
    {
        var names = value switch
        {
            null => [],
            string text => [text],
            int[][] lists => lists.SelectMany(list => Names(list, entries)),
            IEnumerable list => list.Cast<object>().Take(entries ? 1 : int.MaxValue).Select(Text),
            _ => [Text(value)],
        };
        return names.Where(name => name is not ("" or "0"));
    }

    private static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;

    private static bool IsValue(Type values, string name) =>
        Enum.TryParse(values, name, ignoreCase: true, out var value) && Enum.IsDefined(values, value!);

    private HashSet<string> NamesOf(RowOfAttribute rowOf)
    {
        if (!_names.TryGetValue((rowOf.Table, rowOf.Key), out var names))
        {
            var table = tables.GetValueOrDefault(rowOf.Table.Name);
            var key = RowClass.Of(rowOf.Table).Find(rowOf.Key)!;
            names = table == null ? [] : [.. table.Rows.Select(row => Text(key.Get(row.Values)!))];
            _names.Add((rowOf.Table, rowOf.Key), names);
        }
        return names;
    }
}
