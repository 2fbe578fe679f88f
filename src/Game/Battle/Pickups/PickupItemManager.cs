using System.Numerics;

namespace Game;

/// <summary>What monsters, chests and towers drop and the hero picks up.</summary>
public sealed class PickupItemManager : Manager<PickupItemManager>
{
    private const int DefaultLootItemID = 1001;
    private const int PoolSize = 5;

    private static readonly (PickupItemID Id, string Template)[] s_table =
    [
        (PickupItemID.ExperienceOrb, "ExperienceOrbPickupItem"),
        (PickupItemID.HealthPotion, "HealthPotionPickupItem"),
        (PickupItemID.Gold, "GoldPickupItem"),
        (PickupItemID.Loot, "LootPickupItem"),
    ];

    private readonly Dictionary<PickupItemID, ObjectPool<PickupItemBase>> m_pools = [];

    public override void Init()
    {
        foreach (var (id, template) in s_table)
        {
            if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, template) is { } found)
            {
                m_pools[id] = new ObjectPool<PickupItemBase>(found.Prototype, Object, PoolSize);
            }
        }
        EventManager.addEvent<Vector2>(EventName.Game_PickupItem_DropLoot, place => DropLoot(place, DefaultLootItemID), m_eventList);
        EventManager.addEvent<Vector2, int>(EventName.Game_PickupItem_DropLootByItemId, DropLoot, m_eventList);
    }

    public override void Destroy()
    {
        base.Destroy();
        foreach (var pool in m_pools.Values)
        {
            pool.ClearPool();
        }
        m_pools.Clear();
    }

    public ObjectPool<PickupItemBase>? GetPickupPool(PickupItemID id) => m_pools.GetValueOrDefault(id);

    /// <param name="extra">
    /// For potions the part that they heal, for gold where it comes down, for loot the item's id and, if that matters, where it comes down.
    /// </param>
    public void Pickup(Vector2 point, PickupItemID id, params float[] extra)
    {
        if (!m_pools.TryGetValue(id, out var pool))
        {
            ZyLog.LogError(LogModule.Battle, $"no pickup {id}");
            return;
        }
        pool.GetObject().Init(point, extra, pool);
    }

    private void DropLoot(Vector2 place, int item) => Pickup(place, PickupItemID.Loot, item);
}
