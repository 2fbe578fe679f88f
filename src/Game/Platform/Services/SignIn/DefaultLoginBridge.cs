/*
 * Refuses sign-ins at once and only logs the other requests, so that callers need not ask whether
 * the platform has accounts. LoginBridge creates it when it is used with no implementation set, as
 * after NativeBridgeInstaller.Reset.
 */
namespace Game;

/// <summary>Serves where the platform has no accounts to sign in with.</summary>
public sealed class DefaultLoginBridge : ILoginBridge
{
    private const string NotAttached = "Login native impl not attached";

    public void SignIn(Action<LoginResult>? callback) => SignIn(LoginProvider.Unknown, callback);

    public void SignIn(LoginProvider provider, Action<LoginResult>? callback)
    {
        ZyLog.LogWarning(LogModule.Sys, $"[LoginBridge] SignIn provider={provider}: {NotAttached}");
        // Runs before SignIn returns. Success and UserCancelled keep their default of false, so
        // this reads as a failure and not as the player's choice.
        callback?.Invoke(new LoginResult { Provider = provider, ErrorMessage = NotAttached });
    }

    public void EnsureConfigured(LoginProvider provider) =>
        ZyLog.Log(LogModule.Sys, $"[LoginBridge] EnsureConfigured (stub) provider={provider}", "yellow");

    public void SignOut(LoginProvider provider) => ZyLog.Log(LogModule.Sys, $"[LoginBridge] SignOut (stub) provider={provider}", "yellow");

    public void SetAccountFilter(LoginProvider provider, bool filterAuthorized) =>
        ZyLog.Log(LogModule.Sys, $"[LoginBridge] SetAccountFilter (stub) provider={provider}, filter={filterAuthorized}", "yellow");
}
