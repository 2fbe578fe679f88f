namespace Game;

/// <summary>Lends health bars to units.</summary>
public sealed class HpProgressManager : Manager<HpProgressManager>
{
    // Each battle has its own, since bars may come back after its end.
    private Stack<HpProgress> m_pool = [];

    /// <summary>Draws the bars of this battle.</summary>
    public HpBarBatchRenderer? BatchRenderer { get; private set; }

    public override void Init()
    {
        m_pool = [];
        var template = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "HpBarBatch");
        BatchRenderer = template?.Make(Object, active: true).Get<HpBarBatchRenderer>();
    }

    public override void Destroy()
    {
        base.Destroy();
        BatchRenderer?.Object.Destroy();
        BatchRenderer = null;
    }

    /// <summary>A hidden one.</summary>
    public HpProgress CreateHpPrefab() => m_pool.TryPop(out var bar) ? bar : new HpProgress(BatchRenderer, m_pool);
}
