namespace Game;

/// <summary>What the server says to a batch of events.</summary>
public sealed class DotUploadResponse
{
    /// <summary>1 when it has taken them.</summary>
    public int code;
}
