namespace Game;

/// <summary>What can be done with letters, by the server's numbers.</summary>
public enum MailAction
{
    Claim = 1,
    Read = 2,
    Remove = 3,
    RemoveAll = 4,
    ClaimAll = 5,
}
