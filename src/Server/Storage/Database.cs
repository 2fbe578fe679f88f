using System.Reflection;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Server;

/// <summary>The file with all accounts and books. Pieces of work run one after another, each whole or not at all.</summary>
internal sealed class Database : IDisposable
{
    private readonly Lock _lock = new();
    private readonly SqliteConnection _connection;
    private readonly Sql _sql;

    public Database(string file)
    {
        _connection = new SqliteConnection($"Data Source={file};Pooling=False;Default Timeout=1");
        _sql = new Sql(_connection);
        try
        {
            _connection.Open();
            // Exclusive: a second server on the same books would credit things twice.
            // A commit outlives the death of this process; only a power cut may take back the last moments.
            Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
            Update();
        }
        catch (SqliteException error)
        {
            Dispose();
            throw new IOException(
                error.SqliteErrorCode is raw.SQLITE_BUSY or raw.SQLITE_LOCKED
                    ? $"{file} is in use. Another game or server is running with the same folder."
                    : $"The accounts in {file} cannot be opened. {error.Message}",
                error);
        }
    }

    /// <summary>Runs a piece of work. An error inside takes back everything that it wrote.</summary>
    public T Do<T>(Func<Sql, T> work)
    {
        lock (_lock)
        {
            _sql.Run("BEGIN IMMEDIATE");
            try
            {
                var result = work(_sql);
                _sql.Run("COMMIT");
                return result;
            }
            finally
            {
                if (raw.sqlite3_get_autocommit(_connection.Handle) == 0)
                {
                    _sql.Run("ROLLBACK");
                }
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _connection.Dispose();
        }
    }

    /// <summary>Brings the file to the newest form: runs the numbered scripts that it has not seen.</summary>
    private void Update()
    {
        var scripts = typeof(Database).Assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".sql"))
            .Order(StringComparer.Ordinal)
            .ToList();
        var version = (int)_sql.Number("PRAGMA user_version")!;
        if (version > scripts.Count)
        {
            throw new InvalidDataException("A newer version of the program has written these books.");
        }
        for (; version < scripts.Count; version++)
        {
            using var script = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(scripts[version])!);
            Script($"BEGIN; {script.ReadToEnd()}; PRAGMA user_version = {version + 1}; COMMIT");
        }
    }

    private void Script(string text)
    {
        using var command = _connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }
}
