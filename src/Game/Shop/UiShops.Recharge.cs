/*
 * Fills the recharge tab and places its list. RefreshRechargePage builds the cells from the shop
 * table and then asks for a scroll position; OpenRecharge may ask for another right after.
 * SetRechargePageScrollViewPos stores the wish and starts ApplyRechargeScrollPos, which carries it
 * out over the next two frames. Changed purchase limits update the existing cells without a
 * rebuild.
 */
using System.Numerics;

namespace Game;

// Rubies for money, and stamina below them.
public sealed partial class UiShops
{
    [Authored] private ScrollView m_rechargeSV;
    [Authored] private SceneObject m_purchaseStateRefreshBtn;
    [Authored] private SceneObject m_rechargeRoot;
    [Authored] private SceneObject m_rechargeItem;
    [Authored] private SceneObject m_powerRoot;
    [Authored] private SceneObject m_powerItem;

    private Rows<UiShopRechargeItem> m_rechargeCells;
    private Rows<UiShopPowerItem> m_powerCells;

    /// <summary>Where the list is to be: 1 at its top, 0 at its bottom.</summary>
    private float? m_pendingRechargeScrollPos;
    /// <summary>
    /// Set while ApplyRechargeScrollPos is under way, so that only one runs at a time.
    /// </summary>
    private Routine? m_scroll;

    /// <summary>For those who send the player to something on this tab.</summary>
    public void SetRechargePageScrollViewPos(float pos)
    {
        // A value outside the range goes to the nearer end: 1.4 becomes 1.
        m_pendingRechargeScrollPos = Math.Clamp(pos, 0, 1);
        // A routine already under way reads the new position on its next frame and need not be
        // started again.
        m_scroll ??= GlobalCoroutineManager.Instance.StartGlobalCoroutine(ApplyRechargeScrollPos());
    }

    private void InitRecharge()
    {
        m_rechargeCells = new(m_rechargeItem, m_rechargeRoot);
        m_powerCells = new(m_powerItem, m_powerRoot);
        ButtonEvent.Get(m_purchaseStateRefreshBtn).OnClick(static () => IapProductManager.Instance.TryRestorePurchases(isWatched: true));
    }

    private void RefreshRechargePage()
    {
        if (!ShopManager.Instance.GetRechargeLimitInfo(force: false))
        {
            ShopManager.Instance.CheckRechargeLimitInfo();
        }
        m_rechargeCells.Clear();
        m_powerCells.Clear();
        foreach (var row in CsvConfigManager.GetConfig<CsvShop>().OrderBy(static row => row.ID))
        {
            // Recharge rows with a limit of 0 or less are left out; stamina rows are shown
            // whatever their limit.
            if (row is { ShopType: (int)ProductType.Recharge, MaxLimit: > 0 })
            {
                m_rechargeCells.Add().Init(row);
            }
            else if (row.ShopType == (int)ProductType.Power)
            {
                m_powerCells.Add().Init(row);
            }
        }
        // A position still waiting is kept; otherwise the list starts at its top.
        SetRechargePageScrollViewPos(m_pendingRechargeScrollPos ?? 1);
    }

    private void OnRechargeLimitChanged()
    {
        foreach (var cell in m_rechargeCells.Shown)
        {
            cell.RefreshPurchaseLimitation();
        }
        // The gift packs show purchase limits too, so they follow the same event.
        foreach (var cell in m_packCells.SelectMany(static cells => cells.Shown))
        {
            cell.RefreshPurchaseLimitation();
        }
    }

    /// <summary>The list is as long as it will be only after its cells have found their places.</summary>
    private IEnumerator<Wait> ApplyRechargeScrollPos()
    {
        for (var frame = 0; frame < 2; frame++)
        {
            yield return Wait.Frame;
            // The wish may have been dropped by a change of tab; the list then stays where it is
            // and the routine just runs out.
            if (m_pendingRechargeScrollPos is { } position)
            {
                World.Layout.Rebuild(m_rechargeSV.Content!.Object);
                m_rechargeSV.Position = new Vector2(0, position);
            }
        }
        m_pendingRechargeScrollPos = null;
        // Without this, the ??= in SetRechargePageScrollViewPos would never start another routine.
        m_scroll = null;
    }

    /// <summary>
    /// Leaves the routine running; with no position it moves nothing.
    /// </summary>
    private void ClearRechargeScrollPosRequest() => m_pendingRechargeScrollPos = null;
}
