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

    public static ManualTime Reset()
    {
        ManualTime time = new();
        _ = new World(time);
        Storage.Open(new MemoryFiles());
        AssetPacks.Current = new AssetPacks();
        FreshStart.Prepare();
        return time;
    }
}
