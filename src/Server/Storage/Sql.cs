using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>Runs statements, each prepared once. The values fill ?1, ?2 and so on in the text.</summary>
internal sealed class Sql(SqliteConnection connection)
{
    private readonly Dictionary<string, SqliteCommand> _prepared = [];

    /// <summary>Returns how many rows changed.</summary>
    public int Run(string text, params ReadOnlySpan<object?> values) => Filled(text, values).ExecuteNonQuery();

    /// <summary>The first number of the first row; nothing without a row.</summary>
    public long? Number(string text, params ReadOnlySpan<object?> values) => (long?)Filled(text, values).ExecuteScalar();

    public List<T> Rows<T>(string text, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Filled(text, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }
        return rows;
    }

    /// <summary>The first row, if there is one.</summary>
    public T? Row<T>(string text, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
        where T : struct
    {
        using var reader = Filled(text, values).ExecuteReader();
        return reader.Read() ? read(reader) : null;
    }

    private SqliteCommand Filled(string text, ReadOnlySpan<object?> values)
    {
        if (!_prepared.TryGetValue(text, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = text;
            for (var i = 1; i <= values.Length; i++)
            {
                command.Parameters.Add(new SqliteParameter { ParameterName = $"?{i}" });
            }
            _prepared.Add(text, command);
        }
        for (var i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        }
        return command;
    }
}
