/*
 * Switches the game's language through LocalizedUtil and checks the texts that appear, the
 * language that stays when pictures cannot be loaded, and which switch counts when two overlap.
 * Each test starts a TestPlayer and waits for the main hall first. A switch takes time, so tests
 * wait for IsReady before they look at the result. Failed downloads are staged by putting a
 * ContentCatalog with useless locations at the front of the registered ones.
 */
using Engine;
using Engine.Tests;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>The game's own texts and pictures in every language.</summary>
public sealed class LanguageTests : IDisposable
{
    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Each_language_gets_ready_and_names_things_in_its_own_words()
    {
        _player.WaitFor("UiHallMain");
        HashSet<string> names = [];
        foreach (var language in Enum.GetValues<LanguageType>())
        {
            LocalizedUtil.Instance.SwitchLanguage(language);
            _player.WaitUntil(() => LocalizedUtil.Instance.IsReady, $"{language}");
            names.Add(CsvConfigManager.GetConfig<CsvItem>(1001)!.Name_L);
        }
        // The set drops repeated names, so two languages that share a word for this item would
        // leave fewer than four.
        Assert.Equal(4, names.Count);
    }

    [Fact]
    public void Levels_are_written_in_the_players_language()
    {
        _player.WaitFor("UiHallMain");
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.FA_IR);
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language");
        UiManager.Instance.Show(UiConfig.UiInventoryTowerSelect);
        var texts = _player.WaitFor("UiInventoryTowerSelect").GetAllBelow<Label>(withInactive: false).Select(static label => label.Text).ToList();
        // The expected text begins with the Persian word for level; the next check makes sure that
        // no label kept the Latin form.
        Assert.Contains(texts, static text => text.StartsWith("سطح", StringComparison.Ordinal));
        Assert.DoesNotContain(texts, static text => text.StartsWith("lv", StringComparison.OrdinalIgnoreCase));
        // But for the sign beside his picture.
        UiManager.Instance.Show(UiConfig.UiAccount);
        Assert.Equal("LV.1", _player.TextOf("UiAccount:level"));
    }

    [Fact]
    public void Who_chooses_a_language_whose_pictures_do_not_come_keeps_his_own()
    {
        _player.WaitFor("UiHallMain");
        var own = LocalizedUtil.Instance.m_CurrentLanguage;
        // If the game already ran in Persian, choosing it would prove nothing.
        Assert.NotEqual(LanguageType.FA_IR, own);
        // Read before the switch, so the wait below finds the error only if it is shown in the
        // player's own language.
        var words = LocalizedUtil.Instance.StringHelper(CommonTextKeys.GeneralError);
        ContentCatalog.Registered.Insert(
            0, new ContentCatalog(new Dictionary<string, BundleLocation> { ["Localized_FA_IR"] = new("http://127.0.0.1:9/Localized_FA_IR.pack") }));
        UiManager.Instance.Show(UiConfig.UiLanguages);
        _player.TapAt(_player.WaitFor("UiLanguages").GetAllBelow<Label>(withInactive: false).Find(static label => label.Text == "فارسی")!.Object);
        _player.WaitForText(words);
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language before");
        // The stored preference is checked too, or the failed language could return at the next
        // start.
        Assert.Equal((own, (int)own), (LocalizedUtil.Instance.m_CurrentLanguage, Storage.Preferences.GetInt(LocalizedUtil.LocalizedPrefsKey)));
    }

    /// <summary>It chooses each one on its way.</summary>
    [Fact]
    public void Who_turns_the_wheel_past_several_such_languages_keeps_his_own_too()
    {
        // Holds back every answer of the server until both turns of the wheel are done, so the
        // second choice is made while the first is still loading.
        TaskCompletionSource mayFail = new();
        using LoopbackServer server = new();
        server.OnRequest = async context =>
        {
            await mayFail.Task;
            context.Response.StatusCode = 503;
        };
        _player.WaitFor("UiHallMain");
        var own = LocalizedUtil.Instance.m_CurrentLanguage;
        // Every language but the player's own now leads to the failing server, so whichever the
        // wheel meets cannot load.
        ContentCatalog.Registered.Insert(0, new ContentCatalog(Enum.GetValues<LanguageType>().Where(language => language != own)
            .ToDictionary(static language => $"Localized_{language}", _ => new BundleLocation($"http://127.0.0.1:{server.Port}/"))));
        UiManager.Instance.Show(UiConfig.UiLanguages);
        var wheel = _player.WaitFor("UiLanguages").Get<UiLanguages>()!;
        wheel.OnWheel(1);
        wheel.OnWheel(1);
        // Only now do the waiting requests get their 503.
        mayFail.SetResult();
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language before");
        Assert.Equal((own, (int)own), (LocalizedUtil.Instance.m_CurrentLanguage, Storage.Preferences.GetInt(LocalizedUtil.LocalizedPrefsKey)));
    }

    [Fact]
    public void Pictures_that_come_after_the_next_switch_change_nothing()
    {
        _player.WaitFor("UiHallMain");
        List<LanguageType> heard = [];
        // Subscribed before the first switch, so that no announcement is missed.
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, heard.Add);
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.ZH_TW);
        // Follows at once, while the pictures of the first switch are still to come.
        LocalizedUtil.Instance.SwitchLanguage(LanguageType.FA_IR);
        _player.WaitUntil(() => LocalizedUtil.Instance.IsReady, "the last language");
        // Gives late pictures of the first language time to arrive and do harm before the list is
        // checked.
        _player.Pass(1);
        Assert.Equal([LanguageType.FA_IR], heard);
    }
}
