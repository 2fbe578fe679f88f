/*
 * Sends one "login" call through NativeBridge and turns the answer into a LoginResult, with
 * NativeCallbackPayload reading the text. The platform picks the account service, so the provider
 * in the result comes from the answer and not from the caller. Configuring and signing out are
 * only logged.
 */
namespace Game;

/// <summary>Signs in through the platform, which chooses the service itself.</summary>
public sealed class NativeLoginBridge : ILoginBridge
{
    /// <summary>
    /// Read when SignIn starts, so SetAccountFilter has to be called before it to have an effect.
    /// </summary>
    private bool m_filterAuthorized = true;

    public void SignIn(Action<LoginResult>? callback)
    {
        // With the filter on the third value stays null; only a filter switched off sends "force".
        var argument = NativeArg.Build(null, null, m_filterAuthorized ? null : "force");
        var code = NativeBridge.Call("login", argument, payload => callback?.Invoke(ReadResult(NativeCallbackPayload.Parse(payload))));
        // Any code but ResultAsync is taken as a refusal and answered at once, before SignIn
        // returns.
        if (code != NativeBridge.ResultAsync)
        {
            callback?.Invoke(new LoginResult { ErrorMessage = "native login sync ret = " + NativeBridge.DescribeResult(code) });
        }
    }

    /// <summary>
    /// The wish for a provider is dropped, so callers must look at Provider in the result.
    /// </summary>
    public void SignIn(LoginProvider provider, Action<LoginResult>? callback) => SignIn(callback);

    public void EnsureConfigured(LoginProvider provider) =>
        ZyLog.Log(LogModule.Sys, $"[LoginBridge] EnsureConfigured provider={provider} (native self-managed)");

    public void SignOut(LoginProvider provider) =>
        ZyLog.LogWarning(LogModule.Sys, $"[LoginBridge] SignOut provider={provider} not supported by native adapter, ignored.");

    public void SetAccountFilter(LoginProvider provider, bool filterAuthorized)
    {
        m_filterAuthorized = filterAuthorized;
        ZyLog.Log(LogModule.Sys, $"[LoginBridge] SetAccountFilter provider={provider}, filter={filterAuthorized}");
    }

    /// <summary>
    /// Case does not matter. Null and ids not listed here become Unknown, which ReadResult does not
    /// accept for a success.
    /// </summary>
    public static LoginProvider ParseProvider(string? id) => id?.ToLowerInvariant() switch
    {
        "google_sign_in" or "google" => LoginProvider.Google,
        "taptap" => LoginProvider.TapTap,
        "apple" => LoginProvider.Apple,
        _ => LoginProvider.Unknown,
    };

    private static LoginResult ReadResult(NativeCallbackPayload answer)
    {
        var provider = ParseProvider(answer.Get("provider"));
        // A success must name a known service: "status=ok&provider=other" comes back as a failure.
        if (answer.IsSuccess && provider == LoginProvider.Unknown)
        {
            return new LoginResult { ErrorMessage = "Native login succeeded without a supported provider" };
        }
        // Services name the same field differently, and the first name with a value wins.
        // AccessToken may hold a whole JSON object, when the token brings its own key.
        return new LoginResult
        {
            Success = answer.IsSuccess,
            Provider = provider,
            UserId = answer.Get("userId", "user_id", "uid", "openId", "openid"),
            Email = answer.Get("email"),
            IdToken = answer.Get("idToken", "id_token", "token", "authCode"),
            AccessToken = answer.Get("accessToken"),
            ErrorMessage = answer.IsSuccess ? null : answer.ErrorMessage,
            UserCancelled = answer.IsCancelled,
        };
    }
}
