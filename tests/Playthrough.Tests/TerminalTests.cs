/*
 * Checks the filter that PlayCommand.ForPlayers puts in front of a log writer. At first it drops a
 * warning that starts with a tag such as "[Sys]", but lets plain warnings and tagged errors
 * through; with the log level at Debug the tagged warning passes too.
 */
using Desktop;
using Engine;
using Game;

namespace Playthrough.Tests;

public sealed class TerminalTests
{
    [Fact]
    public void Players_read_no_warnings_for_developers_unless_they_want_to_read_everything()
    {
        FreshStart.Prepare();
        Storage.Open(new MemoryFiles());
        List<string> lines = [];
        var write = PlayCommand.ForPlayers((_, text, _) => lines.Add(text));
        write(Log.Level.Warning, "[Sys] connected", null);
        write(Log.Level.Warning, "the disk is full", null);
        write(Log.Level.Error, "[Sys] broken", null);
        Assert.Equal(["the disk is full", "[Sys] broken"], lines);

        Storage.Preferences.Set("ZyLog_LogLevel", (int)LogLevel.Debug);
        // The stored level takes effect through this call; the same writer then lets the line pass
        // that it dropped before.
        ZyLog.RefreshSettings();
        write(Log.Level.Warning, "[Sys] connected", null);
        Assert.Equal("[Sys] connected", lines[^1]);
    }
}
