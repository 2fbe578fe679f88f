namespace Game;

/// <summary>All growth packs that the player can buy now.</summary>
public sealed class UiGrowthPack : UiBase
{
    [Authored] private SceneObject m_content;
    [Authored] private SceneObject m_itemTemplate;
    [Authored] private SceneObject m_closeButton;
    [Authored] private SceneObject m_maskButton;

    private readonly List<UiGrowthPackItem> m_items = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeButton, m_maskButton);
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

    private void Refresh()
    {
        var packs = GrowthPackManager.Instance.Packs.Where(static pack => !GrowthPackManager.IsExpired(pack)).ToList();
        while (m_items.Count < packs.Count)
        {
            var card = SceneCopy.Make(m_itemTemplate, m_content, active: true).Get<UiGrowthPackItem>()!;
            card.Expired += static () => GrowthPackManager.Instance.RefreshExpiredPacks();
            m_items.Add(card);
        }
        for (var i = 0; i < m_items.Count; i++)
        {
            m_items[i].Object.SetActive(i < packs.Count);
            if (i < packs.Count)
            {
                m_items[i].SetPack(packs[i]);
            }
        }
    }
}
