using Microsoft.Data.Sqlite;
using SQLitePCL;
using Tables;

namespace Server;

/// <summary>One file of the server. Pieces of work run one after another, each whole or not at all.</summary>
internal sealed class Database : IDisposable
{
    /// <summary>The file itself, and what SQLite keeps beside it: an old journal must not run into another file of the same name.</summary>
    private static readonly string[] _parts = ["", "-wal", "-shm"];

    /// <summary>A power cut takes back no more than this.</summary>
    private static readonly TimeSpan _risk = TimeSpan.FromSeconds(1);

    private readonly Lock _lock = new();
    private readonly string _file;
    private readonly SqliteConnection _connection;
    private readonly Sql _sql;
    private readonly Timer _saving;
    private volatile bool _isSavingDue;

    private Database(string file, string schema, ITableLog log, string? copy)
    {
        _file = file;
        _connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }.ToString());
        _sql = new Sql(_connection);
        _saving = new Timer(_ => SaveInTime(log));
        try
        {
            _connection.Open();
            // Exclusive: a second server on the same books would credit things twice.
            // A commit outlives the death of this process. For power cuts there is Save, so that nobody else waits for the disk.
            Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON");
            IsNew = Version == 0;
            if (copy is not null && !IsNew)
            {
                KeepCopy(copy, log);
            }
            Update(file, schema);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Nothing when the file was as it should be.</summary>
    public Repair? Repair { get; private init; }

    /// <summary>There was nothing in the file before this start.</summary>
    public bool IsNew { get; }

    private int Version => (int)_sql.Number("PRAGMA user_version")!;

    /// <summary>Damage mends itself: the file is put aside, and its copy takes its place. All other trouble changes none.</summary>
    /// <param name="schema">The folder of Schema with the scripts that make the tables.</param>
    /// <param name="copy">Where a copy is kept of what the file held at this start.</param>
    public static Database Open(string file, string schema, ITableLog log, string? copy = null)
    {
        // A file that has gone or is empty would be a new one for SQLite. Beside its copy it was not.
        var repair = File.Exists(copy) && new FileInfo(file) is not { Exists: true, Length: > 0 } ? Mend(file, copy, log) : null;
        while (true)
        {
            try
            {
                return new Database(file, schema, log, copy) { Repair = repair };
            }
            catch (SqliteException error) when (IsDamage(error) && repair is not { From: null })
            {
                log.Error($"{file} is damaged. {error.Message}");
                if (repair is not null)
                {
                    // The copy was no better.
                    PutAside(copy!, log);
                }
                repair = Mend(file, copy, log);
            }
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
                if (!_isSavingDue)
                {
                    _isSavingDue = true;
                    _saving.Change(_risk, Timeout.InfiniteTimeSpan);
                }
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

    /// <summary>Returns when everything done so far is on the disk. Others go on working meanwhile.</summary>
    public void Save()
    {
        // What comes meanwhile gets a time of its own.
        _isSavingDue = false;
        try
        {
            using var journal = File.OpenHandle(_file + "-wal", FileMode.Open, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(journal);
        }
        catch (FileNotFoundException)
        {
            // What SQLite has moved from its journal into the file is on the disk.
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _saving.Dispose();
            _connection.Dispose();
        }
    }

    private static bool IsDamage(SqliteException error) => error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB;

    private static Repair Mend(string file, string? copy, ITableLog log)
    {
        if (!File.Exists(copy))
        {
            PutAside(file, log);
            return new Repair(From: null);
        }
        Replace(file, fresh =>
        {
            File.Copy(copy, fresh);
            // Only now: had there been no room for the other, nothing would have changed.
            PutAside(file, log);
        });
        var from = new DateTimeOffset(File.GetLastWriteTimeUtc(copy));
        log.Warn($"{file} holds again what it held on {from:u}.");
        return new Repair(from);
    }

    private static void PutAside(string file, ITableLog log)
    {
        var aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}";
        foreach (var part in _parts.Where(part => File.Exists(file + part)))
        {
            File.Move(file + part, aside + part);
            log.Warn($"{file}{part} was put aside as {aside}{part}.");
        }
    }

    /// <summary>Until the new file is whole and on the disk, the old one stays.</summary>
    private static void Replace(string file, Action<string> write)
    {
        var fresh = file + ".new";
        try
        {
            File.Delete(fresh);
            write(fresh);
            using (var written = File.OpenWrite(fresh))
            {
                written.Flush(flushToDisk: true);
            }
            File.Move(fresh, file, overwrite: true);
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    private void SaveInTime(ITableLog log)
    {
        try
        {
            Save();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            log.Error($"A power cut would take back the last moments of {_file}. {error.Message}");
        }
    }

    /// <summary>Reads the whole file on the way, so that damage shows before it spreads. Where there is no room for it, the earlier copy stays.</summary>
    private void KeepCopy(string copy, ITableLog log)
    {
        try
        {
            Replace(copy, fresh => _sql.Run("VACUUM INTO ?1", fresh));
        }
        catch (Exception error) when (DiskException.TroubleOf(error) is not null && !(error is SqliteException sqlite && IsDamage(sqlite)))
        {
            log.Warn($"{copy} stays as it was at an earlier start. {error.Message}");
        }
    }

    /// <summary>Brings the file to the newest form: runs the numbered scripts that it has not seen.</summary>
    private void Update(string file, string schema)
    {
        var assembly = typeof(Database).Assembly;
        var scripts = assembly.GetManifestResourceNames()
            .Where(name => name.Contains($".{schema}.") && name.EndsWith(".sql"))
            .Order(StringComparer.Ordinal)
            .ToList();
        var version = Version;
        if (version > scripts.Count)
        {
            throw new DiskException(DiskTrouble.TooNew, file);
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
