namespace Game;

/// <summary>Answers what this edition of the game is made for. What it does not know is empty, or false.</summary>
public interface IClientEnvBridge
{
    /// <summary>"test", or the store that the edition is sold in.</summary>
    string GetChannelName() => "";

    /// <summary>For the log.</summary>
    string GetEnv() => "";

    /// <summary>For the log.</summary>
    string GetPackageName() => "";

    /// <summary>The game server.</summary>
    string GetConnUrl() => "";

    /// <summary>Where the statistics go, to the game server unless the edition names another; the paths of the reports follow.</summary>
    string GetReportUrl() => "";

    /// <summary>The page with newer versions.</summary>
    string GetDownloadUrl() => "";

    /// <summary>The game's page in its store, for editions that name no page with newer versions.</summary>
    string GetStorePageUrl() => "";

    string GetUserAgreementUrl() => "";

    string GetPrivacyPolicyUrl() => "";

    /// <summary>The page for questions and complaints, where no platform has one of its own.</summary>
    string GetCustomerServiceUrl() => "";

    /// <summary>The name of a <see cref="LanguageType"/>; empty for the language of the player's system.</summary>
    string GetDefaultLanguage() => "";

    /// <summary>Names of <see cref="LanguageType"/> with commas between them.</summary>
    string GetSupportedLanguages() => "";

    /// <summary>Show the notice on healthy gaming.</summary>
    bool GetHealthyGamingAdvice() => false;

    /// <summary>Ask for consent before anything is loaded.</summary>
    bool GetUserPrivacyAgreement() => false;

    /// <summary>Show the age that the game is made for.</summary>
    bool GetAgeGrading() => false;

    /// <summary>Nothing is paid for: purchases go straight to the server, and advertisements count as watched.</summary>
    bool GetTestPay() => false;

    /// <summary>Those who take money in this edition, by the names in <see cref="PayProvider"/> and with commas between them.</summary>
    string GetPayProviders() => "";

    /// <summary>Show the table's price when the store has none.</summary>
    bool GetShowDefaultPriceWhenIapPriceUnavailable() => false;

    /// <summary>Offer to log in with an account of the platform.</summary>
    bool GetShowNativeLogin() => false;

    /// <summary>Offer to play without an account.</summary>
    bool GetShowVisitorLogin() => false;

    bool GetShowAntiAddictionNotice() => false;
}
