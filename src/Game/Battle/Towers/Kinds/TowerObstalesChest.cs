/*
 * Holds a reward until the chest is cleared away, then drops it once. SetTreasureReward fills the
 * chest and closes it again; OnTowerDestroyDrop pays out only if an active item cleared or removed
 * it, so any other end yields nothing.
 */
using MessageStruct;

namespace Game;

/// <summary>A chest in place of an obstacle. Whoever clears it gets what the server has put into it, or else something small.</summary>
public sealed class TowerObstalesChest : TowerBase
{
    private TreasureReward m_treasureReward;
    private bool m_hasTreasureReward;
    private bool m_isOpened;

    public void SetTreasureReward(TreasureReward reward) => (m_treasureReward, m_hasTreasureReward, m_isOpened) = (reward, true, false);

    protected override bool CheckTransitionToAttacking() => false;

    protected override void OnTowerDestroyDrop(TowerDestroyReason reason)
    {
        if (m_isOpened || reason is not (TowerDestroyReason.ActiveItemClear or TowerDestroyReason.ActiveItemRemove))
        {
            return;
        }
        // Set before the events go out, so that a further call drops nothing more.
        m_isOpened = true;
        var place = Object.WorldPosition;
        if (!m_hasTreasureReward)
        {
            EventManager.sendEvent(EventName.Game_PickupItem_DropLoot, place);
            return;
        }
        GameStateManager.Instance.MarkTreasureOpened(m_treasureReward.id);
        // A reward without items still marks the treasure as opened, but drops nothing, not even
        // the small loot.
        foreach (var item in m_treasureReward.item ?? [])
        {
            if (item.tid > 0)
            {
                EventManager.sendEvent(EventName.Game_PickupItem_DropLootByItemId, place, item.tid);
            }
        }
    }
}
