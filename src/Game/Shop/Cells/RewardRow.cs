namespace Game;

/// <summary>
/// The item cells in an offer, copied from one as they are needed. Offers are filled before their page is first seen, so nothing here
/// waits for that.
/// </summary>
internal sealed class RewardRow
{
    private readonly ObjectPool<ComItem> m_pool;

    public RewardRow(SceneObject template, SceneObject parent)
    {
        m_pool = new ObjectPool<ComItem>(template, parent, 0);
        m_pool.SetObjectPoolItemOrder(ObjectPoolItemOrder.BOTTOM);
    }

    public void Clear()
    {
        foreach (var cell in m_pool.GetAllObject())
        {
            m_pool.ReturnObject(cell);
        }
    }

    public ComItem Add() => m_pool.GetObject();
}
