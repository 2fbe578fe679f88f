namespace Game;

/// <summary>The bar at the top with the player and what he owns. Each screen chooses what its bar shows.</summary>
public sealed class ComTop : Component
{
    /// <summary>A slot for each <see cref="TopBarType"/> at its number, then those for further currencies.</summary>
    [Authored] private List<ComTopItem> m_topitemlist = [];

    public enum TopBarType
    {
        UserInfo = 0,
        RedDiamond = 1,
        BlueDiamond = 2,
        OtherCurrency = 3,
    }

    /// <summary>The bar that the player sees now; one that shows a currency is preferred.</summary>
    public static ComTop? FindActive()
    {
        var bars = World.Current.FindAll<ComTop>();
        bars.RemoveAll(bar => !bar.Object.IsActive);
        return bars.Find(bar => (bar.GetFlyTarget(TopBarType.BlueDiamond) ?? bar.GetFlyTarget(TopBarType.RedDiamond)
            ?? bar.GetFlyTarget(TopBarType.UserInfo)) != null) ?? bars.FirstOrDefault();
    }

    /// <summary>Shows exactly these slots.</summary>
    public void ShowInfo(params ReadOnlySpan<TopBarType> infolist)
    {
        HideAllItems();
        foreach (var type in infolist)
        {
            if (GetItem(type) is { } slot)
            {
                slot.ResetToConfiguredItem();
                slot.Object.SetActive(true);
            }
        }
    }

    /// <summary>Shows one slot for each of these currencies; other items are left out. Slots are copied when there are too few.</summary>
    public void ShowItems(params ReadOnlySpan<int> itemIds)
    {
        HideAllItems();
        var next = 0;
        foreach (var itemId in itemIds)
        {
            if (!ComTopItem.IsCurrency(itemId) || (GetItem(itemId) ?? TakeFreeSlot(ref next) ?? CloneSlot()) is not { } slot)
            {
                continue;
            }
            slot.SetItemId(itemId);
            slot.Object.SetActive(true);
        }
    }

    public void HideAllItems()
    {
        foreach (var slot in m_topitemlist)
        {
            slot.Object.SetActive(false);
        }
    }

    public ComTopItem? GetItem(TopBarType type) => m_topitemlist.ElementAtOrDefault((int)type);

    public ComTopItem? GetItem(int itemId) => m_topitemlist.Find(slot => slot.ItemId == itemId);

    /// <summary>Null while the slot is hidden.</summary>
    public Box? GetFlyTarget(TopBarType type) => TargetOf(GetItem(type));

    public Box? GetFlyTarget(int itemId) => TargetOf(GetItem(itemId));

    protected override void Created() => HideAllItems();

    private static Box? TargetOf(ComTopItem? slot) => slot is { Object.IsActive: true } ? slot.GetFlyTargetRect() : null;

    private ComTopItem? TakeFreeSlot(ref int next)
    {
        while (next < m_topitemlist.Count)
        {
            var slot = m_topitemlist[next++];
            if (slot is { Type: not TopBarType.UserInfo, Object.ActiveSelf: false })
            {
                return slot;
            }
        }
        return null;
    }

    private ComTopItem? CloneSlot()
    {
        if (m_topitemlist.Find(slot => slot.Type != TopBarType.UserInfo) is not { } template)
        {
            ZyLog.LogError(LogModule.Sys, "ComTop.ShowItems needs at least one non-user ComTopItem as template.");
            return null;
        }
        var copy = SceneCopy.Make(template.Object, template.Object.Parent);
        copy.Name = $"{template.Name}_Clone_{m_topitemlist.Count}";
        copy.SetActive(false);
        var slot = copy.Get<ComTopItem>()!;
        m_topitemlist.Add(slot);
        return slot;
    }
}
