namespace Tables;

/// <summary>Makes typed rows from the records of a table. A cell that does not convert is reported and stays at zero.</summary>
public sealed class TableReader(ITableLog log)
{
    /// <summary>The first record names the columns, the second their types. Null when no row class has the table's name.</summary>
    public List<CsvDataBase>? CsvToClass(List<string[]> records, string table)
    {
        var rowClass = RowClass.Named(table);
        if (rowClass == null)
        {
            return null;
        }
        if (records.Count < 2)
        {
            throw new FormatException("the two lines with names and types of the columns are missing");
        }
        var names = records[0];
        var types = records[1];
        var rows = new List<CsvDataBase>(records.Count - 2);
        for (var i = 2; i < records.Count; i++)
        {
            var cells = records[i];
            if (cells.Length > names.Length || cells.Length > types.Length)
            {
                throw new FormatException($"row {i - 1} has {cells.Length} cells for {Math.Min(names.Length, types.Length)} columns");
            }
            var row = rowClass.NewRow();
            for (var column = 0; column < cells.Length; column++)
            {
                var name = names[column].Trim();
                if (name != RowClass.NoteColumn)
                {
                    PropertiesTransform(rowClass, row, name, types[column].Trim(), cells[column]);
                }
            }
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>Converts one cell and stores it in the row.</summary>
    public void PropertiesTransform(RowClass rowClass, CsvDataBase row, string column, string type, string cell)
    {
        try
        {
            var target = rowClass.Find(column);
            if (!Cells.TryConvert(type.ToLowerInvariant(), cell, target?.Type ?? typeof(object), log, out var value))
            {
                log.Error($"error Unrecognized\nclass: ${rowClass.Name}\ntype: ${type}\nobj: ${rowClass.Name}");
                log.Error("unidoe :" + Cells.ToUnicodeEscape(type));
                return;
            }
            if (target == null)
            {
                throw new FormatException("no such column");
            }
            target.Set(row, value);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException)
        {
            log.Error($"csv error :{rowClass.Name}, propertyName :{column}  type error type : {type}  value = :{cell} message = : {e.Message}");
        }
    }
}
