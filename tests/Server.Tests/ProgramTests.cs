/*
 * Starts the server in a process of its own with one thing wrong and checks how it refuses. Refuse
 * runs it with a given option and demands exit code 1, nothing on standard output and a single
 * line on standard error, which it returns. The tests on rules first write a folder with
 * WriteRules, damage one file in it and look for that file's path in the line. All files lie in a
 * temporary folder that is deleted after each test.
 */
using System.Diagnostics;

namespace Server.Tests;

/// <summary>The server as a program of its own, for whoever keeps it.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("meadowguard-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("gift-codes.csv", "Code,ItemList\nSPRING,\"[[1002,5]]\"\nSUMMER,1002\n", "line 3: damaged. expected lists")]
    [InlineData("gift-codes.csv", "Code,ItemList\nSUMMER,[[1002]]\n", "line 2: damaged. an item without its count")]
    [InlineData("gift-codes.csv", "Code,ItemList\nSUMMER\n", "line 2: damaged. 1 cells for 2 columns")]
    [InlineData("gift-codes.csv", "Code,ItemList\nSUMMER,[]\nsummer,[]\n", "line 3")]
    [InlineData("gift-codes.csv", "Code,ItemList\nSUMMER,[]\nAUTUMN,\"[]\n", "line 3")]
    [InlineData("notices.csv", "Name,Date\nstart,soon\n", "line 2")]
    [InlineData("texts.csv", "\0\0\0\0", "line 1: damaged. the line that names")]
    [InlineData("settings.json", "{\n  \"closed\": 7\n}", "line 2")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,1,\n", "line 3")]
    public async Task Rules_that_cannot_be_read_end_the_start_and_the_place_is_named(string file, string text, string line)
    {
        var rules = Path.Combine(_folder, "rules");
        RunningServer.WriteRules(rules, file, text);
        var words = await Refuse("--content", rules);
        Assert.Contains($"{Path.Combine(rules, file)}, {line}", words);
    }

    [Fact]
    public async Task A_table_that_is_missing_is_named_too()
    {
        var rules = Path.Combine(_folder, "rules");
        // The settings are valid, so the missing table is the only reason to refuse.
        RunningServer.WriteRules(rules, "settings.json", "{}");
        var table = Path.Combine(rules, "tables", "CsvReward.csv");
        File.Delete(table);
        Assert.Contains($"{table}: damaged", await Refuse("--content", rules));
    }

    [Theory]
    [InlineData("--content", "nowhere")]
    [InlineData("--port", "99999")]
    [InlineData("--port", "http")]
    [InlineData("--listen", "here")]
    [InlineData("--listen", "0.0.0.0")]
    [InlineData("--certificate", "nowhere.pfx")]
    [InlineData("--certificate", "Server.dll")]
    public async Task What_cannot_be_done_is_refused_in_one_sentence(string option, string value) =>
        Assert.Contains(value is "0.0.0.0" ? "--certificate" : value, await Refuse(option, value));

    /// <summary>What the program says instead of its addresses.</summary>
    private async Task<string> Refuse(string option, string value)
    {
        // The option under test comes last, after a data folder that is fresh for each case.
        string[] words = [Path.Combine(AppContext.BaseDirectory, "Server.dll"), "--data", Path.Combine(_folder, "data"), option, value];
        using var server = Process.Start(new ProcessStartInfo("dotnet", words)
        {
            WorkingDirectory = AppContext.BaseDirectory,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Gives null once the process ends without a word; a server that does start prints its
        // address here.
        var address = await server.StandardOutput.ReadLineAsync();
        if (address is not null)
        {
            // It has started all the same and would never end.
            server.Kill();
        }
        // Read to the end before waiting for the exit, or a full pipe could keep the process from
        // ending.
        var reason = await server.StandardError.ReadToEndAsync();
        await server.WaitForExitAsync();
        Assert.Equal((null, 1), (address, server.ExitCode));
        return Assert.Single(reason.Split('\n', StringSplitOptions.RemoveEmptyEntries));
    }
}
