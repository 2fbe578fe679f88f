/*
 * Applies a batch of cell changes to the loaded rows in place. Patch looks up the table and each
 * row, then hands each named cell to TryPatchField, which checks the allow list, has
 * ConvertPatchValue turn the text into the column's type and writes the result. A missing row or
 * unreadable cell is logged and skipped; the rest still applies, and nothing is rolled back.
 */
using System.Collections;
using System.Globalization;

namespace Tables;

// Single cells change while the program runs. Clients and their server do it alike here, so that they agree about every price.
public sealed partial class TableStore
{
    /// <summary>
    /// Lookups respect case: CsvReward matches, csvreward does not. Listed names must be columns of
    /// their row class, which nameof helps to ensure.
    /// </summary>
    private static readonly Dictionary<string, string[]> _patchableFields = new()
    {
        [nameof(CsvBuff)] =
            [nameof(CsvBuff.Weight), nameof(CsvBuff.Value_1), nameof(CsvBuff.Value_2), nameof(CsvBuff.Value_3), nameof(CsvBuff.Value_4)],
        [nameof(CsvGameStage)] = [nameof(CsvGameStage.DiffHp), nameof(CsvGameStage.DiffAtk), nameof(CsvGameStage.Energy)],
        [nameof(CsvBaseValueTemplate)] =
            [nameof(CsvBaseValueTemplate.BaseValue), nameof(CsvBaseValueTemplate.QualityBonus), nameof(CsvBaseValueTemplate.ItemLevelBonus)],
        [nameof(CsvReward)] = [nameof(CsvReward.ItemList)],
    };

    /// <summary>Changes rows of one table. What is not allowed or cannot be read stays as it is, and the log says so.</summary>
    /// <returns>How many cells changed.</returns>
    public int Patch(string? table, IReadOnlyCollection<(int Id, IEnumerable<(string? Field, string? Value)> Cells)> rows)
    {
        if (rows.Count == 0)
        {
            return 0;
        }
        if (string.IsNullOrEmpty(table))
        {
            log.Warn("patch skipped: empty table name");
            return 0;
        }
        if (Named(table) is not { } found)
        {
            log.Error($"table not found: {table}");
            return 0;
        }
        var updated = 0;
        foreach (var (id, cells) in rows)
        {
            if (found.Find(id) is not { } row)
            {
                log.Warn($"row not found: {table}[ID={id}]");
                continue;
            }
            // Count does the patching inside its predicate, cell by cell. Of three cells with one
            // not allowed it adds 2; a cell that already had the new value counts too.
            updated += cells.Count(cell => !string.IsNullOrEmpty(cell.Field) && TryPatchField(table, row, cell.Field, cell.Value));
        }
        return updated;
    }

    /// <summary>
    /// Nested lists recurse, so an int[][] can print as [[1,20],[2,5]].
    /// </summary>
    public static string FormatPatchValue(object? value) => value switch
    {
        null => "null",
        IEnumerable list and not string => $"[{string.Join(",", list.Cast<object>().Select(FormatPatchValue))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    /// <summary>True for the columns that a server may change.</summary>
    public static bool IsFieldPatchable(string table, string field) =>
        _patchableFields.TryGetValue(table, out var fields) && fields.Contains(field);

    /// <summary>Text without a value is the value zero, or an empty list.</summary>
    /// <exception cref="FormatException"/>
    /// <exception cref="OverflowException"/>
    public static object ConvertPatchValue(string? rawValue, Type type)
    {
        var text = rawValue ?? "";
        // Strings leave before the blank test: blank text is a valid string, and string has no
        // parameterless constructor for Activator.
        if (type == typeof(string))
        {
            return text;
        }
        // Convert.ChangeType would reject 1 or yes for a bool.
        if (type == typeof(bool))
        {
            return ParsePatchBool(text);
        }
        if (string.IsNullOrWhiteSpace(text))
        {
            return type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0) : Activator.CreateInstance(type)!;
        }
        // An int falls through to the last case: 12 converts, 1.5 raises FormatException and
        // 3000000000 OverflowException.
        return type == typeof(int[]) ? JsonLists.Ints(text)
            : type == typeof(long[]) ? JsonLists.Longs(text)
            : type == typeof(float[]) ? JsonLists.Floats(text)
            : type == typeof(string[]) ? JsonLists.Strings(text)
            : type == typeof(int[][]) ? JsonLists.IntLists(text)
            : type == typeof(float) ? Cells.ParseFloat(text)
            : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    /// <summary>Whatever is no word for yes means no.</summary>
    public static bool ParsePatchBool(string text) => text.Trim().Trim('"').ToLowerInvariant() is "true" or "1" or "yes" or "y";

    private bool TryPatchField(string table, CsvDataBase row, string field, string? rawValue)
    {
        var place = $"{table}[ID={row.ID}].{field}";
        if (!IsFieldPatchable(table, field))
        {
            log.Warn($"field not allowed: {place}");
            return false;
        }
        // Has to follow the allow list check, because the result of Find is used without a null
        // test.
        var column = RowClass.Of(row.GetType()).Find(field)!;
        try
        {
            // Conversion finishes before Set runs, so text that cannot be read leaves the old
            // value in place.
            var oldValue = column.Get(row);
            column.Set(row, ConvertPatchValue(rawValue, column.Type));
            log.Note($"{place}: {FormatPatchValue(oldValue)} -> {FormatPatchValue(column.Get(row))}");
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            log.Error($"patch failed: {place}={rawValue}, error={error.Message}");
            return false;
        }
    }
}
