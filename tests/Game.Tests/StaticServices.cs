namespace Game.Tests;

/// <summary>
/// For tests that use the game's static services: they run one after another, each on fresh services.
/// Put [Collection(StaticServices.Name)] on the class and call <see cref="Reset"/> in its constructor.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class StaticServices
{
    public const string Name = "Static services";

    public static void Reset()
    {
        Storage.Open(new MemoryFiles());
        ZyLog.RefreshSettings();
        EventManager.Reset();
        BigNumber.GetUnitType = static () => BigNumberUnitType.Thousand;
    }
}
