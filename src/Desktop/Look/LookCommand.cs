/*
 * Turns names from the command line into PNG files, one for each name. Run opens the content,
 * settles names, language and folder, and makes one window for all pictures. Names that ScreenTour
 * claims are taken first, in one running game; the others each get a fresh World and Stage in
 * TakePicture, filled by what FindScene returns. Storage is opened anew between the two groups, so
 * the second does not build on the tour's. Bad input throws before any picture is taken, while an
 * unknown name is only reported and counted.
 */
using Engine;
using Game;
using Tables;
using Window;

namespace Desktop.Look;

/// <summary>Takes pictures: of screens in the running game, of scenes and other templates each in a world of its own.</summary>
internal static class LookCommand
{
    private const int FramesPerSecond = 60;

    private static readonly (int Width, int Height) UsualSize = (720, 1440);

    /// <summary>
    /// Returns 0 if each name gave a picture and 1 if some were unknown; the others are still
    /// drawn.
    /// </summary>
    public static int Run(Options options)
    {
        Places.OpenContent();
        var known = Scenes.All.Keys.Concat(TemplateNames()).ToList();
        var names = options.All ? known : options.Names;
        if (names.Count == 0)
        {
            throw new FormatException($"Name what to look at: {string.Join(", ", known)}.");
        }
        // Null means that no language was asked for, and then the stored preference is left alone.
        var language = options.Language is null ? (LanguageType?)null : ReadLanguage(options.Language);
        var folder = Directory.CreateDirectory(options.To ?? Path.Combine("out", "look")).FullName;

        // Templates are read into a world, even only to see what they hold.
        _ = new World(new ManualTime());
        // It keeps its size; lower pictures take their part of it.
        using var window = new GameWindow("Meadowguard", names.Select(SizeOf).MaxBy(size => size.Height), DisplayUse.None);
        var screens = ScreenTour.Choose(names).ToList();
        if (screens.Count > 0)
        {
            // Disposed at the end of this block, before state is reset and storage opened for the
            // scenes.
            using var tour = new ScreenTour(window, options.Size ?? UsualSize, options.Data, language);
            foreach (var name in screens)
            {
                Save(name, file => tour.TakePicture(name, file));
            }
        }

        // Each run starts like the first one, unless a folder with somebody's account is given.
        FreshStart.Prepare();
        Storage.Open(options.Data is null ? new MemoryFiles() : new FolderFiles(options.Data));
        if (language is { } chosen)
        {
            // Has to follow Storage.Open, as the choice is written into the storage opened there,
            // and precede the pictures, which load their language one by one.
            Storage.Preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)chosen);
        }
        var failed = 0;
        // Except also drops repeated names, so each is drawn once.
        foreach (var name in names.Except(screens))
        {
            if (FindScene(name) is { } fill)
            {
                Save(name, file => TakePicture(window, SizeOf(name), file, fill));
                continue;
            }
            Console.Error.WriteLine($"There is nothing called '{name}' to look at. Single pictures are drawn by: tools/content --sheet {name} FILE.png");
            failed++;
        }
        return failed == 0 ? 0 : 1;

        // Sheets that are higher than a screen say so themselves.
        (int Width, int Height) SizeOf(string name) =>
            options.Size is { } size ? size
            : name == BookScene.Name ? BookScene.Size
            : AssetPacks.Current.Find<Template>(name)?.Prototype.Box is { } box && box.ExtraSize.Y > UsualSize.Height ? (UsualSize.Width, (int)box.ExtraSize.Y)
            : UsualSize;

        // The path is printed only after the picture has been taken without an exception.
        void Save(string name, Action<string> takePicture)
        {
            var file = Path.Combine(folder, $"{name}.png");
            takePicture(file);
            Console.WriteLine(file);
        }
    }

    private static IEnumerable<string> TemplateNames() =>
        AssetPacks.Current.Labels.SelectMany(label => AssetPacks.Current.Open(label)!.TemplateNames).Order(StringComparer.Ordinal);

    /// <summary>
    /// Looks for a scene first, then a stage number, then a template, and gives null if all fail. A
    /// template with a TileMap is shown as a map, one with a TowerBase in a fight, and others
    /// plainly.
    /// </summary>
    private static Action<Stage>? FindScene(string name)
    {
        if (Scenes.All.TryGetValue(name, out var scene))
        {
            return scene;
        }
        // The prefix followed by 12 gives stage 12; if no number follows, the name is tried as a
        // template.
        if (name.StartsWith(StageScene.Prefix) && int.TryParse(name.AsSpan(StageScene.Prefix.Length), out var id))
        {
            return stage => StageScene.Fill(stage, id);
        }
        return AssetPacks.Current.Find<Template>(name) is not { } template ? null
            : template.Prototype.Get<TileMap>() is not null ? stage => MapScene.Fill(stage, template)
            : template.Prototype.Get<TowerBase>() is not null ? stage => FightScene.Fill(stage, template)
            : stage => stage.Show(template);
    }

    private static LanguageType ReadLanguage(string text) => text switch
    {
        "zh" => LanguageType.ZH_CN,
        "tw" => LanguageType.ZH_TW,
        "en" => LanguageType.EN_US,
        "fa" => LanguageType.FA_IR,
        _ => throw new FormatException($"'{text}' is none of the languages zh, tw, en and fa."),
    };

    /// <summary>Templates ask for their words while they are made.</summary>
    private static void LoadLanguage(World world)
    {
        var isDone = false;
        string? problem = null;
        // The two loads are chained: Init starts only when the table is there, and only its
        // success ends the loop below.
        CsvConfigManager.Instance.LoadLocalizedTable(null, () => LocalizedUtil.Instance.Init(() => isDone = true, Fail), Fail);
        // The callbacks need the world to step, so it is driven here by hand. A failure of either
        // load is noted by Fail and thrown from the loop, on the caller's side.
        while (!isDone)
        {
            world.Step();
            Thread.Sleep(1);
            if (problem is not null)
            {
                throw new IOException(problem);
            }
        }

        void Fail(string message) => problem = message;
    }

    private static void TakePicture(GameWindow window, (int Width, int Height) size, string file, Action<Stage> fill)
    {
        // Clears what the picture before has left, so that the order of names does not matter.
        FreshStart.Prepare();
        var time = new ManualTime();
        var world = new World(time);
        window.ReadEvents(world);
        world.Screen.Resize(size.Width, size.Height);
        var stage = new Stage(world, time);
        LoadLanguage(world);
        fill(stage);
        // Seconds is read after fill, which may change it: 1 gives 60 steps, and 0 gives none.
        for (var frame = 1; frame <= stage.Seconds * FramesPerSecond; frame++)
        {
            time.Advance(1.0 / FramesPerSecond);
            world.Step();
        }
        // Must precede world.Frame, because it is the next frame drawn that gets saved.
        window.SaveNextFrame(file);
        time.Advance(1.0 / FramesPerSecond);
        world.Frame(window);
    }
}
