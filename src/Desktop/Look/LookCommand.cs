using Engine;
using Window;

namespace Desktop.Look;

/// <summary>Takes pictures of scenes and templates, each in a world of its own whose clock runs the same way every time.</summary>
static class LookCommand
{
    const int FramesPerSecond = 60;

    public static int Run(Options options)
    {
        var names = options.All ? [.. Scenes.All.Keys] : options.Names;
        if (names.Count == 0)
        {
            throw new FormatException($"Name what to look at: {string.Join(", ", Scenes.All.Keys)}.");
        }
        var folder = Directory.CreateDirectory(options.To ?? Path.Combine("out", "look")).FullName;
        using var window = new GameWindow("Meadowguard", options.Size ?? (720, 1440), DisplayUse.None);
        var failed = 0;
        foreach (var name in names)
        {
            if (!Scenes.All.TryGetValue(name, out var fill))
            {
                Console.Error.WriteLine($"There is nothing called '{name}' to look at.");
                failed++;
                continue;
            }
            var file = Path.Combine(folder, $"{name}.png");
            TakePicture(window, file, fill, options.Language);
            Console.WriteLine(file);
        }
        return failed == 0 ? 0 : 1;
    }

    static void TakePicture(GameWindow window, string file, Action<Stage> fill, string? language)
    {
        var time = new ManualTime();
        var world = new World(time);
        window.ReadEvents(world);
        var stage = new Stage(world, language);
        fill(stage);
        for (var frame = 1; frame <= stage.Seconds * FramesPerSecond; frame++)
        {
            time.Advance(1.0 / FramesPerSecond);
            world.Step();
        }
        window.SaveNextFrame(file);
        time.Advance(1.0 / FramesPerSecond);
        world.Frame(window);
    }
}
