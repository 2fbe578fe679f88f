
/*
 * Checks that SensitiveWordInputBlocker masks listed words in the InputField beside it, both when
 * the text is set from code and when it is typed letter by letter. UiScene supplies the canvas,
 * the input and the toast that carries the message.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class SensitiveWordInputBlockerTests
{
    private readonly UiScene _scene = new();

    [Fact]
    public void A_listed_word_becomes_asterisks_under_the_caret_and_one_message_tells_why()
    {
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        var place = UiScene.Place("name", _scene.Canvas.Object);
        var field = place.Add<InputField>();
        place.Add<SensitiveWordInputBlocker>();

        field.Text = "Jo mother";
        field.Caret = 3;
        field.Text = "Jo motherfucker";
        Assert.Equal("Jo ************", field.Text);
        Assert.Equal(3, field.Caret);
        Assert.Equal(2, _scene.Manager.GetUi(UiConfig.UiToast)!.Object.Find("rows")!.Children.Count);

        // An inactive object no longer filters, so the same word now stays.
        place.SetActive(false);
        field.Text = "motherfucker";
        Assert.Equal("motherfucker", field.Text);
    }

    /// <summary>
    /// While the field is selected, "Nazi" at the end stays, since "Nazila" may follow. The 9 rules
    /// that out and masks it at once; otherwise leaving the field decides.
    /// </summary>
    [Theory]
    [InlineData("Nazila", "Nazila", "Nazila")]
    [InlineData("Nazi", "Nazi", "****")]
    [InlineData("Nazi9", "****9", "****9")]
    public void Whoever_types_a_harmless_name_gets_to_its_end(string typed, string whileTyping, string afterwards)
    {
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        var place = UiScene.Place("name", _scene.Canvas.Object);
        var field = place.Add<InputField>();
        place.Add<SensitiveWordInputBlocker>();
        field.Select();
        foreach (var letter in typed)
        {
            // One letter a pass, so that each beginning of the name is checked.
            _scene.World.Input.Post(new InputEvent(InputKind.Text, Text: $"{letter}"));
            _scene.Pass(0);
        }
        Assert.Equal(whileTyping, field.Text);
        field.Deselect();
        Assert.Equal(afterwards, field.Text);
    }
}
