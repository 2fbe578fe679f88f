
/*
 * Tests LocalizedUtil itself: looking up texts in three tables, switching languages, and loading
 * one whose pictures are missing. The constructor fills the tables for prefabs, scripts and cells,
 * which are read by GetLocalizedTextContent, StringHelper and GetCsvLocalized. PrepareTextOnly
 * makes texts available without pictures, while a full switch also needs the picture labels that
 * some tests add. Sign records the text it finds when it is told of a new language.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class LocalizedUtilTests
{
    private readonly UiScene _scene = new();

    public LocalizedUtilTests()
    {
        // The key hello comes twice, and the tests expect the first row to win: Hello, not 2.
        Texts.Add<CsvLocalizedText>("hello,你好,你好,Hello,سلام", "hello,2,2,2,2", "silent,,,,");
        // The cell holds a backslash and an n, which come out of the lookup as a line break.
        Texts.Add<CsvLocalizedScript>("@line,一\\n二 {0},一,A\\nB {0},یک", "silent,,,,");
        Texts.Add<CsvLocalizedTable>("CsvItem_Name_L_1001,金币,金幣,Gold,سکه", "silent,,,,");
    }

    private static LocalizedUtil Util => LocalizedUtil.Instance;

    [Fact]
    public void Texts_are_found_by_key_and_missing_ones_leave_something_to_show()
    {
        Util.PrepareTextOnly();
        Assert.Equal("Hello", Util.GetLocalizedTextContent("hello"));
        Assert.Equal("A\nB x", Util.StringHelper("@line", "x"));
        Assert.Equal("Gold", Util.GetCsvLocalized("CsvItem_Name_L_1001"));
        Assert.Equal("", Util.GetCsvLocalized("silent"));
        Assert.Equal("*ERROR*", Util.GetRarityText(9));
        Assert.Empty(_scene.Lines);

        // Each table has its own answer for a lost key: an empty text for prefabs, and the key
        // itself for scripts and cells, with arguments still filled in for scripts. An empty
        // script text counts as lost, an empty cell does not.
        Assert.Equal("", Util.GetLocalizedTextContent("lost"));
        Assert.Equal("lost x", Util.StringHelper("lost {0}", "x"));
        Assert.Equal("silent", Util.StringHelper("silent"));
        Assert.Equal("lost", Util.GetCsvLocalized("lost"));
        Assert.Equal(
            ["[Asset] 无效的预制体多语言 Guid:lost", "[Asset] 无效的脚本多语言 Guid:lost {0}", "[Asset] 无效的脚本多语言 Guid:silent",
                "[Asset] 无效的表格多语言 Guid:lost"],
            _scene.Lines);
    }

    [Fact]
    public void Table_cells_and_big_numbers_follow_the_language()
    {
        Texts.AddPictureLabels();
        Util.PrepareTextOnly();
        CsvItem gold = new() { ID = 1001, Name_L = "Gold handle" };
        CsvItem unknown = new() { ID = 1002, Name_L = "A handle" };
        // The key is built from CsvItem_Name_L_ and the ID, so 1001 finds Gold even with no name
        // set; 1002 has no row and falls back to its own name, here empty.
        Assert.Equal(("Gold", ""), (new CsvItem { ID = 1001 }.Name_L, new CsvItem { ID = 1002 }.Name_L));
        Assert.Empty(_scene.Lines);
        Assert.Equal(("Gold", "A handle", "1.23M"), (gold.Name_L, unknown.Name_L, new BigNumber(1234567).ToString()));

        Util.SwitchLanguage(LanguageType.ZH_TW);
        // 1234567 is rounded to 123.46 units of ten thousand, where English counted 1.23 million.
        Assert.Equal(("金幣", "A handle", "123.46万"), (gold.Name_L, unknown.Name_L, new BigNumber(1234567).ToString()));
    }

    [Fact]
    public void A_switch_reaches_shown_and_hidden_screens_but_no_templates()
    {
        Texts.AddPictureLabels();
        Util.PrepareTextOnly();
        List<LanguageType> events = [];
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, events.Add);
        var template = _scene.Read("Sign", "<Object><Sign/></Object>");
        var shown = template.Make(_scene.Canvas.Object, active: true).Get<Sign>()!;
        var hidden = template.Make(_scene.Canvas.Object, active: true).Get<Sign>()!;
        var broken = template.Make(_scene.Canvas.Object, active: true).Get<Sign>()!;
        broken.IsBroken = true;
        broken.Object.MoveToBack();
        hidden.Object.SetActive(false);

        // English is already current, so no event is sent.
        Util.SwitchLanguage(LanguageType.EN_US);
        Assert.Empty(events);
        Util.SwitchLanguage(LanguageType.FA_IR);
        Assert.Equal([LanguageType.FA_IR], events);
        Assert.Equal(("سلام", "سلام"), (shown.Text, hidden.Text));
        Assert.Equal("", template.Prototype.Get<Sign>()!.Text);
        // The broken sign throws, which costs one log line; the others are still told and the
        // language gets ready.
        Assert.Contains("Sign cannot change its language", Assert.Single(_scene.Lines));
        Assert.True(Util.IsReady);

        // Only the screen that offers the choice stores it.
        Assert.Equal((int)LanguageType.EN_US, Storage.Preferences.GetInt(LocalizedUtil.LocalizedPrefsKey));
    }

    [Fact]
    public void Without_its_pictures_a_language_never_gets_ready()
    {
        List<string> calls = [];
        EventManager.addEvent<LanguageType>(EventName.Language_Switching, language => calls.Add($"{language}"));
        Util.LoadLanguage(LanguageType.FA_IR, notifyScripts: false, () => calls.Add("complete"), calls.Add);
        // Event, completion and error all write to calls, so the single entry proves that only the
        // error came, naming the missing bundle.
        Assert.Contains("Localized_FA_IR", Assert.Single(calls));
        Assert.Equal((true, false), (Util.IsTextReady, Util.IsReady));
        Assert.Equal("سلام", Util.GetLocalizedTextContent("hello"));
    }

    private sealed class Sign : Component, ILocalizedScript
    {
        [Runtime] public string Text = "";
        [Runtime] public bool IsBroken;

        public void OnLanguageChanged(LanguageType type) =>
            Text = IsBroken ? throw new InvalidOperationException() : Util.GetLocalizedTextContent("hello");
    }
}
