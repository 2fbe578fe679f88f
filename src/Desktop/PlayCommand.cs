using System.Runtime.InteropServices;
using Engine;
using Game;
using Server;
using Window;

namespace Desktop;

/// <summary>Opens the game in its window and runs it until the player or the options end it.</summary>
internal static class PlayCommand
{
    private const string PlaceFile = "window.txt";

    /// <summary>While the window is minimised, the music only reminds of the game.</summary>
    private const float AwayVolume = 0.25f;

    public static int Run(Options options)
    {
        if (options.Names.Count > 0)
        {
            throw new FormatException($"'{options.Names[0]}' is no option.");
        }
        Log.Write = ForPlayers(Log.Write);
        var takesPicture = options.Picture is not null;
        var folder = Places.DataFolder(options.Data);
        // The game and its window take about as long to make, and neither needs the other.
        var making = MakeGame();
        using var window = OpenWindow();
        Device.Shell = new Shell();
        while (true)
        {
            try
            {
                Play(making, window, options);
                break;
            }
            catch (DiskException trouble) when (!takesPicture)
            {
                Console.Error.WriteLine(trouble.Message);
                if (!WantsToTryAgain(trouble, window))
                {
                    return 1;
                }
                making = MakeGame();
            }
        }
        if (options.Size is null && !takesPicture)
        {
            KeepPlace(folder, window.Place);
        }
        return 0;

        Task<GameHost> MakeGame() => Task.Run(() => new GameHost(folder));

        GameWindow OpenWindow()
        {
            try
            {
                return new GameWindow(
                    "Meadowguard", options.Size ?? (takesPicture ? (720, 1440) : null), takesPicture ? DisplayUse.IfThere : DisplayUse.Needed,
                    ReadPlace(folder));
            }
            catch
            {
                making.GetAwaiter().GetResult().Dispose();
                throw;
            }
        }
    }

    /// <summary>
    /// Leaves out what the game's log only warns of: a player can do nothing about it. With the level Debug he wants to read everything. Its
    /// lines begin with their area in brackets.
    /// </summary>
    internal static Action<Log.Level, string, object?> ForPlayers(Action<Log.Level, string, object?> write) => (level, text, owner) =>
    {
        if (level != Log.Level.Warning || !text.StartsWith('[') || ZyLog.IsLevelAtLeast(LogLevel.Debug))
        {
            write(level, text, owner);
        }
    };

    /// <exception cref="DiskException">The game cannot start.</exception>
    private static void Play(Task<GameHost> making, GameWindow window, Options options)
    {
        using var host = making.GetAwaiter().GetResult();
        GlobalData.Instance.SkipFirstStage = options.Hall;
        var world = host.World;
        window.SetIcon(AssetPacks.Current.Find<Sprite>("logo.sign")!);
        // In the terminal Ctrl+C ends the game, too, and nothing is lost.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var sound = options.Picture is null ? new SoundDevice(world.Clock.Source) : null;
        world.Audio = sound ?? world.Audio;
        world.BackgroundChanged += isAway => sound?.SetVolume(isAway ? AwayVolume : 1);

        var frames = options.Frames ?? (options.Picture is null ? int.MaxValue : 60);
        for (var frame = 1; frame <= frames && !window.IsClosed && !world.QuitRequested; frame++)
        {
            if (frame == frames && options.Picture is not null)
            {
                window.SaveNextFrame(options.Picture);
            }
            window.ReadEvents(world);
            sound?.Update();
            host.Frame(window.IsMinimised ? null : window);
            window.WaitForNextFrame();
        }
        host.Leave();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            world.MainLoop.Post(world.Quit);
        }
    }

    private static bool WantsToTryAgain(DiskException trouble, GameWindow window)
    {
        var question = new StartTrouble(trouble);
        while (question.Answer is null && !window.IsClosed)
        {
            window.ReadEvents(question.World);
            question.World.Frame(window.IsMinimised ? null : window);
            window.WaitForNextFrame();
        }
        return question.Answer == true;
    }

    // Where a window stands is not worth a word: what is wrong with the folder, the game tells by itself.
    private static WindowPlace? ReadPlace(string folder)
    {
        try
        {
            return WindowPlace.Read(new FolderFiles(folder).Read(PlaceFile));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static void KeepPlace(string folder, WindowPlace place)
    {
        try
        {
            new FolderFiles(folder).Write(PlaceFile, place.ToString());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The window's place could not be stored: {error.Message}");
        }
    }
}
