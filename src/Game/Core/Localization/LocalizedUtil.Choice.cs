/*
 * Decides which languages are offered and which one a player without a usable stored choice gets.
 * The offered set is read from ClientEnv on first use. The constructor checks the stored language
 * against it and, where that fails or nothing is stored, saves the answer of GetInitialLanguage,
 * which tries ClientEnv's default, then the device, then English.
 */
using System.Globalization;

namespace Game;

// Which languages there are, and which one a new player gets.
public sealed partial class LocalizedUtil
{
    private static HashSet<LanguageType>? m_supportedLanguages;

    /// <summary>
    /// Kept after the first read, so a changed list counts only once Reset has set the field to
    /// null.
    /// </summary>
    private static HashSet<LanguageType> SupportedLanguages => m_supportedLanguages ??= ReadSupportedLanguages();

    public static bool IsLanguageSupported(LanguageType type) => SupportedLanguages.Contains(type);

    /// <summary>The one that this edition starts in, or else that of the player's system.</summary>
    public static LanguageType GetInitialLanguage()
    {
        var wanted = ClientEnv.GetDefaultLanguage();
        if (!string.IsNullOrWhiteSpace(wanted))
        {
            // A number parses too, but the set holds only defined languages, so an undefined one
            // is turned down here.
            if (Enum.TryParse(wanted.Trim(), ignoreCase: true, out LanguageType type) && IsLanguageSupported(type))
            {
                return type;
            }
            ZyLog.LogWarning(LogModule.Sys, $"无效的渠道默认语言: {wanted}");
        }
        var own = GetDefaultLanguageBySystem();
        return IsLanguageSupported(own) ? own : LanguageType.EN_US;
    }

    public static LanguageType GetDefaultLanguageBySystem()
    {
        // Either one is enough and goes first: a Persian culture on a device set to Chinese gives
        // FA_IR.
        if (IsPersian(Device.Culture) || IsPersian(Device.Language))
        {
            return LanguageType.FA_IR;
        }
        if (Device.Language.TwoLetterISOLanguageName != "zh")
        {
            return LanguageType.EN_US;
        }
        // Climbs the parent cultures: zh-TW reaches zh-Hant, while zh-CN passes zh-Hans and zh and
        // ends at the invariant culture's empty name, giving ZH_CN.
        return IsTraditional(Device.Language) ? LanguageType.ZH_TW : LanguageType.ZH_CN;
    }

    private static bool IsPersian(CultureInfo culture) => culture.TwoLetterISOLanguageName == "fa";

    // Regions know their script: the parent of zh-HK is zh-Hant.
    private static bool IsTraditional(CultureInfo culture) =>
        culture.Name == "zh-Hant" || (culture.Name.Length > 0 && IsTraditional(culture.Parent));

    private static HashSet<LanguageType> ReadSupportedLanguages()
    {
        HashSet<LanguageType> supported = [];
        foreach (var piece in ClientEnv.GetSupportedLanguages().Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            // A number would be read as a language too.
            if (Enum.TryParse(piece, ignoreCase: true, out LanguageType type) && piece.Equals(type.ToString(), StringComparison.OrdinalIgnoreCase)
                && Enum.IsDefined(type))
            {
                supported.Add(type);
            }
            else
            {
                ZyLog.LogWarning(LogModule.Sys, $"无效的可支持语言: {piece}");
            }
        }
        // Callers can count on at least one language, even when the list is empty or every piece
        // was refused.
        if (supported.Count == 0)
        {
            ZyLog.LogWarning(LogModule.Sys, "可支持语言为空，使用英语保底");
            supported.Add(LanguageType.EN_US);
        }
        return supported;
    }
}
