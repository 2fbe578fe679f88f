using Game.Tests.Ui;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class SensitiveWordInputBlockerTests : IDisposable
{
    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    [Fact]
    public void A_listed_word_becomes_asterisks_under_the_caret_and_one_message_tells_why()
    {
        m_scene.AddTemplate(UiConfig.UiToast.bundleName, UiConfig.UiToast.name, """
            <Object>
              <UiToast item="#rows/row" itemRoot="#rows"/>
              <Object name="rows"><Object name="row" active="false"><Label/></Object></Object>
            </Object>
            """);
        SceneObject place = UiScene.Place("name", m_scene.Canvas.Object);
        InputField field = place.Add<InputField>();
        place.Add<SensitiveWordInputBlocker>();

        field.Text = "Jo administrato";
        field.Caret = 3;
        field.Text = "Jo administrator";
        Assert.Equal("Jo *************", field.Text);
        Assert.Equal(3, field.Caret);
        Assert.Equal(2, m_scene.Manager.GetUi(UiConfig.UiToast)!.Object.Find("rows")!.Children.Count);

        place.SetActive(false);
        field.Text = "administrator";
        Assert.Equal("administrator", field.Text);
    }
}
