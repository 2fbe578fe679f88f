namespace Game;

// Helps for walkers that steer by themselves instead of following a path.
public sealed partial class TileMapHelper
{
    private const float LosCheckInterval = 0.2f;
    private const int LosCacheCapacity = 128;

    private readonly WallDistanceField m_wallDistanceField = new();
    private readonly SteeringSettings m_steeringSettings = new();
    private GridMap? m_gridMap;
    private bool m_wallDistanceDirty;

    /// <summary>Null without a map.</summary>
    public SteeringService? m_steeringService { get; private set; }

    /// <summary>Null until somebody wants to see his goal.</summary>
    public LosService? m_losService { get; private set; }

    /// <param name="rebuildImmediately">Else <see cref="TryRebuildWallDistanceField"/> does it when somebody needs the distances.</param>
    public void EnsureWallDistanceField(bool rebuildImmediately)
    {
        if (m_gridMap == null)
        {
            return;
        }
        m_wallDistanceField.Initialize(m_gridMap);
        m_steeringService = new SteeringService(m_wallDistanceField, m_steeringSettings);
        m_wallDistanceDirty = true;
        if (rebuildImmediately)
        {
            TryRebuildWallDistanceField();
        }
    }

    /// <summary>Towers only mark the distances to walls as outdated; who needs them exactly asks for it.</summary>
    public void TryRebuildWallDistanceField()
    {
        if (m_wallDistanceDirty && m_gridMap != null)
        {
            m_wallDistanceField.Rebuild();
            m_wallDistanceDirty = false;
        }
    }

    /// <summary>From now on <see cref="m_losService"/> tells who sees this cell.</summary>
    public void EnsureLosService((int X, int Y) goalCell)
    {
        if (m_gridMap != null)
        {
            m_losService = new LosService(m_gridMap, WorldPositionToGridIndex, GridIndexToWorldCenter, dynamicMask: 0, LosCheckInterval, LosCacheCapacity);
            m_losService.UpdateTarget(goalCell);
        }
    }

    // Towers have come or gone.
    private void ForgetWalls()
    {
        m_wallDistanceDirty = true;
        m_losService?.InvalidateCache();
    }

    private void ForgetSteering()
    {
        m_gridMap = null;
        m_steeringService = null;
        m_losService = null;
    }
}
