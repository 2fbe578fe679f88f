namespace Server;

/// <summary>What keeps the server from its files. They are as they were; damage is another matter, see <see cref="Database.Open"/>.</summary>
public enum DiskTrouble
{
    Unreadable,
    Full,
    NotWritable,

    /// <summary>Another server works with them.</summary>
    InUse,

    /// <summary>A newer version of the program has written them.</summary>
    TooNew,
}
