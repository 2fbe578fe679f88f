namespace Game;

/// <summary>How far the player is with a letter, by the server's numbers.</summary>
internal static class MailState
{
    public const int Unread = 0;

    /// <summary>Read, and its gift was taken.</summary>
    public const int Done = 2;
}
