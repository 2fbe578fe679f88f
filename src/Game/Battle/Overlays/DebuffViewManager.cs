namespace Game;

/// <summary>Lends monsters the signs of what they suffer from.</summary>
public sealed class DebuffViewManager : Manager<DebuffViewManager>
{
    public DebuffView CreatePrefab() => new SceneObject("DebuffView").Add<DebuffView>();
}
