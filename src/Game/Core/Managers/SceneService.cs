namespace Game;

/// <summary>
/// Services that are components: the running world has one of each. A static field remembers the one found last, which may belong to
/// an earlier world when the game has started anew.
/// </summary>
internal static class SceneService
{
    /// <summary>The service, which may stand in the scene; else it comes with its first use, on an object of its own.</summary>
    public static T Get<T>(ref T? known, string objectName)
        where T : Component, new() =>
        known = Current(known) ?? World.Current.FindAll<T>().FirstOrDefault() ?? new SceneObject(objectName).Add<T>();

    /// <summary>The service if it is still there; never makes or looks for one.</summary>
    public static T? Current<T>(T? known)
        where T : Component => known.IsAlive() && known.World == World.Current ? known : null;
}
