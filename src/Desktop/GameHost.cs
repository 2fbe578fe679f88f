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
    /// <summary>Seconds. Slower machines play a slower battle instead of one in leaps.</summary>
    private const float LongestStep = 0.1f;

    private readonly string _dataFolder;
    private readonly TimeProvider _time;
    private readonly TrialStore _store;
    private int _port;

    /// <exception cref="IOException">The content is missing, or another game uses the same data folder.</exception>
    public GameHost(string dataFolder, TimeProvider? time = null)
    {
        _dataFolder = dataFolder;
        _time = time ?? new SteadyClock();
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new FolderFiles(dataFolder));
        _ = Device.Id;
        _store = new TrialStore();
        var edition = new EditorClientEnvBridge();
        ClientEnv.Instance = edition;
        // Nobody needs the server before the first frame, and it takes as long as all the rest.
        var server = edition.GetConnUrl().Length == 0 ? Task.Run(StartServer) : Task.CompletedTask;
        ContentCatalog.Registered.Add(ContentCatalog.OfProgram());
        World = new World(_time);
        World.Clock.LongestStep = LongestStep;
        NativeBridge.Shell = new PhoneServices(World, _store);
        NativeBridgeInstaller.Install();
        MainScene.Fill(World);
        AssetPacks.Current.Find<Template>("Splash")!.Make(World.Find("Canvas"), active: true);
        server.GetAwaiter().GetResult();
        if (Server is not null)
        {
            edition.LocalServer = Server.Address.ToString();
            edition.LocalReports = Server.ReportAddress.ToString();
        }
    }

    public World World { get; }

    /// <summary>Null while it is stopped, and in editions that play on another one.</summary>
    public GameServer? Server { get; private set; }

    /// <summary>The game finds it again where it was before.</summary>
    public void StartServer()
    {
        Server = GameServer.Start(new GameServerOptions
        {
            DataFolder = _dataFolder,
            Port = _port,
            Clock = _time,
            Language = static () => LocalizedUtil.Instance.m_CurrentLanguage,
            IsPaid = _store.IsPaid,
            TestPayments = ClientEnv.GetTestPay(),
        });
        _port = Server.Address.Port;
    }

    public void StopServer()
    {
        Server?.Dispose();
        Server = null;
    }

    public void Dispose()
    {
        World.NotifyQuitting();
        StopServer();
    }
}
