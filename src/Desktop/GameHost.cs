using System.Diagnostics;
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

    private const string MendedKey = "cd1c5f53-dd32-4c03-9d1e-09c9e64462f9";
    private const string BegunAnewKey = "1ca4375e-17f8-4cdf-8ebf-f022fa3f241d";
    private const string GoneKey = "5b7d0c1e-93a4-4e62-8f15-c2d86a40e7b9";

    /// <summary>For what the server still has to hear when the player has closed the window.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(2);

    private readonly string _dataFolder;
    private readonly string? _rules;
    private readonly TimeProvider _time;
    private readonly TrialStore _store;
    private readonly TrialAccounts _accounts = new();

    /// <summary>Somebody has played here before.</summary>
    private readonly bool _isKnown;
    private Task<GameServer>? _server;
    private int _port;

    /// <param name="rules">The folder with the server's rules, if it is not the one beside the program.</param>
    /// <exception cref="DiskException">The player's files cannot be read.</exception>
    /// <exception cref="IOException">The content is missing.</exception>
    public GameHost(string dataFolder, TimeProvider? time = null, string? rules = null)
    {
        _dataFolder = dataFolder;
        _rules = rules;
        _time = time ?? new SteadyClock();
        FreshStart.Prepare();
        Places.OpenContent();
        (_store, _isKnown) = DiskException.Watch(dataFolder, () =>
        {
            Storage.Open(new FolderFiles(dataFolder));
            return (new TrialStore(), Device.HasId);
        });
        var edition = new EditorClientEnvBridge();
        ClientEnv.Instance = edition;
        // It takes as long as all the rest, and nobody needs it before the splash is over.
        if (edition.GetConnUrl().Length == 0)
        {
            StartServer();
            // It keeps its address when it is stopped and started again.
            var first = _server!;
            edition.LocalServer = () =>
            {
                var server = first.GetAwaiter().GetResult();
                // Whose secrets are lost finds his things all the same: on his own server there is nobody else they could belong to.
                if (!_isKnown && server.OnlyGuest is { } guest)
                {
                    Device.Id = guest;
                }
                return server.Address.ToString();
            };
        }
        ContentCatalog.Registered.Add(ContentCatalog.OfProgram());
        GlobalData.Instance.LoginNotice = DescribeRepair;
        World = new World(_time);
        World.Clock.LongestStep = LongestStep;
        NativeBridge.Shell = new PhoneServices(World, _store, new TrialPayments(World, PlaysHere, Deliver), _accounts);
        NativeBridgeInstaller.Install();
        MainScene.Fill(World);
        AssetPacks.Current.Find<Template>("Splash")!.Make(World.Find("Canvas"), active: true);
    }

    public World World { get; }

    /// <summary>Null while it is stopped, and in editions that play on another one. While it starts, whoever asks waits.</summary>
    /// <exception cref="DiskException">It could not start, for example because another game uses the same data folder.</exception>
    public GameServer? Server => _server?.GetAwaiter().GetResult();

    /// <summary>The game finds it again where it was before.</summary>
    public void StartServer() => _server = Task.Run(() => GameServer.Start(new GameServerOptions
    {
        DataFolder = _dataFolder,
        ContentFolder = _rules ?? GameServerOptions.DefaultContent,
        Port = _port,
        Clock = _time,
        IsPaid = _store.IsPaid,
        IsSignedIn = _accounts.IsSignedIn,
        TestPayments = ClientEnv.GetTestPay(),
    }));

    public void StopServer()
    {
        _port = Server?.Address.Port ?? _port;
        Server?.Dispose();
        _server = null;
    }

    /// <exception cref="DiskException">The server could not start or has no rules, and there is no game without one.</exception>
    public void Frame(IGraphicsDevice? screen)
    {
        if (_server is { IsFaulted: true } failed)
        {
            // Nothing is left to stop.
            _server = null;
            failed.GetAwaiter().GetResult();
        }
        if (_server is { IsCompletedSuccessfully: true, Result.Rules: { IsFaulted: true } rules })
        {
            rules.GetAwaiter().GetResult();
        }
        World.Frame(screen);
    }

    /// <summary>
    /// The player closes the game. In a battle that is giving up: what he has earned by then is told to the server and waits for him. A
    /// lesson begins anew.
    /// </summary>
    public void Leave()
    {
        if (GameManager.Peek is not { EntryState: BattleEntryState.InBattle } battle || GlobalData.IsGuideStage(battle.CurStage))
        {
            return;
        }
        if (!battle.End.HasBegun)
        {
            BattleEnd.GiveUp();
        }
        for (var waited = Stopwatch.StartNew(); SocketManager.Instance.IsWaiting && waited.Elapsed < s_patience;)
        {
            Frame(null);
            Thread.Sleep(1);
        }
    }

    private bool PlaysHere() => ClientEnv.GetConnUrl() == Server?.Address.ToString();

    private Task Deliver(PaymentOrder order) => Server?.Deliver(order) ?? throw new IOException("It does not run.");

    /// <summary>Who finds less than he had shall know why.</summary>
    private string? DescribeRepair() => Server switch
    {
        { Repair.From: { } from } =>
            LocalizedUtil.Instance.StringHelper(MendedKey, TimeZoneInfo.ConvertTime(from, _time.LocalTimeZone).ToString("yyyy-MM-dd HH:mm")),
        { Repair: not null } => LocalizedUtil.Instance.StringHelper(BegunAnewKey),
        { IsNew: true } when _isKnown => LocalizedUtil.Instance.StringHelper(GoneKey),
        _ => null,
    };

    public void Dispose()
    {
        World.NotifyQuitting();
        StopServer();
    }
}
