using Engine;
using Game;
using Server;

namespace Desktop;

/// <summary>
/// The whole game in one process: its server, the player's files, the content and the running world. The program gives it a window
/// and a sound device; tests and tools run it without them and with a clock of their own.
/// </summary>
public sealed class GameHost : IDisposable
{
    GameServer? _server;

    /// <exception cref="IOException">The content is missing, or another game uses the same data folder.</exception>
    public GameHost(string dataFolder, TimeProvider? time = null)
    {
        _server = GameServer.Start(new GameServerOptions { DataFolder = dataFolder });
        FreshStart.Prepare();
        Storage.Open(new FolderFiles(dataFolder));
        Places.OpenContent();
        GlobalData.ServerIp = _server.Address.ToString();
        World = new World(time);
        MainScene.Fill(World);
        AssetPacks.Current.Find<Template>("Splash")!.Make(World.Find("Canvas"), active: true);
    }

    public World World { get; }

    public void Dispose()
    {
        World.NotifyQuitting();
        _server?.Dispose();
        _server = null;
    }
}
