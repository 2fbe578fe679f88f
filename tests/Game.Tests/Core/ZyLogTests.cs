/*
 * Checks which lines ZyLog lets through and where its settings come from. The constructor resets
 * the static services and points Log.Write at a list, so what would be logged is compared as
 * "level: text". Tests change Storage.Preferences and then call RefreshSettings, because settings
 * once read are kept.
 */
using Engine.Tests;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ZyLogTests
{
    private readonly List<string> _lines = [];

    public ZyLogTests()
    {
        StaticServices.Reset();
        Log.Write = (level, text, _) => _lines.Add($"{level}: {text}");
    }

    /// <summary>
    /// Empties the list afterwards, so each call covers only the lines since the one before.
    /// </summary>
    private void AssertLines(params string[] expected)
    {
        Assert.Equal(expected, _lines);
        _lines.Clear();
    }

    [Fact]
    public void Warnings_need_the_level_and_info_lines_also_the_module()
    {
        // Tower is switched off, which hides its info lines but not its warnings.
        Storage.Preferences.Set("ZyLog_EnableTower", 0);
        ZyLog.Log(LogModule.Battle, "hidden");
        ZyLog.LogWarning(LogModule.Tower, "shown");
        AssertLines("Warning: [Tower] shown");

        Storage.Preferences.Set("ZyLog_LogLevel", (int)LogLevel.Debug);
        ZyLog.RefreshSettings();
        ZyLog.Log(LogModule.Tower, "hidden");
        ZyLog.Log(LogModule.Battle, "hit", "green");
        // A module without a name is shown by its number, and an empty colour adds no tag.
        ZyLog.Log((LogModule)13, "hit", "");
        ZyLog.LogFormat(LogModule.Sys, "{0} of {1}", 1, 2);
        // With too few arguments the format is written as it stands instead of throwing.
        ZyLog.LogFormat(LogModule.Sys, "{0} of {1}", 1);
        EventManager.sendEvent((EventName)1005);
        AssertLines("Info: <color=green>[Battle] hit</color>", "Info: [13] hit", "Info: [Sys] 1 of 2", "Info: [Sys] {0} of {1}",
            "Info: [Event] No event found with name: 1005");

        // None silences errors too.
        Storage.Preferences.Set("ZyLog_LogLevel", (int)LogLevel.None);
        ZyLog.RefreshSettings();
        ZyLog.LogError(LogModule.Battle, "hidden");
        AssertLines();
    }

    [Fact]
    public void Values_are_only_asked_for_when_the_line_is_written()
    {
        var asked = 0;
        int Ask() => ++asked;
        Storage.Preferences.Set("ZyLog_LogLevel", (int)LogLevel.Debug);
        Storage.Preferences.Set("ZyLog_EnableTower", 0);
        ZyLog.RefreshSettings();
        // The interpolated text is built only if the line will be written, so with Tower off Ask
        // is not called.
        ZyLog.Log(LogModule.Tower, $"hit {Ask()}");
        Assert.Equal(0, asked);
        ZyLog.Log(LogModule.Battle, $"hit {Ask()} for {0.25f:0.0}", "red");
        AssertLines("Info: <color=red>[Battle] hit 1 for 0.3</color>");

        // A suppressed line must cost no memory, neither as interpolated text nor through
        // LogFormat with its boxed numbers. The lambda is static so that it captures nothing
        // itself.
        Assert.Equal(0, Allocations.Of(static () =>
        {
            ZyLog.Log(LogModule.Tower, $"{1} of {1.5f}");
            ZyLog.LogFormat(LogModule.Tower, "{0} of {1}", 1, 1.5f);
        }));
    }

    [Fact]
    public void Stored_switches_change_only_some_of_the_shipped_ones()
    {
        Storage.Preferences.Set("ZyLog_EnableSys", 0);
        Storage.Preferences.Set("ZyLog_EnableBattle", 0);
        // The shipped text mentions neither Sys nor Battle, and both are stored as 0. Only Battle
        // follows the stored value; the one for Sys counts only without shipped settings, as
        // below.
        var settings = ZyLogSettings.Resolve("""{ "enableNet": false, "logLevel": "Debug" }""", Storage.Preferences);
        Assert.True(settings.enableSys);
        Assert.False(settings.enableNet);
        Assert.False(settings.enableBattle);
        Assert.Equal(LogLevel.Debug, settings.logLevel);

        // Without shipped settings the stored ones count, but nothing is written.
        settings = ZyLogSettings.Resolve(null, Storage.Preferences);
        Assert.False(settings.enableSys);
        Assert.Equal(LogLevel.None, settings.logLevel);
        AssertLines();

        ZyLogSettings.Resolve("{", new Preferences(new MemoryFiles()));
        Assert.Equal(2, _lines.Count);
    }

    [Fact]
    public void Saved_switches_come_back()
    {
        ZyLog.Settings!.enableGuide = false;
        ZyLog.Settings.logLevel = LogLevel.Error;
        ZyLog.SaveSettings();
        // Reads the settings anew, so the values checked next come from the preferences and not
        // from the object changed above.
        ZyLog.RefreshSettings();
        Assert.False(ZyLog.Settings.enableGuide);
        Assert.Equal(LogLevel.Error, ZyLog.Settings.logLevel);
        Assert.False(Storage.Preferences.Has("ZyLog_EnableCsvHotLoad"));
    }

    [Fact]
    public void The_players_folder_decides_also_when_something_was_written_before_it_was_open()
    {
        MemoryFiles folder = new();
        new Preferences(folder).Set("ZyLog_LogLevel", (int)LogLevel.Debug);
        // This line makes the settings load before the folder is open. Opening it must discard
        // them, since nothing here calls RefreshSettings.
        ZyLog.Log(LogModule.Battle, "hidden");
        Storage.Open(folder);
        ZyLog.Log(LogModule.Battle, "shown");
        AssertLines("Info: [Battle] shown");
    }
}
