using System.Diagnostics;

namespace Playthrough.Tests;

/// <summary>What a program leaves behind that dies at this moment: nothing is told to it, so nothing gets stored that was not there already.</summary>
internal static class Crash
{
    /// <returns>A folder with all that lay in the program's own.</returns>
    public static string LeaveBehind(string folder)
    {
        var left = Directory.CreateTempSubdirectory("crashed-").FullName;
        // Another process, since closing a file here would end the database's lock on it.
        using var copy = Process.Start("cp", ["-a", $"{folder}/.", left]);
        copy.WaitForExit();
        Assert.Equal(0, copy.ExitCode);
        return left;
    }
}
