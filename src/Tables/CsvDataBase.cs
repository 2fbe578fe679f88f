using System.Runtime.CompilerServices;

namespace Tables;

/// <summary>A row of a configuration table. Rows are shared by all readers, who leave them as they are.</summary>
public abstract class CsvDataBase
{
    /// <summary>
    /// Takes a key of <see cref="CsvLocalizedTable"/> and what stands in the cell, and says what the player reads. Without it, columns
    /// that end in _L show what stands in their cells.
    /// </summary>
    public static Func<string, string, string>? Translate { get; set; }

    public int ID { get; set; }

    public bool Check(int id) => ID == id;

    /// <summary>The key under which the text of one cell is translated.</summary>
    public static string TextKey(string table, string column, int id) => $"{table}_{column}_{id}";

    protected string Localized(string cell, [CallerMemberName] string column = "") =>
        Translate == null ? cell : Translate(TextKey(GetType().Name, column, ID), cell);
}
