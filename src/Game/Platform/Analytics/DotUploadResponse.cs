namespace Game;

/// <summary>What the server says to a batch of events.</summary>
public sealed class DotUploadResponse
{
    /// <summary>1 when it has taken them.</summary>
    public int code;
    public string? message;

    /// <summary>Unix milliseconds.</summary>
    public long server_time;
    public int accepted;

    /// <summary>How many the server knew already.</summary>
    public int duplicated;
    public List<DotUploadFailedItem>? failed;
}
