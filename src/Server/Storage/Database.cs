using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Server;

/// <summary>One file of the server. Pieces of work run one after another, each whole or not at all.</summary>
internal sealed class Database : IDisposable
{
    private readonly Lock _lock = new();
    private readonly SqliteConnection _connection;
    private readonly Sql _sql;

    /// <param name="schema">The folder of Schema with the scripts that make the tables.</param>
    /// <param name="copy">Where a copy is kept of what the file held at this start.</param>
    /// <exception cref="IOException">Another server uses the file, or it is damaged.</exception>
    public Database(string file, string schema, string? copy = null)
    {
        _connection = new SqliteConnection($"Data Source={file};Pooling=False;Default Timeout=1");
        _sql = new Sql(_connection);
        try
        {
            _connection.Open();
            // Exclusive: a second server on the same books would credit things twice.
            // A commit outlives the death of this process; only a power cut may take back the last moments.
            Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
            if (copy is not null && Version > 0)
            {
                KeepCopy(copy);
            }
            Update(schema);
        }
        catch (SqliteException error)
        {
            Dispose();
            throw new IOException(
                error.SqliteErrorCode is raw.SQLITE_BUSY or raw.SQLITE_LOCKED
                    ? $"{file} is in use. Another game or server is running with the same folder."
                    : $"{file} cannot be read. {error.Message}{Advice(file, copy)}",
                error);
        }
    }

    private int Version => (int)_sql.Number("PRAGMA user_version")!;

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

    private static string Advice(string file, string? copy) => File.Exists(copy)
        ? $" {copy} holds it as it was at the last good start: put that in its place, and remove {file}-wal."
        : "";

    /// <summary>Reads the whole file on the way, so that damage shows before it spreads; then the last good copy stays.</summary>
    private void KeepCopy(string copy)
    {
        var fresh = copy + ".new";
        File.Delete(fresh);
        _sql.Run("VACUUM INTO ?1", fresh);
        using (var written = File.OpenWrite(fresh))
        {
            written.Flush(flushToDisk: true);
        }
        File.Move(fresh, copy, overwrite: true);
    }

    /// <summary>Brings the file to the newest form: runs the numbered scripts that it has not seen.</summary>
    private void Update(string schema)
    {
        var assembly = typeof(Database).Assembly;
        var scripts = assembly.GetManifestResourceNames()
            .Where(name => name.Contains($".{schema}.") && name.EndsWith(".sql"))
            .Order(StringComparer.Ordinal)
            .ToList();
        var version = Version;
        if (version > scripts.Count)
        {
            throw new InvalidDataException("A newer version of the program has written these books.");
        }
        for (; version < scripts.Count; version++)
        {
            using var script = new StreamReader(assembly.GetManifestResourceStream(scripts[version])!);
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
