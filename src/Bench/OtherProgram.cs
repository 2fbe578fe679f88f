/*
 * Starts a program, collects its output and its errors in separate buffers, and returns the output
 * only if it ended in time with code 0. Otherwise the whole process tree is stopped if need be,
 * and the errors go into the exception.
 */
using System.Diagnostics;
using System.Text;

namespace Bench;

/// <summary>Runs programs that are measured from outside.</summary>
internal static class OtherProgram
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    /// <returns>What it printed.</returns>
    /// <exception cref="InvalidOperationException">It failed or did not end; the message holds its last words.</exception>
    public static string Run(string file, params string[] arguments)
    {
        StringBuilder answer = new();
        StringBuilder complaints = new();
        using var program = Process.Start(new ProcessStartInfo(file, arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        program.OutputDataReceived += (_, line) => answer.AppendLine(line.Data);
        program.ErrorDataReceived += (_, line) => complaints.AppendLine(line.Data);
        // Both streams are read while the program runs; a full pipe would otherwise block it.
        program.BeginOutputReadLine();
        program.BeginErrorReadLine();
        var hasEnded = program.WaitForExit(Patience);
        if (!hasEnded)
        {
            program.Kill(entireProcessTree: true);
        }
        // The wait without a limit also lets the last redirected lines arrive before the buffers
        // are read.
        program.WaitForExit();
        return hasEnded && program.ExitCode == 0
            ? answer.ToString()
            : throw new InvalidOperationException(
                $"{Path.GetFileName(file)} {(hasEnded ? $"ended with code {program.ExitCode}" : "did not end")}:\n{complaints}");
    }
}
