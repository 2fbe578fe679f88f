namespace Game;

/// <summary>Signs in with the player's account of the platform.</summary>
public interface ILoginBridge
{
    void SignIn(Action<LoginResult>? callback);

    void EnsureConfigured(LoginProvider provider);

    void SignIn(LoginProvider provider, Action<LoginResult>? callback);

    void SignOut(LoginProvider provider);

    /// <summary>With the filter on, only accounts that have played before are on offer.</summary>
    void SetAccountFilter(LoginProvider provider, bool filterAuthorized);
}
