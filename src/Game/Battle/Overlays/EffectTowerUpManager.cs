/*
 * Lends an arrow from a pool for each point passed to ShowEffect and remembers it in a list, so
 * that HideEffect can return all of them together. Init has to find the template first; without a
 * pool, showing does nothing. An arrow is placed once, when shown, and not moved here afterwards.
 */
using System.Numerics;

namespace Game;

/// <summary>Arrows over towers that a card could make stronger.</summary>
public sealed class EffectTowerUpManager : Manager<EffectTowerUpManager>
{
    private const int PoolSize = 4;

    // On the interface.
    private static readonly Vector2 m_offset = new(0, 1);

    private readonly List<Box> m_list = [];
    private ObjectPool<Box>? m_pool;

    public override void Init()
    {
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "TowerUpTips") is { } template)
        {
            m_pool = new ObjectPool<Box>(template.Prototype, Object, PoolSize);
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        m_list.Clear();
        m_pool?.ClearPool();
        m_pool = null;
    }

    /// <summary>Beside those that are shown already.</summary>
    public void ShowEffect(List<Vector2> worldPoints)
    {
        foreach (var point in worldPoints)
        {
            if (m_pool?.GetObject() is { } arrow)
            {
                arrow.Object.WorldPosition = PositionTools.WorldPointToUiPoint(point) + m_offset;
                // Only arrows really lent are listed, since HideEffect returns whatever it finds
                // here.
                m_list.Add(arrow);
            }
        }
    }

    public void HideEffect()
    {
        foreach (var arrow in m_list)
        {
            m_pool?.ReturnObject(arrow);
        }
        // Otherwise the next call would return the same arrows again.
        m_list.Clear();
    }
}
