namespace Game;

/// <summary>An event that the server has not taken, and why.</summary>
public sealed class DotUploadFailedItem
{
    public string? event_id;
    public string? reason;
}
