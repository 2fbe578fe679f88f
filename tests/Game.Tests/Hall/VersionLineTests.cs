/*
 * Checks that the settings screen writes the version into a label called gameVersion if its layout
 * has one, and otherwise adds a label of its own called txtVersion.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class VersionLineTests
{
    private readonly UiScene _scene = new();

    [Theory]
    [InlineData("""<Object name="gameVersion"><Label/></Object>""", "gameVersion")]
    [InlineData("", "txtVersion")]
    public void A_settings_screen_shows_the_version_wherever_its_layout_leaves_room(string text, string expected)
    {
        // The buttons and the mask all point at one plain object, so the only label in the layout
        // is the one under test.
        _scene.AddTemplate(UiConfig.UiSetting, $"""
            <Object>
              <UiSetting btnLanguages="#any" btnServiceTerm="#any" btnHideTerm="#any" btnClose="#any" btnLogout="#any" mask="#any"/>
              <Object name="any"/>
              {text}
            </Object>
            """);
        _scene.Manager.Show<UiSetting>(UiConfig.UiSetting);
        // Single also makes sure that no second label is added when the layout already has one.
        var line = Assert.Single(_scene.Manager.GetUi(UiConfig.UiSetting)!.Object.GetAllBelow<Label>());
        Assert.Equal(expected, line.Name);
        Assert.StartsWith($"playerVersion:{ClientVersionInfo.VersionName} (", line.Text);
    }
}
