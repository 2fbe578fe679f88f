/*
 * Fetches each answer from NativeBridge.Shell by the getter's name and caches nothing. ReadString
 * turns every failure into a warning and an empty text, so a getter does not throw for want of a
 * platform.
 */
namespace Game;

/// <summary>Asks the platform about the edition, each time anew.</summary>
public sealed class NativeClientEnvBridge : IClientEnvBridge
{
    public string GetChannelName() => ReadString("getChannelName");

    public string GetEnv() => ReadString("getEnv");

    public string GetPackageName() => ReadString("getPackageName");

    public string GetConnUrl() => ReadString("getConnUrl");

    public string GetReportUrl() => ReadString("getReportUrl");

    public string GetDownloadUrl() => ReadString("getDownloadUrl");

    public string GetUserAgreementUrl() => ReadString("getUserAgreementUrl");

    public string GetPrivacyPolicyUrl() => ReadString("getPrivacyPolicyUrl");

    public string GetDefaultLanguage() => ReadString("getDefaultLanguage");

    public string GetSupportedLanguages() => ReadString("getSupportedLanguages");

    public bool GetHealthyGamingAdvice() => ReadBool("getHealthyGamingAdvice");

    public bool GetUserPrivacyAgreement() => ReadBool("getUserPrivacyAgreement");

    public bool GetAgeGrading() => ReadBool("getAgeGrading");

    public bool GetTestPay() => ReadBool("getTestPay");

    public bool GetShowDefaultPriceWhenIapPriceUnavailable() => ReadBool("getShowDefaultPriceWhenIapPriceUnavailable");

    public bool GetShowNativeLogin() => ReadBool("getShowNativeLogin");

    public bool GetShowVisitorLogin() => ReadBool("getShowVisitorLogin");

    public bool GetShowAntiAddictionNotice() => ReadBool("getShowAntiAddictionNotice");

    /// <summary>
    /// Only "true", in any case, counts; a failed read gives an empty text and so false.
    /// </summary>
    private static bool ReadBool(string getter) => ReadString(getter).Equals("true", StringComparison.OrdinalIgnoreCase);

    private static string ReadString(string getter)
    {
        try
        {
            // A missing shell is thrown as an exception on purpose of sharing the catch below,
            // which logs the getter's name. A null answer becomes an empty text without a warning.
            return (NativeBridge.Shell ?? throw new NotSupportedException("there is no platform")).Get(getter) ?? "";
        }
        catch (Exception error)
        {
            ZyLog.LogWarning(LogModule.Sys, $"native.{getter} failed: {error.Message}");
            return "";
        }
    }
}
