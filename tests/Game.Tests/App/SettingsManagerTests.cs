/*
 * Tests that settings survive a restart and that gaps or damage in their file fall back to
 * defaults. SettingsManager.Reset drops only the settings in memory, while the constructor's
 * StaticServices.Reset prepares the services for each test. Files are written before
 * CurrentSettings is first read, since that access loads them.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class SettingsManagerTests
{
    private const string FileName = "settings.json";

    public SettingsManagerTests() => StaticServices.Reset();

    [Fact]
    public void A_change_is_there_after_a_restart()
    {
        var settings = SettingsManager.CurrentSettings;
        settings.SetValue("sortRule", 3);
        // An unknown key is ignored without an exception.
        settings.SetValue("nothing", 3);
        settings.openChat = false;
        SettingsManager.SaveSettings();

        SettingsManager.Reset();
        Assert.NotSame(settings, SettingsManager.CurrentSettings);
        Assert.Equal(3, SettingsManager.CurrentSettings.GetValue("sortRule"));
        Assert.False(SettingsManager.CurrentSettings.GetBoolValue("openChat"));
        // A value that is not a bool reads as false, even the 3 stored above.
        Assert.False(SettingsManager.CurrentSettings.GetBoolValue("sortRule"));
        Assert.Null(SettingsManager.CurrentSettings.GetValue(""));
    }

    [Fact]
    public void Keys_missing_from_the_file_keep_their_defaults()
    {
        Storage.Files.Write(FileName, """{ "openMusic": false, "unknown": [1] }""");
        Assert.False(SettingsManager.CurrentSettings.openMusic);
        Assert.True(SettingsManager.CurrentSettings.openSound);
        Assert.Equal(1, SettingsManager.CurrentSettings.displayRule);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{ "openMusic": """)]
    public void An_unreadable_file_gives_way_to_the_defaults(string text)
    {
        Storage.Files.Write(FileName, text);
        Assert.True(SettingsManager.CurrentSettings.openMusic);
        // The access above has also replaced the broken file with one that holds the defaults.
        Assert.Contains("\"languageSet\": 1", Storage.Files.Read(FileName));
    }
}
