using System.Runtime.CompilerServices;

namespace Tables;

/// <summary>A row of a configuration table. Rows are shared by all readers, who leave them as they are.</summary>
public abstract class CsvDataBase
{
    /// <summary>
    /// Answers a key of <see cref="CsvLocalizedTable"/> with its text in the player's language, or else with the key. Also told whether
    /// there must be one: an empty cell seldom has a text. Without it, columns that end in _L show what stands in their cells.
    /// </summary>
    public static Func<string, bool, string>? TextOfKey { get; set; }

    public int ID { get; set; }

    public bool Check(int id) => ID == id;

    /// <summary>The key under which the text of one cell is translated.</summary>
    public static string TextKey(string table, string column, int id) => $"{table}_{column}_{id}";

    protected string Localized(string cell, [CallerMemberName] string column = "")
    {
        if (TextOfKey == null)
        {
            return cell;
        }
        var key = TextKey(GetType().Name, column, ID);
        var text = TextOfKey(key, cell.Length > 0);
        return text.Length == 0 || text == key ? cell : text;
    }
}
