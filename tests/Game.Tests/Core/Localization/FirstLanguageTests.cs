/*
 * Covers how LocalizedUtil settles on a language when it is first used: a stored choice if there
 * is one, else the edition's default or the system's culture, with English as the last resort.
 * Edition supplies the default and the list of offered languages. Tests set the edition,
 * preferences and cultures before they touch LocalizedUtil, because the choice is made from them
 * at that point. Warnings end up in _log through Log.Write.
 */
using System.Globalization;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class FirstLanguageTests : IDisposable
{
    private const string All = "ZH_CN,ZH_TW,EN_US,FA_IR";

    private readonly (CultureInfo, CultureInfo) _culture = (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture);
    private readonly List<string> _log = [];

    public FirstLanguageTests()
    {
        StaticServices.Reset();
        Log.Write = (_, text, _) => _log.Add(text);
    }

    public void Dispose()
    {
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (CultureInfo.InvariantCulture, CultureInfo.InvariantCulture);
        // The cultures are made invariant first so that this call meets no culture of a test; the
        // saved ones return last because the call itself changes how numbers are formatted.
        Device.LeaveCulture();
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = _culture;
    }

    /// <summary>
    /// A row gives the edition's default, its offered languages, the culture, the UI culture and
    /// the result. Either culture can point to Persian, as fa-AF with en-US shows. A default is
    /// trimmed and read without regard to case, but one that is unknown or not offered yields to
    /// the system. English can be the result even where the list lacks it.
    /// </summary>
    [Theory]
    [InlineData("", All, "fa-IR", "fa-IR", LanguageType.FA_IR)]
    [InlineData("", All, "fa-AF", "en-US", LanguageType.FA_IR)]
    [InlineData("", All, "en-US", "fa", LanguageType.FA_IR)]
    [InlineData("", All, "zh-CN", "zh-CN", LanguageType.ZH_CN)]
    [InlineData("", All, "zh-SG", "zh-SG", LanguageType.ZH_CN)]
    [InlineData("", All, "zh-TW", "zh-TW", LanguageType.ZH_TW)]
    [InlineData("", All, "zh-HK", "zh-Hant-HK", LanguageType.ZH_TW)]
    [InlineData("", All, "de-DE", "de-DE", LanguageType.EN_US)]
    [InlineData("", All, "", "", LanguageType.EN_US)]
    [InlineData("", "ZH_CN,ZH_TW", "fa-IR", "fa-IR", LanguageType.EN_US)]
    [InlineData(" fa_ir ", "ZH_CN, FA_IR", "zh-CN", "zh-CN", LanguageType.FA_IR)]
    [InlineData("EN_US", "ZH_CN,FA_IR", "zh-CN", "zh-CN", LanguageType.ZH_CN)]
    [InlineData("Klingon", All, "zh-CN", "zh-CN", LanguageType.ZH_CN)]
    public void A_new_player_gets_the_editions_language_or_that_of_the_system(
        string first, string supported, string culture, string language, LanguageType expected)
    {
        ClientEnv.Instance = new Edition(first, supported);
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        CultureInfo.CurrentUICulture = new CultureInfo(language);
        Device.LeaveCulture();
        Assert.Equal("1.5", $"{1.5}");

        Assert.Equal(expected, LocalizedUtil.Instance.m_CurrentLanguage);
        Assert.Equal((int)expected, Storage.Preferences.GetInt(LocalizedUtil.LocalizedPrefsKey, -1));
    }

    [Theory]
    [InlineData(LanguageType.FA_IR, All, LanguageType.FA_IR)]
    [InlineData(LanguageType.ZH_CN, All, LanguageType.ZH_CN)]
    [InlineData(LanguageType.FA_IR, "ZH_CN,EN_US", LanguageType.EN_US)]
    [InlineData((LanguageType)9, All, LanguageType.EN_US)]
    public void A_stored_choice_holds_while_the_language_is_offered(LanguageType stored, string supported, LanguageType expected)
    {
        Storage.Preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)stored);
        ClientEnv.Instance = new Edition("", supported);
        Assert.Equal(expected, LocalizedUtil.Instance.m_CurrentLanguage);
        // A choice that does not hold is overwritten: 9 goes in and the number of EN_US comes out.
        Assert.Equal((int)expected, Storage.Preferences.GetInt(LocalizedUtil.LocalizedPrefsKey));
    }

    /// <summary>
    /// Numbers are refused as names, so 2 gets a warning like xx. Blank entries are skipped, and a
    /// list of nothing else gets one warning.
    /// </summary>
    [Theory]
    [InlineData("EN_US,2, xx ", new[] { "无效的可支持语言: 2", "无效的可支持语言: xx" })]
    [InlineData(" , ,", new[] { "可支持语言为空，使用英语保底" })]
    public void A_wrong_list_of_languages_leaves_english(string supported, string[] warnings)
    {
        ClientEnv.Instance = new Edition("", supported);
        Assert.Equal([LanguageType.EN_US], Enum.GetValues<LanguageType>().Where(LocalizedUtil.IsLanguageSupported));
        Assert.Equal(warnings.Select(warning => $"[Sys] {warning}"), _log);
    }

    [Fact]
    public void This_edition_offers_every_language()
    {
        Assert.All(Enum.GetValues<LanguageType>(), language => Assert.True(LocalizedUtil.IsLanguageSupported(language)));
        Assert.Empty(_log);
    }

    private sealed class Edition(string first, string supported) : IClientEnvBridge
    {
        public string GetDefaultLanguage() => first;

        public string GetSupportedLanguages() => supported;

        public string GetReportUrl() => "";
    }
}
