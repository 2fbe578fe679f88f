using System.Diagnostics;
using Engine;
using Game;
using MessageStruct;
using Server;

namespace Desktop;

/// <summary>The whole game without a window and with a clock of its own, for tests and pictures: it runs as fast as the machine allows.</summary>
public sealed class GameRun : IDisposable
{
    public const double Frame = 1 / 60.0;

    private const int PatienceSeconds = 30;

    private readonly ManualTime _time;
    private readonly bool _ownsFolder;

    /// <summary>For how long the server has owed an answer, in seconds of the game.</summary>
    private double _owed;

    /// <param name="dataFolder">Where an earlier game has left its things; else a fresh folder.</param>
    /// <param name="prepare">Changes what is stored there before the game reads it.</param>
    /// <param name="skipFirstStage">A new player finds himself in the hall instead of his first battle.</param>
    public GameRun(string? dataFolder = null, Action<Preferences>? prepare = null, ManualTime? time = null, bool skipFirstStage = true)
    {
        _ownsFolder = dataFolder is null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("meadowguard-").FullName;
        prepare?.Invoke(new Preferences(new FolderFiles(DataFolder)));
        _time = time ?? new ManualTime(DateTimeOffset.UtcNow);
        Host = new GameHost(DataFolder, _time);
        // Here time runs faster than any server starts.
        _ = Host.Server;
        GlobalData.Instance.SkipFirstStage = skipFirstStage;
    }

    public GameHost Host { get; }

    public World World => Host.World;

    public string DataFolder { get; }

    /// <summary>
    /// Lets game time pass, whatever the server does meanwhile. Only where the game would soon take the line for dead, the server gets a moment
    /// to answer: on a busy machine it cannot keep up.
    /// </summary>
    public void Pass(double seconds)
    {
        for (var left = (int)Math.Ceiling(seconds / Frame); left > 0; left--)
        {
            _time.Advance(Frame);
            Host.Frame(null);
            _owed = SocketManager.Instance is { State: NetState.Connected, IsWaiting: true } ? _owed + Frame : 0;
            if (_owed is > 2 and < 2.5)
            {
                Thread.Sleep(10);
            }
        }
    }

    /// <summary>The computer sleeps: for the game it is one long frame.</summary>
    public void Sleep(TimeSpan time)
    {
        _time.Advance(time.TotalSeconds);
        Host.Frame(null);
    }

    /// <summary>
    /// Runs until the condition holds. While the server is at work, game time runs no faster than real time, so that no reply comes late.
    /// </summary>
    /// <exception cref="TimeoutException">It did not hold in time; the message names what was waited for.</exception>
    public void WaitUntil(Func<bool> condition, string what)
    {
        var patience = Stopwatch.StartNew();
        var last = patience.Elapsed;
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > PatienceSeconds)
            {
                throw new TimeoutException($"Waited in vain for {what}. Shown: {string.Join(", ", ShownScreens)}.");
            }
            if (SocketManager.Instance.IsWaiting)
            {
                Thread.Sleep(1);
                _time.Advance(Math.Min((patience.Elapsed - last).TotalSeconds, Frame));
            }
            else
            {
                if (GlobalData.Instance.CurScene == SceneType.Loading)
                {
                    // Much is read in the background then, and for the player no hours are to go by meanwhile.
                    Thread.Sleep(1);
                }
                _time.Advance(Frame);
            }
            last = patience.Elapsed;
            Host.Frame(null);
        }
    }

    public void WaitFor(UiConfigStruct screen) => WaitUntil(() => UiManager.Peek?.IsUiValid(screen) == true, screen.name);

    /// <summary>Turns the player who is logged in into one who owns a bit of everything.</summary>
    public void GiveEverything()
    {
        RichPlayer.Fill(Host.Server!, UserManager.Current!.UserId);
        ReadProfile();
    }

    /// <summary>Leads the player from the hall into a battle, as somebody who owns all this and has come so far.</summary>
    public void Enter(int stage, CustomUser account)
    {
        var userId = UserManager.Current!.UserId;
        var isOnTheWay = !GameData.IsRewardStage(stage) && !GameData.IschallengeStage(stage);
        RichPlayer.LetReach(Host.Server!, userId, isOnTheWay ? stage : 1);
        UserManager.SetUserData(account with { user_id = userId });
        UserManager.Current.SetStageInfo(isOnTheWay ? stage : 1, 0);
        WaitUntil(static () => SocketManager.Instance is { IsWaiting: false, State: NetState.Connected }, "the server");
        GameManager.Instance.RequestStartStage(GameData.GetResourceBattleStageID(stage, 1), stage,
            () => EventManager.sendEvent(EventName.System_In_GameScene, stage, isOnTheWay ? 0 : 1), null, isAd: false);
        WaitUntil(static () => RoleManager.Peek?.GetRoleObject() != null, "the hero");
    }

    /// <summary>Lets the game know of what was changed in the server's books behind its back.</summary>
    public void ReadProfile()
    {
        var isKnown = false;
        UserManager.ReadAnew(() =>
        {
            FeatureUnlockManager.Instance.ReconcileUnlocksByCurrentProgress();
            isKnown = true;
        });
        WaitUntil(() => isKnown, "the player's things");
    }

    public IEnumerable<string> ShownScreens =>
        World.FindAll<UiBase>().Where(static screen => screen.Object.IsActive).Select(static screen => screen.GetUiName());

    public void Dispose()
    {
        Host.Dispose();
        if (_ownsFolder)
        {
            Directory.Delete(DataFolder, recursive: true);
        }
    }
}
