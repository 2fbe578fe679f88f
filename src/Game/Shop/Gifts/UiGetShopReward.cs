/*
 * Adds a second grid, for extra items, to the reward window it derives from. ShowItems passes both
 * lists on, and the overrides extend filling, item targets and scroll locking to that grid.
 */
using MessageStruct;

namespace Game;

/// <summary>Shows what was bought, and below it what came on top.</summary>
public sealed class UiGetShopReward : UiGetReward
{
    [Authored] private GridRecyclableScrollViewConfig extraRewardShowConfig;

    private GridRecyclableScrollView<ComItem, Item> svExtra;
    private bool m_lastExtraRewardScrollRectEnabled = true;
    private bool m_extraRewardScrollLocked;

    public override void Init(UiConfigStruct config)
    {
        // Made ahead of base.Init, so that the grid exists for any override reached from there.
        svExtra = new GridRecyclableScrollView<ComItem, Item>(extraRewardShowConfig);
        base.Init(config);
    }

    public void ShowItems(List<Item> itemsBase, List<Item>? itemsExtra) => ShowOrWait(itemsBase, itemsExtra ?? []);

    protected override void Fill(List<Item> items, List<Item> onTop)
    {
        svExtra.SetData(SortRewardItemsForDisplay(onTop));
        base.Fill(items, onTop);
    }

    protected override IEnumerable<SceneObject?> GetRewardItemTargets() =>
        base.GetRewardItemTargets().Concat(svExtra.ActiveItems.Select(static cell => cell.Object));

    protected override void SetRewardScrollEnabled(bool enabled)
    {
        base.SetRewardScrollEnabled(enabled);
        // Leaves when the wanted state already holds. Without this, a second lock in a row would
        // save "off" as the setting to restore.
        if (extraRewardShowConfig.scrollRect is not { } scroll || enabled != m_extraRewardScrollLocked)
        {
            return;
        }
        m_extraRewardScrollLocked = !enabled;
        if (enabled)
        {
            // Restores the setting from before the lock, which may have been off.
            scroll.SwitchedOn = m_lastExtraRewardScrollRectEnabled;
            return;
        }
        m_lastExtraRewardScrollRectEnabled = scroll.SwitchedOn;
        scroll.StopMovement();
        scroll.SwitchedOn = false;
    }
}
