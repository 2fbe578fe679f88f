namespace Server.Tests;

/// <summary>A real server on a free port with books of its own.</summary>
public sealed class RunningServer : IDisposable
{
    private readonly string _rules = Rules;
    private GameServer _server;

    public RunningServer() => _server = GameServer.Start(Options);

    private RunningServer(string file, string text)
    {
        _rules = Path.Combine(DataFolder, "rules");
        WriteRules(_rules, file, text);
        _server = GameServer.Start(Options);
    }

    /// <summary>Small tables and a rich new player.</summary>
    public static string Rules { get; } = Path.Combine(AppContext.BaseDirectory, "Rules");

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("meadowguard-").FullName;

    public ManualClock Clock { get; } = new();

    public GameServer Server => _server;

    private GameServerOptions Options => new()
    {
        DataFolder = DataFolder,
        ContentFolder = _rules,
        Clock = Clock,
        IsPaid = static (receipt, product) => receipt.StartsWith(product + ' '),
        IsSignedIn = static (user, token) => token == "signed by " + user,
        TestPayments = true,
    };

    /// <summary>A server whose keeper has changed one of its files.</summary>
    public static RunningServer With(string file, string text) => new(file, text);

    /// <summary>The rules with another text in one of their files.</summary>
    public static void WriteRules(string folder, string file, string text)
    {
        foreach (var source in Directory.GetFiles(Rules, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(Rules, source));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(source, copy);
        }
        File.WriteAllText(Path.Combine(folder, file), text);
    }

    /// <summary>A new player, already logged in.</summary>
    public Task<SimulatedPlayer> NewPlayer() => SimulatedPlayer.Enter(_server.Address, Guid.NewGuid().ToString());

    public void Restart()
    {
        _server.Dispose();
        _server = GameServer.Start(Options);
    }

    public void Dispose()
    {
        _server.Dispose();
        Directory.Delete(DataFolder, recursive: true);
    }
}
