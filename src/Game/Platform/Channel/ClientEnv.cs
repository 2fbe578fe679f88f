/*
 * Passes each question about the edition to the bridge in Instance at the moment of the call and
 * keeps no answers, so a new bridge counts from the next question on. Reset puts a fresh
 * EditorClientEnvBridge in place of whatever was set.
 */
namespace Game;

/// <summary>What this edition of the game is made for: everybody asks here.</summary>
public static class ClientEnv
{
    /// <summary>
    /// The default bridge reads its built-in text when this class is first used.
    /// </summary>
    public static IClientEnvBridge Instance { get; set; } = new EditorClientEnvBridge();

    public static string GetChannelName() => Instance.GetChannelName();

    public static string GetEnv() => Instance.GetEnv();

    public static string GetPackageName() => Instance.GetPackageName();

    public static string GetConnUrl() => Instance.GetConnUrl();

    public static string GetReportUrl() => Instance.GetReportUrl();

    public static string GetDownloadUrl() => Instance.GetDownloadUrl();

    /// <summary>
    /// NativeClientEnvBridge has no method for this, so the interface's default answers with an
    /// empty text. That works because Instance has the type of the interface.
    /// </summary>
    public static string GetStorePageUrl() => Instance.GetStorePageUrl();

    public static string GetUserAgreementUrl() => Instance.GetUserAgreementUrl();

    public static string GetPrivacyPolicyUrl() => Instance.GetPrivacyPolicyUrl();

    public static string GetCustomerServiceUrl() => Instance.GetCustomerServiceUrl();

    public static string GetDefaultLanguage() => Instance.GetDefaultLanguage();

    public static string GetSupportedLanguages() => Instance.GetSupportedLanguages();

    public static bool GetHealthyGamingAdvice() => Instance.GetHealthyGamingAdvice();

    public static bool GetUserPrivacyAgreement() => Instance.GetUserPrivacyAgreement();

    public static bool GetAgeGrading() => Instance.GetAgeGrading();

    public static bool GetTestPay() => Instance.GetTestPay();

    /// <summary>
    /// Names joined by commas, or empty; through NativeClientEnvBridge it is empty, again by the
    /// interface's default.
    /// </summary>
    public static string GetPayProviders() => Instance.GetPayProviders();

    public static bool GetShowDefaultPriceWhenIapPriceUnavailable() => Instance.GetShowDefaultPriceWhenIapPriceUnavailable();

    public static bool GetShowNativeLogin() => Instance.GetShowNativeLogin();

    public static bool GetShowVisitorLogin() => Instance.GetShowVisitorLogin();

    public static bool GetShowAntiAddictionNotice() => Instance.GetShowAntiAddictionNotice();

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => Instance = new EditorClientEnvBridge();
}
