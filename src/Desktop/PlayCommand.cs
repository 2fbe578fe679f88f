using System.Runtime.InteropServices;
using Engine;
using Game;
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
        var takesPicture = options.Picture is not null;
        var folder = Places.DataFolder(options.Data);
        var files = new FolderFiles(folder);
        // The game and its window take about as long to make, and neither needs the other.
        var making = Task.Run(() => new GameHost(folder));
        using var window = OpenWindow();
        Device.Shell = new Shell();
        using var host = making.GetAwaiter().GetResult();
        GlobalData.Instance.SkipFirstStage = options.Hall;
        var world = host.World;
        window.SetIcon(AssetPacks.Current.Find<Sprite>("logo.sign")!);
        // In the terminal Ctrl+C ends the game, too, and nothing is lost.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var sound = takesPicture ? null : new SoundDevice(world.Clock.Source);
        world.Audio = sound ?? world.Audio;
        world.BackgroundChanged += isAway => sound?.SetVolume(isAway ? AwayVolume : 1);

        var frames = options.Frames ?? (takesPicture ? 60 : int.MaxValue);
        for (var frame = 1; frame <= frames && !window.IsClosed && !world.QuitRequested; frame++)
        {
            if (frame == frames && takesPicture)
            {
                window.SaveNextFrame(options.Picture!);
            }
            window.ReadEvents(world);
            sound?.Update();
            host.Frame(window.IsMinimised ? null : window);
            window.WaitForNextFrame();
        }
        if (options.Size is null && !takesPicture)
        {
            files.Write(PlaceFile, window.Place.ToString());
        }
        return 0;

        GameWindow OpenWindow()
        {
            try
            {
                return new GameWindow(
                    "Meadowguard", options.Size ?? (takesPicture ? (720, 1440) : null), takesPicture ? DisplayUse.IfThere : DisplayUse.Needed,
                    WindowPlace.Read(files.Read(PlaceFile)));
            }
            catch
            {
                making.GetAwaiter().GetResult().Dispose();
                throw;
            }
        }

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            world.MainLoop.Post(world.Quit);
        }
    }
}
