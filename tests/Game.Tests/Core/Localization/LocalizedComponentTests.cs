/*
 * Checks the components that adapt an object to the current language: LocalizedText,
 * LocalizedImage, the style components and LocalizedStartupVisibility. The constructor loads the
 * text rows; a test then builds objects from markup or through MakeImage, changes the language
 * through the shared LocalizedUtil and reads labels, sprites and layout back. _scene also collects
 * log lines, so an empty _scene.Lines shows that nothing was reported.
 */
using System.Numerics;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class LocalizedComponentTests
{
    private readonly UiScene _scene = new();

    public LocalizedComponentTests()
    {
        // After the key come the texts in simplified Chinese, traditional Chinese, English and
        // Persian. The second row has a key but no texts.
        Texts.Add<CsvLocalizedText>("hello,你好,你好,Hello,سلام", "silent,,,,");
        Texts.AddPictureLabels();
    }

    private static LocalizedUtil Language => LocalizedUtil.Instance;

    [Fact]
    public void Texts_change_on_shown_and_hidden_screens()
    {
        Language.PrepareTextOnly();
        var screen = Make("""
            <Object>
              <Object name="hello"><Label text="authored"/><LocalizedText guid="hello"/></Object>
              <Object name="silent"><Label text="authored"/><LocalizedText guid="silent"/></Object>
              <Object name="later" active="false"><Label text="authored"/><LocalizedText guid="hello"/></Object>
              <Object name="fixed"><Label text="authored"/><LocalizedText guid="hello" isUseLocalized="false"/></Object>
            </Object>
            """);
        // Only the first label changes: the second has an empty text in the table, the third is
        // inactive and the fourth has isUseLocalized off, so these keep what was authored.
        Assert.Equal(["Hello", "authored", "authored", "authored"], Words());
        screen.SetActive(false);
        Language.SwitchLanguage(LanguageType.FA_IR);
        // A label that has been shown once follows the switch while its screen is hidden. The
        // third has never been active, so it catches up only when it is switched on.
        Assert.Equal(["سلام", "authored", "authored", "authored"], Words());

        screen.SetActive(true);
        screen.Find("later")!.SetActive(true);
        Assert.Equal("سلام", Words()[2]);
        screen.Destroy();
        Language.SwitchLanguage(LanguageType.EN_US);
        Assert.Empty(_scene.Lines);

        string[] Words() => [.. screen.GetAllBelow<Label>().Select(label => label.Text)];
    }

    [Fact]
    public void A_picture_with_words_is_replaced_by_its_namesake()
    {
        var persian = MakeSprite("logo", new Vector2(90, 40));
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Localized_FA_IR).SetAsset(persian);
        var logo = MakeImage(MakeSprite("logo", new Vector2(80, 50)));
        var leaf = MakeImage(MakeSprite("leaf", new Vector2(10, 10)));
        MakeImage(null);

        Language.SwitchLanguage(LanguageType.FA_IR);
        Assert.Same(persian, logo.Sprite);
        // The size follows the new sprite, from 80 by 50 to 90 by 40, because MakeImage turns
        // autoNativeSize on.
        Assert.Equal(new Vector2(90, 40), logo.Box!.Size);
        Assert.Equal("leaf", leaf.Sprite!.Name);
        Assert.Empty(_scene.Lines);
    }

    [Fact]
    public void Styles_hold_for_their_language_only()
    {
        var top = Make("""
            <Object>
              <RowLayout spacing="8" padding="1 2 3 4"/>
              <LocalizedLayoutGroup>
                <languageStyles>
                  <Item language="FA_IR" reverseArrangement="true" spacing="2"/>
                  <Item language="FA_IR" spacing="99"/>
                  <Item language="ZH_CN" childAlignment="MiddleRight"/>
                </languageStyles>
              </LocalizedLayoutGroup>
              <Object name="words" rect="10 10 100 40">
                <Label size="30" align="End"/>
                <LocalizedTextTMPStyle>
                  <languageStyles><Item language="FA_IR" fontSize="24" lineSpacing="-10" bold="false"/></languageStyles>
                </LocalizedTextTMPStyle>
              </Object>
              <Object name="picture" rect="10 10 100 40">
                <LocalizedTextTMPStyle><languageStyles><Item language="FA_IR" anchoredPosition="7 8"/></languageStyles></LocalizedTextTMPStyle>
              </Object>
            </Object>
            """);
        var row = top.Get<RowLayout>()!;
        var words = top.Find("words")!.Get<Label>()!;
        // Somebody else owns the place of the text.
        words.Box!.Offset = new Vector2(5, 5);

        Language.SwitchLanguage(LanguageType.FA_IR);
        // Of two styles for one language the first counts, so spacing is 2 and not 99. What the
        // style leaves out, here alignment and padding, keeps its authored value.
        Assert.Equal((true, 2, ChildAlign.TopLeft, new Edges(1, 2, 3, 4)), (row.Reversed, row.Spacing, row.Align, row.Padding));
        Assert.Equal((24, false, new TextSpacing(0, 0, -10, 0), TextAlign.End), (words.Size, words.Bold, words.Spacing, words.Align));
        Assert.Equal(new Vector2(7, 8), top.Find("picture")!.Box!.Offset);

        Language.SwitchLanguage(LanguageType.ZH_CN);
        // The authored values return when the language changes: the Chinese style sets only the
        // alignment, so order and spacing are back to false and 8.
        Assert.Equal((false, 8, ChildAlign.MiddleRight), (row.Reversed, row.Spacing, row.Align));
        Assert.Equal((30, true, default(TextSpacing)), (words.Size, words.Bold, words.Spacing));
        // No style of this text names a position, so the switches neither move it nor put back the
        // authored place.
        Assert.Equal(new Vector2(5, 5), words.Box.Offset);
    }

    [Fact]
    public void Tools_take_over_the_look_of_an_object_as_the_style_of_a_language()
    {
        var top = Make("""
            <Object rect="10 10 100 40">
              <Label size="30"/>
              <LocalizedTextTMPStyle isUseLocalizedStyle="false" previewLanguage="FA_IR">
                <previewTranslations><Item language="FA_IR" text="سلام"/></previewTranslations>
              </LocalizedTextTMPStyle>
            </Object>
            """);
        var label = top.Get<Label>()!;
        var style = top.Get<LocalizedTextTMPStyle>()!;
        var place = label.Box!.Offset;
        Assert.False(style.ApplyPreviewLanguageStyle());
        label.Size = 20;
        label.Box.Offset = new Vector2(5, 5);
        style.CaptureCurrentStyle(LanguageType.FA_IR);

        // With no style for the current language the call returns false, yet it puts back the size
        // and place from before the capture.
        Assert.False(style.ApplyCurrentLanguageStyle());
        Assert.Equal((30, place), (label.Size, label.Box.Offset));
        Assert.True(style.ApplyPreviewLanguageStyle());
        Assert.Equal((20, new Vector2(5, 5)), (label.Size, label.Box.Offset));
        Assert.Same(style.GetStyle(LanguageType.FA_IR), style.GetOrCreateStyle(LanguageType.FA_IR));

        label.Size = 25;
        Language.SwitchLanguage(LanguageType.FA_IR);
        // isUseLocalizedStyle is off, so a switch leaves the label alone; the explicit calls to
        // apply a style work all the same.
        Assert.Equal(25, label.Size);
        Assert.True(style.TryGetPreviewTranslation(LanguageType.FA_IR, out var text));
        Assert.Equal("سلام", text);
        Assert.False(style.TryGetPreviewTranslation(LanguageType.ZH_CN, out _));

        // A language that gets a style of its own begins with that of a plain text.
        style.GetOrCreateStyle(LanguageType.ZH_CN);
        Assert.True(style.ApplyLanguageStyle(LanguageType.ZH_CN));
        // The new style starts from fixed defaults, not from the label's present size of 25 and
        // place of (5, 5).
        Assert.Equal((36, Vector2.Zero, new Vector2(200, 50)), (label.Size, label.Box.Offset, label.Box.ExtraSize));
    }

    [Fact]
    public void Nothing_shows_in_the_wrong_language_at_the_start()
    {
        var top = Make("""
            <Object>
              <Object name="text"><Label text="authored"/><LocalizedText guid="hello"/><LocalizedStartupVisibility/></Object>
              <Object name="picture"><Image/><LocalizedImage/><LocalizedStartupVisibility/></Object>
              <Object name="off"><Image on="false"/><LocalizedStartupVisibility/></Object>
              <Object name="late">
                <Image on="false"/><LocalizedImage/><LocalizedStartupVisibility restoreOriginalVisibilityWhenReady="false"/>
              </Object>
            </Object>
            """);
        Graphic[] graphics = [.. top.GetAllBelow<Graphic>()];
        Assert.Equal([false, false, false, false], graphics.Select(graphic => graphic.SwitchedOn));

        Language.PrepareTextOnly();
        _scene.Pass(0.1);
        // With only the texts ready, the label may show while the objects with a LocalizedImage
        // wait for the pictures.
        Assert.Equal([true, false, false, false], graphics.Select(graphic => graphic.SwitchedOn));
        Assert.Equal("Hello", ((Label)graphics[0]).Text);

        Language.LoadLanguage(LanguageType.EN_US, notifyScripts: false);
        _scene.Pass(0.1);
        // The third image was authored switched off and stays so. The fourth was too, but with
        // restoreOriginalVisibilityWhenReady off it is shown once the pictures are ready.
        Assert.Equal([true, true, false, true], graphics.Select(graphic => graphic.SwitchedOn));
    }

    private static Sprite MakeSprite(string name, Vector2 size) =>
        new() { Name = name, Texture = new Texture(name, 1, 1, new byte[4]), Uv = Vector4.Zero, Size = size };

    private SceneObject Make(string text) => _scene.Read("screen", text).Make(_scene.Canvas.Object, active: true);

    private Image MakeImage(Sprite? sprite)
    {
        SceneObject made = new("image", _scene.Canvas.Object, active: false);
        made.Add<Box>();
        var image = made.Add<Image>();
        image.Sprite = sprite;
        made.Add<LocalizedImage>().autoNativeSize = true;
        // Activation comes last, so the object goes live with the sprite and autoNativeSize
        // already set.
        made.SetActive(true);
        return image;
    }
}
