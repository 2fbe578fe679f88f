
/*
 * Tests the right-to-left layout of Persian: which labels turn, how prices and old letter forms
 * are treated, and how an input field behaves. PersianTmpTextInstaller.Register in the constructor
 * lets labels get a PersianTmpText without the tests adding one. Speak loads a language without
 * notifying scripts, so turning must not depend on that notice, and TurnsLeft reads the result
 * from the label.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class PersianTests
{
    private readonly UiScene _scene = new();

    public PersianTests()
    {
        Texts.AddPictureLabels();
        PersianTmpTextInstaller.Register();
    }

    /// <summary>
    /// Turning needs Persian as the language and a Persian letter in the visible text: digits alone
    /// do not count, nor does a word inside a tag. Old presentation forms alone do not turn a label
    /// either, but they do not stop typed letters beside them from doing so.
    /// </summary>
    [Theory]
    [InlineData("حمله <color=#ff0000>+12%</color>", LanguageType.FA_IR, true)]
    [InlineData("حمله", LanguageType.EN_US, false)]
    [InlineData("12,500", LanguageType.FA_IR, false)]
    [InlineData("<link=\"سلام\">Hello</link>", LanguageType.FA_IR, false)]
    [InlineData("\uFEB3\uFEFC\uFEE1", LanguageType.FA_IR, false)]
    [InlineData("\uFEE1\uFEFC\uFEB3 حمله", LanguageType.FA_IR, true)]
    public void Persian_sentences_run_from_right_to_left(string text, LanguageType language, bool rightToLeft)
    {
        var label = MakeLabel();
        label.Text = text;
        Speak(language);
        Assert.Equal(rightToLeft, TurnsLeft(label));
    }

    [Fact]
    public void Every_label_follows_the_language_however_it_came_to_be()
    {
        var early = MakeLabel();
        early.Text = "سلام";
        var template = _scene.Read("cell", """<Object><Label text="سلام"/></Object>""");
        // The pool makes its one label before the language is loaded and hands it out afterwards,
        // so this covers objects that were inactive during the change.
        ObjectPool<Label> pool = new(template.Make(_scene.Canvas.Object, active: false), _scene.Canvas.Object, initialSize: 1);
        Speak(LanguageType.FA_IR);
        var late = MakeLabel();
        late.Text = "سلام";
        Assert.Equal((true, true, true), (TurnsLeft(early), TurnsLeft(late), TurnsLeft(pool.GetObject())));

        Speak(LanguageType.EN_US);
        Assert.Equal((false, false, false), (TurnsLeft(early), TurnsLeft(late), TurnsLeft(pool.GetAllObject()[0])));
        // Forcing turns this one label although the language is English.
        early.Get<PersianTmpText>()!.SetForcePersian(true);
        Assert.True(TurnsLeft(early));
    }

    [Fact]
    public void A_label_with_another_preprocessor_is_left_alone()
    {
        var label = MakeLabel();
        label.Preprocessor = new Shouter();
        label.Text = "سلام";
        PersianTmpTextInstaller.Ensure(label);
        Speak(LanguageType.FA_IR);
        Assert.Null(label.Get<PersianTmpText>());
        Assert.IsType<Shouter>(label.Preprocessor);
    }

    /// <summary>
    /// The price is wrapped in Unicode isolates: U+2066 for left to right, or U+2067 for right to
    /// left when it holds Persian letters, closed by U+2069. Nothing is wrapped when the price is
    /// missing from the text or is the whole of it. The marks exist only in the preprocessed text;
    /// label.Text stays as given.
    /// </summary>
    [Theory]
    [InlineData("بسته با 4.99 € برای شما", "4.99 €", "بسته با \u20664.99 €\u2069 برای شما")]
    [InlineData("بسته با 12 500 ریال", "12 500 ریال", "بسته با \u206712 500 ریال\u2069")]
    [InlineData("بسته رایگان", "4.99 €", "بسته رایگان")]
    [InlineData("4.99 €", "4.99 €", "4.99 €")]
    public void A_price_stays_as_the_shop_wrote_it(string content, string price, string laidOut)
    {
        Speak(LanguageType.FA_IR);
        var label = MakeLabel();
        PersianTmpTextInstaller.SetLocalizedPrice(label, content, price);
        Assert.Equal(content, label.Text);
        Assert.Equal(laidOut, label.Preprocessor!.PreprocessText(label.Text));
    }

    // The name Salam in old forms, one of which stands for two letters: as it is typed, and as it used to be stored for the screen.
    [Theory]
    [InlineData("a \uFEB3\uFEFC\uFEE1", "a سلام", "a ملاس")]
    [InlineData("\uFEE1\uFEFC\uFEB3 <b=\uFEE1\uFEFC>", "ملاس <b=ملا>", "سلام <b=\uFEE1\uFEFC>")]
    [InlineData("سلام", "سلام", "سلام")]
    public void Old_letter_forms_become_letters(string text, string typed, string stored)
    {
        // The logical form keeps the order of the letters and also rewrites inside tags. The other
        // one reverses runs of old forms and leaves tags alone. The form that stands for two
        // letters yields them in the same order in both.
        Assert.Equal(typed, PersianTmpText.NormalizeLogicalPresentationForms(text));
        Assert.Equal(stored, PersianTmpText.NormalizePresentationForms(text));
    }

    [Fact]
    public void A_field_turns_with_its_first_persian_letter()
    {
        var made = _scene.Read("field", """
            <Object size="300 60">
              <InputField label="#text" placeholder="#hint"/>
              <PersianTmpInputField/>
              <Object name="text"><Label align="Start"/></Object>
              <Object name="hint"><Label text="نام"/></Object>
            </Object>
            """).Make(_scene.Canvas.Object, active: true);
        var field = made.Get<InputField>()!;
        Speak(LanguageType.FA_IR);
        field.Select();
        Assert.True(TurnsLeft(made.Find("hint")!.Get<Label>()!));

        Type("12");
        Assert.False(TurnsLeft(field.Label!));
        Type("س");
        Assert.True(TurnsLeft(field.Label!));
        // The key that points to the right now leads back to the beginning.
        _scene.World.Input.Post(new InputEvent(InputKind.KeyDown, Key: Key.Right));
        Type("%");
        // The caret stood at 3, behind the Persian letter; the key moves it to 2, the sign goes in
        // there and the caret ends at 3.
        Assert.Equal(("12%س", 3), (field.Text, field.Caret));

        field.Password = true;
        // A password field does not turn, although its text still holds the Persian letter.
        Assert.False(TurnsLeft(field.Label!));
        field.Password = false;
        Speak(LanguageType.EN_US);
        Assert.False(TurnsLeft(field.Label!));
        Assert.Empty(_scene.Lines);
    }

    private static void Speak(LanguageType language) => LocalizedUtil.Instance.LoadLanguage(language, notifyScripts: false);

    private static bool TurnsLeft(Label label)
    {
        Assert.True(label.PreferredWidth > 0);
        return label.RightToLeft;
    }

    private Label MakeLabel() => UiScene.Place("label", _scene.Canvas.Object).Add<Label>();

    private void Type(string text)
    {
        _scene.World.Input.Post(new InputEvent(InputKind.Text, Text: text));
        _scene.Pass(0.1);
    }

    private sealed class Shouter : ITextPreprocessor
    {
        public ReadOnlySpan<char> PreprocessText(ReadOnlySpan<char> text) => "!";
    }
}
