using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Server;

/// <summary>The server cannot work with its files.</summary>
/// <param name="line">Of a text file; 0 when it is about the whole of it.</param>
public sealed class DiskException(DiskTrouble trouble, string place, Exception? cause = null, int line = 0)
    : IOException($"{place}{(line > 0 ? $", line {line}" : "")}: {Describe(trouble, cause)} Nothing was changed.", cause)
{
    private const int NoSpace = 28;
    private const int NoSpaceOnWindows = 112;
    private const int OverQuota = 122;
    private const int ReadOnlyDisk = 30;

    public DiskTrouble Trouble => trouble;

    /// <summary>Where the files are.</summary>
    public string Place => place;

    public int Line => line;

    /// <summary>Works with files, and names what keeps it from them.</summary>
    /// <exception cref="DiskException">The disk does not let it.</exception>
    public static T Watch<T>(string place, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (Exception error) when (error is not DiskException && TroubleOf(error) is not null)
        {
            throw new DiskException(TroubleOf(error)!.Value, place, error);
        }
    }

    /// <summary>Nothing for errors that have to do with no disk.</summary>
    public static DiskTrouble? TroubleOf(Exception error) => error switch
    {
        DiskException known => known.Trouble,
        SqliteException sqlite => sqlite.SqliteErrorCode switch
        {
            raw.SQLITE_BUSY or raw.SQLITE_LOCKED => DiskTrouble.InUse,
            raw.SQLITE_FULL => DiskTrouble.Full,
            raw.SQLITE_READONLY or raw.SQLITE_PERM or raw.SQLITE_CANTOPEN => DiskTrouble.NotWritable,
            _ => DiskTrouble.Unreadable,
        },
        UnauthorizedAccessException => DiskTrouble.NotWritable,
        IOException => (error.HResult & 0xffff) switch
        {
            NoSpace or NoSpaceOnWindows or OverQuota => DiskTrouble.Full,
            ReadOnlyDisk => DiskTrouble.NotWritable,
            _ => DiskTrouble.Unreadable,
        },
        _ => null,
    };

    private static string Describe(DiskTrouble trouble, Exception? cause) => trouble switch
    {
        DiskTrouble.Full => "there is no room left on this disk. Make some, then start again.",
        DiskTrouble.NotWritable => "nothing can be written here. Allow it, then start again.",
        DiskTrouble.InUse => "in use. Another game or server is running with the same folder.",
        DiskTrouble.TooNew => "written by a newer version of the program. Start that one.",
        DiskTrouble.Damaged => $"damaged. {cause?.Message.TrimEnd('.')}.",
        _ => $"cannot be read. {cause?.Message}",
    };
}
