using System.Globalization;
using Desktop;
using Desktop.Look;
using Engine;
using Window;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException error)
{
    Console.Error.WriteLine(error.Message);
    Console.Error.WriteLine(Options.Help);
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

var world = new World();
using var sound = options.Picture is null ? new SoundDevice(world.Clock.Source) : null;
world.Audio = sound ?? world.Audio;
try
{
    var size = options.Size ?? (options.Picture is null ? null : (720, 1440));
    using var window = new GameWindow(world, "Meadowguard", size, visible: options.Picture is null);
    world.AddDrawer(new DrawingTrial(world.Screen));
    var frames = options.Frames ?? (options.Picture is null ? int.MaxValue : 60);
    for (var frame = 1; frame <= frames && !window.IsClosed && !world.QuitRequested; frame++)
    {
        if (frame == frames && options.Picture is not null)
        {
            window.SaveNextFrame(options.Picture);
        }
        window.ReadEvents();
        sound?.Update();
        world.Frame(window);
        window.WaitForNextFrame();
    }
    world.NotifyQuitting();
    return 0;
}
catch (NoWindowException error)
{
    Console.Error.WriteLine(error.Message);
    return 3;
}
