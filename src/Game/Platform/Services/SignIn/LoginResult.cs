namespace Game;

/// <summary>How a sign-in with an account of the platform ended.</summary>
public struct LoginResult
{
    public bool Success;
    public LoginProvider Provider;
    public string? UserId;
    public string? Email;
    public string? IdToken;
    public string? AccessToken;
    public string? ErrorMessage;
    public bool UserCancelled;
}
