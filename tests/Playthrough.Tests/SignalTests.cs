/*
 * Starts the game's program as a child process that makes pictures in a temporary folder, then
 * ends it with the signal that `kill` sends by default.
 */
using System.Diagnostics;

namespace Playthrough.Tests;

/// <summary>Tools that run the game by themselves end when they are told to, though a server runs inside.</summary>
public sealed class SignalTests
{
    [Fact]
    public async Task Pictures_of_everything_end_with_a_signal()
    {
        if (OperatingSystem.IsWindows())
        {
            Assert.Skip("There are no such signals.");
        }
        var folder = Directory.CreateTempSubdirectory("pictures-");
        string[] words = [Path.Combine(AppContext.BaseDirectory, "Meadowguard.dll"), "look", "--all", "--to", folder.FullName, "--data", Path.Combine(folder.FullName, "data")];
        using var look = Process.Start(new ProcessStartInfo("dotnet", words) { RedirectStandardOutput = true })!;
        try
        {
            // A first line of output shows that the program is under way, so the signal meets it
            // at work and not while it loads.
            Assert.NotNull(await look.StandardOutput.ReadLineAsync());
            using var signal = Process.Start("kill", [$"{look.Id}"]);
            Assert.True(look.WaitForExit(TimeSpan.FromSeconds(20)), "It goes on.");
        }
        finally
        {
            // Ends a child that ignored the signal, before its folder is deleted.
            look.Kill();
            folder.Delete(recursive: true);
        }
    }
}
