namespace Game;

/// <summary>Services that are components: the running world has one of each.</summary>
internal static class SceneService
{
    /// <summary>The service, which may stand in the scene; else it comes with its first use, on an object of its own.</summary>
    /// <param name="known">The one found last. It belongs to an earlier world when the game has started anew.</param>
    public static T Get<T>(ref T? known, string objectName)
        where T : Component, new()
    {
        if (!known.IsAlive() || known.World != World.Current)
        {
            known = World.Current.FindAll<T>().FirstOrDefault() ?? new SceneObject(objectName).Add<T>();
        }
        return known;
    }
}
