namespace Server;

/// <summary>What keeps the server from its files. They are as they were; damaged books are another matter, see <see cref="Database.Open"/>.</summary>
public enum DiskTrouble
{
    Unreadable,
    Full,
    NotWritable,

    /// <summary>Another server works with them.</summary>
    InUse,

    /// <summary>A newer version of the program has written them.</summary>
    TooNew,

    /// <summary>What came with the program is missing or no longer makes sense.</summary>
    Damaged,
}
