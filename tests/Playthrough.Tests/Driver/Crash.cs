using System.Diagnostics;

namespace Playthrough.Tests;

/// <summary>What a program leaves behind that dies at this moment: nothing is told to it, so nothing gets stored that was not there already.</summary>
internal static class Crash
{
    /// <returns>A folder with all that lay in the program's own.</returns>
    public static string LeaveBehind(string folder)
    {
        const int tries = 5;
        // Disks are faster than players, but here hours go by in seconds.
        const int writing = 50;
        SpinWait.SpinUntil(static () => ThreadPool.PendingWorkItemCount == 0);
        Thread.Sleep(writing);
        for (var i = 0; i < tries; i++)
        {
            var left = Directory.CreateTempSubdirectory("crashed-").FullName;
            // Another process, since closing a file here would end the database's lock on it.
            using var copy = Process.Start("cp", ["-a", $"{folder}/.", left]);
            copy.WaitForExit();
            if (copy.ExitCode == 0)
            {
                return left;
            }
            // A file has vanished under its hands, which cannot happen to somebody who dies.
            Directory.Delete(left, recursive: true);
        }
        throw new IOException($"'{folder}' never rests.");
    }
}
