namespace Server.Tests;

/// <summary>A real server on a free port with books of its own.</summary>
public sealed class RunningServer : IDisposable
{
    private GameServer _server;

    public RunningServer() => _server = GameServer.Start(Options);

    /// <summary>Small tables and a rich new player.</summary>
    public static string Rules { get; } = Path.Combine(AppContext.BaseDirectory, "Rules");

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("meadowguard-").FullName;

    public ManualClock Clock { get; } = new();

    public GameServer Server => _server;

    private GameServerOptions Options => new()
    {
        DataFolder = DataFolder,
        ContentFolder = Rules,
        Clock = Clock,
        IsPaid = static (receipt, product) => receipt.StartsWith(product + ' '),
        TestPayments = true,
    };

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
