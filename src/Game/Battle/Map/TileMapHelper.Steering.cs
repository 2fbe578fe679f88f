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

    public SteeringService? m_steeringService { get; private set; }

    public LosService? m_losService { get; private set; }

    public void EnsureLosService()
    {
        if (m_gridMap != null)
        {
            m_losService = new LosService(m_gridMap, WorldPositionToGridIndex, GridIndexToWorldCenter, dynamicMask: 0, LosCheckInterval, LosCacheCapacity);
        }
    }

    /// <summary>Towers only mark the distances to walls as outdated; who needs them exactly asks for it.</summary>
    public void TryRebuildWallDistanceField()
    {
        if (m_wallDistanceDirty && m_gridMap != null)
        {
            EnsureWallDistanceField(m_gridMap);
        }
    }

    private void EnsureWallDistanceField(GridMap map)
    {
        m_gridMap = map;
        m_wallDistanceField.Initialize(map);
        m_wallDistanceField.Rebuild();
        m_wallDistanceDirty = false;
        m_steeringService = new SteeringService(m_wallDistanceField, m_steeringSettings);
        m_losService?.UpdateGrid(map);
    }
}
