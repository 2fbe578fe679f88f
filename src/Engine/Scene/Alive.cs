using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Asks whether something still stands in the scene: destroyed objects count as missing, like null.</summary>
public static class Alive
{
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { Destroyed: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { Destroyed: false };
}
