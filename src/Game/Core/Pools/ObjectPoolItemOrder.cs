namespace Game;

/// <summary>Where a pool puts an object among its siblings when it hands it out.</summary>
public enum ObjectPoolItemOrder
{
    NORMAL = 0,

    /// <summary>Drawn first, under the others.</summary>
    TOP = 1,

    /// <summary>Drawn last, over the others.</summary>
    BOTTOM = 2,
}
