/*
 * Lists the offers that still run, a card for each, out of GrowthPackManager's list. Refresh draws
 * them on show, on GrowthPack_Changed and when a card reports its end.
 */
using MessageStruct;

namespace Game;

/// <summary>All growth packs that the player can buy now.</summary>
public sealed class UiGrowthPack : UiBase
{
    [Authored] private SceneObject m_content;
    [Authored] private SceneObject m_itemTemplate;
    [Authored] private SceneObject m_closeButton;
    [Authored] private SceneObject m_maskButton;

    private Rows<UiGrowthPackItem> m_items;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeButton, m_maskButton);
        m_items = new(m_itemTemplate, m_content);
        EventManager.addEvent(EventName.GrowthPack_Changed, OnPacksChanged, m_eventList);
    }

    protected override void OnShow()
    {
        base.OnShow();
        Refresh();
        GrowthPackManager.Instance.MarkAllPacksViewed();
    }

    private void OnPacksChanged()
    {
        Refresh();
        if (this.IsValid() && !GrowthPackManager.Instance.HasAvailablePacks)
        {
            Hide();
        }
    }

    private void OnExpired(MsgGrowthPack pack)
    {
        // When the manager removes something it sends GrowthPack_Changed, which already redraws.
        // False means that nothing was left to remove, so the redraw is made here.
        if (!GrowthPackManager.Instance.RefreshExpiredPacks())
        {
            Refresh();
        }
    }

    private void Refresh() => m_items.Show(GrowthPackManager.Instance.Packs.Where(static pack => !GrowthPackManager.IsExpired(pack)), (card, pack) =>
    {
        // Refresh may meet the same card again. Removing the handler first, harmless if it is
        // absent, keeps it to one subscription.
        card.Expired -= OnExpired;
        card.Expired += OnExpired;
        card.SetPack(pack);
    });
}
