namespace Game;

/// <summary>Lends monsters the signs of what they suffer from.</summary>
public sealed class DebuffViewManager : Manager<DebuffViewManager>
{
    private ObjectPool<DebuffView>? m_pool;

    public override void Init()
    {
        var template = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "DebuffView")!;
        m_pool = new ObjectPool<DebuffView>(template.Prototype, Object) { MostAtOnce = MonsterManager.MostCopiesAtOnce };
    }

    public override void Destroy()
    {
        base.Destroy();
        m_pool?.ClearPool();
        m_pool = null;
    }

    /// <summary>A hidden one.</summary>
    public DebuffView CreatePrefab() => m_pool!.GetObject(isVisible: false);

    /// <summary>Monsters may outlive the signs of their battle.</summary>
    public void Reuse(DebuffView view) => m_pool?.ReturnObject(view);
}
