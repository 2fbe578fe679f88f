using Engine;
using Window;

namespace Desktop;

/// <summary>Opens the game in its window and runs it until the player or the options end it.</summary>
static class PlayCommand
{
    public static int Run(Options options)
    {
        if (options.Names.Count > 0)
        {
            throw new FormatException($"'{options.Names[0]}' is no option.");
        }
        var takesPicture = options.Picture is not null;
        using var window = new GameWindow(
            "Meadowguard", options.Size ?? (takesPicture ? (720, 1440) : null), takesPicture ? DisplayUse.IfThere : DisplayUse.Needed);
        Device.Shell = new Shell();
        using var host = new GameHost(Places.DataFolder(options.Data));
        var world = host.World;
        using var sound = takesPicture ? null : new SoundDevice(world.Clock.Source);
        world.Audio = sound ?? world.Audio;

        var frames = options.Frames ?? (takesPicture ? 60 : int.MaxValue);
        for (var frame = 1; frame <= frames && !window.IsClosed && !world.QuitRequested; frame++)
        {
            if (frame == frames && takesPicture)
            {
                window.SaveNextFrame(options.Picture!);
            }
            window.ReadEvents(world);
            sound?.Update();
            world.Frame(window);
            window.WaitForNextFrame();
        }
        return 0;
    }
}
