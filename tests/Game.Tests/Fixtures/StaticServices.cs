using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Game.Tests;

/// <summary>
/// For tests that use the game's static services: they run one after another, each on fresh services.
/// Put [Collection(StaticServices.Name)] on the class and call <see cref="Reset"/> in its constructor. It gives a fresh world,
/// whose time moves only when the test moves it.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class StaticServices
{
    public const string Name = "Static services";

    private static readonly Action<Log.Level, string, object?> _log = Log.Write;

    public static ManualTime Reset()
    {
        ManualTime time = new();
        _ = new World(time);
        Log.Write = _log;
        Storage.Open(new MemoryFiles());
        AssetPacks.Current = new AssetPacks();
        FreshStart.Prepare();
        EventManager.IsStrict = true;
        return time;
    }

    /// <summary>Runs frames in which no time passes, until something has come from another thread.</summary>
    public static void RunUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(patience.Elapsed < TimeSpan.FromSeconds(10), $"Waited in vain for: {what}");
            World.Current.Frame(null);
            Thread.Sleep(1);
        }
    }
}
