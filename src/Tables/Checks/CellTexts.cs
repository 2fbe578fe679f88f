/*
 * Builds the table of translations by copying each text to every cell that refers to it by handle.
 * The constructor indexes the source texts, and Write then walks the columns ending in _L, adds
 * one record per filled cell, and finally reports texts that stayed unused. Records and used
 * handles pile up in the instance, so Write is meant to run once for each. Find only looks up a
 * text and does not count as use.
 */
using System.Collections;

namespace Tables;

/// <summary>
/// Makes the translations of table cells. A cell of a column that ends in _L holds a short handle;
/// the texts of all languages stand under this handle once, however many rows use it.
/// </summary>
internal sealed class CellTexts
{
    private readonly Dictionary<string, (SourceTable Table, SourceRow Row)> _texts = [];
    private readonly HashSet<string> _used = [];
    private readonly List<string[]> _records = [];

    public CellTexts(IEnumerable<SourceTable> texts)
    {
        foreach (var table in texts)
        {
            foreach (var row in table.Rows)
            {
                // When a handle occurs twice, the first row in table order is kept.
                _texts.TryAdd(table.Cell(row, nameof(LocalizedRow.Guid)), (table, row));
            }
        }
    }

    /// <summary>Empty when no text has this handle.</summary>
    public string Find(string handle, string language) => _texts.TryGetValue(handle, out var text) ? text.Table.Cell(text.Row, language) : "";

    /// <summary>The table with one text for each cell, as the game reads it.</summary>
    public TableText Write(IEnumerable<SourceTable> tables)
    {
        string[] columns = [nameof(LocalizedRow.Guid), .. TextCheck.Languages];
        _records.Add(columns);
        // The second record gives the type of each column, below the names.
        _records.Add([.. columns.Select(_ => "string")]);
        foreach (var table in tables)
        {
            foreach (var column in table.RowClass.Columns.Where(column => column.Name.EndsWith("_L")))
            {
                AddColumn(table, column);
            }
        }
        // Has to follow the loop over all tables, since a handle counts as unused until its last
        // possible cell has been visited.
        ReportUnused();
        return new TableText(nameof(CsvLocalizedTable), CsvText.Write(_records));
    }

    private void AddColumn(SourceTable table, Column column)
    {
        var filledWith = (FilledWithAttribute?)Attribute.GetCustomAttribute(column.Property, typeof(FilledWithAttribute));
        foreach (var row in table.Rows)
        {
            var handle = table.Cell(row, column.Name);
            // An empty cell is allowed: it gets no record and no report.
            if (handle.Length == 0)
            {
                continue;
            }
            if (!_texts.TryGetValue(handle, out var text))
            {
                table.Report(row, $"{column.Name}: no text in texts/tables is called {handle}");
                continue;
            }
            _used.Add(handle);
            string[] languages = [.. TextCheck.Languages.Select(language => text.Table.Cell(text.Row, language))];
            // The key comes from class, column and row ID instead of the handle, so two cells
            // sharing one handle yield two records with the same texts.
            _records.Add([CsvDataBase.TextKey(table.RowClass.Name, column.Name, row.Values.ID), .. languages]);
            if (filledWith != null)
            {
                // Only the first language is counted here.
                CheckValues(table, row, column, filledWith.Column, TextPlaces.Count(languages[0]));
            }
        }
    }

    private static void CheckValues(SourceTable table, SourceRow row, Column column, string valueColumn, int places)
    {
        // A null value, or one that is no collection, counts as 0 values.
        var values = (table.RowClass.Find(valueColumn)!.Get(row.Values) as ICollection)?.Count ?? 0;
        // A text without places passes whatever the list holds; one with 2 places beside a list of
        // 3 is reported.
        if (places > 0 && places != values)
        {
            table.Report(row, $"{column.Name} takes {places} values, {valueColumn} has {values}");
        }
    }

    private void ReportUnused()
    {
        foreach ((var handle, (var table, var row)) in _texts)
        {
            if (!_used.Contains(handle))
            {
                table.Report(row, $"no table uses the text {handle}");
            }
        }
    }
}
