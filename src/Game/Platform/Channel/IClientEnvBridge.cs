namespace Game;

/// <summary>Answers what this edition of the game is made for.</summary>
public interface IClientEnvBridge
{
    /// <summary>Where reports go; empty for the built-in address.</summary>
    string GetReportUrl();

    /// <summary>The name of a <see cref="LanguageType"/>; empty for the language of the player's system.</summary>
    string GetDefaultLanguage();

    /// <summary>Names of <see cref="LanguageType"/> with commas between them.</summary>
    string GetSupportedLanguages();
}
