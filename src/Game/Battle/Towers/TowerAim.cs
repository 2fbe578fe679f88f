namespace Game;

/// <summary>Whom a tower shoots at first.</summary>
public enum TowerAim
{
    Nearest,
    Random,

    /// <summary>Those who fly, then the others; the nearest first.</summary>
    FlyingFirst,
}
