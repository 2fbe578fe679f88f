using System.Numerics;

namespace Game;

/// <summary>Lends rings to towers that get ready.</summary>
public sealed class CDProgressManager : Manager<CDProgressManager>
{
    // Out of sight until its tower places it.
    private static readonly Vector2 m_parking = new(99, 99);

    private ObjectPool<CDProgress>? m_pool;

    public override void Init() =>
        m_pool = new ObjectPool<CDProgress>(AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "CDView")!.Prototype, Object);

    public override void Destroy()
    {
        base.Destroy();
        m_pool?.ClearPool();
        m_pool = null;
    }

    public CDProgress CreateCDPrefab()
    {
        var ring = m_pool!.GetObject();
        ring.Object.WorldPosition = m_parking;
        return ring;
    }

    /// <summary>Towers may outlive the rings of their battle.</summary>
    public void Reuse(CDProgress ring) => m_pool?.ReturnObject(ring);
}
