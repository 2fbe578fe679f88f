/*
 * Lists the player's diamonds and items as cells and opens an info window for the one that is
 * tapped. RefreshData rebuilds the whole list from the current user, when the window is shown and
 * again on User_ItemList_Changed. It picks the rows and leaves the look and the click of each cell
 * to Fill. The subscription lasts from OnShow to OnHide.
 */
using System.Globalization;
using MessageStruct;

namespace Game;

/// <summary>What the player has of currencies and materials.</summary>
public sealed class UiCurrency : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closebtn;
    [Authored] private SceneObject m_itemTemplate;
    [Authored] private SceneObject m_poolRoot;

    private Rows<ComItem> m_cells;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closebtn, m_mask);
        m_cells = new(m_itemTemplate, m_poolRoot);
    }

    /// <summary>1234 as 1.2K.</summary>
    public static string NumSimplify(double number, int decimalPlaces)
    {
        string[] suffixes = ["", "K", "M", "B", "T"];
        var index = 0;
        // 1500000 is divided twice and becomes 1.5M. The loop stops at the last suffix, so 5e15 is
        // shown as 5000T.
        while (Math.Abs(number) >= 1000 && index < suffixes.Length - 1)
        {
            number /= 1000;
            index++;
        }
        // The # places drop trailing zeros, so 2000 gives 2K and not 2.0K.
        return number.ToString("0." + new string('#', decimalPlaces), CultureInfo.InvariantCulture) + suffixes[index];
    }

    protected override void OnShow()
    {
        base.OnShow();
        EventManager.addEvent(EventName.User_ItemList_Changed, RefreshData, m_eventList);
        RefreshData();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_eventList.RemoveAll();
    }

    private void RefreshData()
    {
        // Cleared before the user is checked, so that without a user the list is empty.
        m_cells.Clear();
        if (UserManager.Current is not { } user)
        {
            return;
        }
        ServerPush.CombineItem(user.ItemList);
        List<Item> owned =
        [
            new() { tid = ItemIds.RedDiamond, num = user.RedDiamond },
            new() { tid = ItemIds.Diamond, num = user.Diamond },
            .. user.ItemList ?? [],
        ];
        foreach (var item in owned)
        {
            // A usable item drops out when none is left; other items stay listed at 0. Ids without
            // a config row are skipped.
            if (CsvConfigManager.GetConfig<CsvItem>(item.tid) is { ShowInUI: true } row && (item.num > 0 || !UiOptionalItemHelper.IsUsableItem(row)))
            {
                Fill(m_cells.Add(), item, row);
            }
        }
    }

    private static void Fill(ComItem cell, Item item, CsvItem row)
    {
        cell.Init(item.tid, row.RarityType, 0);
        cell.SetNum(NumSimplify(item.num, 1), true, true);
        cell.SetText("");
        cell.SetIcon(row);
        if (UiOptionalItemHelper.IsUsableItem(row))
        {
            cell.SetRedPoint(RedPointType.Inventory_Currency_New, [item.tid]);
            cell.SetClickCallback(static id =>
            {
                InventoryManager.Instance.CheckNewCurrencyItemRedpoint(id, null);
                UiManager.Instance.Show<UiItemInfo2>(UiConfig.UiItemInfo2, info => info.ShowItem(id));
            });
        }
        else
        {
            cell.ClearRedPoint();
            // This window is given count and rarity as well, so the callback captures the item;
            // the one for usable items needs only the id.
            cell.SetClickCallback(id => UiManager.Instance.Show<UiItemInfo>(
                UiConfig.UiItemInfo, info => info.ShowItem(id, item.num, row.RarityType)));
        }
    }
}
