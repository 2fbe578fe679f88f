/*
 * Shows equipment cells in groups by item type, sorts them and hides those that are not wanted.
 * InventoryPage makes the cells over several frames and keeps them in m_dicItem; this class
 * supplies their order, their parents and their look. SetData refreshes the cells, sorts them and
 * then sizes the groups, while a filter event runs only the step it concerns. An index means the
 * same group in m_pageSort, m_pageRoots and m_pageTitles.
 */
namespace Game;

/// <summary>The page of equipment, in a group for each place where it is worn.</summary>
public sealed partial class UiInventoryList : InventoryPage
{
    /// <summary>Below each group but the last.</summary>
    private const float GroupDistance = 20;

    /// <summary>The groups, in the order of their roots and titles.</summary>
    private static readonly ItemType[] m_pageSort =
        [ItemType.PrimaryWeapon, ItemType.SecondaryWeapon, ItemType.Helmet, ItemType.Special, ItemType.Fuel];

    [Authored] private ScrollView m_scrollRect;
    [Authored] private SceneObject[] m_pageRoots = [];
    [Authored] private SceneObject[] m_pageTitles = [];

    private readonly EventManager.EventHandlerList m_eventList = [];

    protected override IEnumerable<CsvItem> SortedRows => m_pageSort.SelectMany(RowsOf);

    public override void SetData()
    {
        foreach (var cell in m_dicItem.Values)
        {
            RefreshCell(cell);
        }
        SortCells();
        ShowGroups();
    }

    public void ScrollToTypeTitle(ItemType type)
    {
        // A type without a group gives -1, and the page stays where it is.
        if (Array.IndexOf(m_pageSort, type) is var group and >= 0)
        {
            ScrollToTargetTop(m_pageTitles[group]);
        }
    }

    /// <summary>
    /// The type must be in m_pageSort, or the index is -1 and this throws. SortedRows yields only
    /// such rows, and the guide checks the type before it creates a cell.
    /// </summary>
    protected override SceneObject ParentOf(CsvItem row) => m_pageRoots[Array.IndexOf(m_pageSort, (ItemType)row.Type)];

    /// <summary>
    /// The height of a group is computed from its cells, so it has to grow with each batch.
    /// </summary>
    protected override void OnCellsCreated() => ShowGroups();

    protected override void Created()
    {
        base.Created();
        EventManager.addEvent<int>(EventName.Inventory_Filter_Sort, _ => SortCells(), m_eventList);
        EventManager.addEvent<int>(EventName.Inventory_Filter_Display, _ => ShowGroups(), m_eventList);
    }

    /// <summary>
    /// The filter events are heard from creation to destruction, so a hidden page follows them too.
    /// </summary>
    protected override void OnDestroyed() => m_eventList.RemoveAll();

    protected override void RefreshCell(ComItem cell)
    {
        var row = cell.GetCsvItem()!;
        var owned = Owned(row);
        cell.SetLocked(owned == null);
        cell.SetRarityType(owned?.rarity ?? row.RarityType, true);
        cell.SetText(owned is { } item ? ComItem.GetLevelText(item.level) : "");
        cell.SetUseFlag(owned is { IsUse: true });
        cell.SetRedPoint(RedPointType.Inventory_Item_NewOrRarityUp, [row.ID]);
        // Whether the piece is owned is fixed in the callback, which is therefore set again at
        // each refresh.
        var click = owned == null ? InventoryClick.MissingEquipment : InventoryClick.Equipment;
        cell.SetClickCallback(id => EventManager.sendEvent(EventName.Inventory_Ui_Click, click, id));
    }

    private static InventoryItem? Owned(CsvItem row) => InventoryManager.Instance.GetInventory(row.ID);

    private static IEnumerable<CsvItem> RowsOf(ItemType type) => CsvConfigManager.GetConfig<CsvItem>()
        .Where(row => row.Type == (int)type)
        .Order(Comparer<CsvItem>.Create(CompareRows));

    /// <summary>What the player owns comes first; then the order that he has chosen.</summary>
    private static int CompareRows(CsvItem a, CsvItem b)
    {
        var first = Owned(a);
        var second = Owned(b);
        // True when exactly one of the two is owned.
        if (first == null != (second == null))
        {
            return first == null ? 1 : -1;
        }
        var firstRarity = first?.rarity ?? a.RarityType;
        var secondRarity = second?.rarity ?? b.RarityType;
        // 1 puts the highest rarity first, 2 the lowest and 3 the highest level. Pieces not owned
        // have no level, so under 3 the higher id leads. Any other rule, and every tie, falls back
        // to the lower id.
        var order = SettingsManager.CurrentSettings.sortRule switch
        {
            1 => secondRarity.CompareTo(firstRarity),
            2 => firstRarity.CompareTo(secondRarity),
            3 when first is { } one && second is { } other => other.level.CompareTo(one.level),
            3 => b.ID.CompareTo(a.ID),
            _ => 0,
        };
        return order != 0 ? order : a.ID.CompareTo(b.ID);
    }

    private void SortCells()
    {
        foreach (var type in m_pageSort)
        {
            var place = 0;
            foreach (var row in RowsOf(type))
            {
                if (m_dicItem.TryGetValue(row.ID, out var cell))
                {
                    // Only rows that have a cell take a place, so the numbering has no gaps while
                    // the page is being built.
                    cell.Object.SiblingIndex = place++;
                }
            }
        }
    }

    /// <summary>Shows the cells that are wanted, with a title and as much room as they need.</summary>
    private void ShowGroups()
    {
        var onlyOwned = SettingsManager.CurrentSettings.displayRule == 1;
        foreach (var cell in m_dicItem.Values)
        {
            cell.SetVisible(!onlyOwned || Owned(cell.GetCsvItem()!) != null);
        }
        for (var i = 0; i < m_pageRoots.Length; i++)
        {
            var root = m_pageRoots[i];
            var grid = root.Get<GridLayout>()!;
            var shown = root.Children.Count(static cell => cell.ActiveSelf);
            // Rounds up: 9 cells in 4 columns give (9 + 3) / 4 = 3 lines.
            var lines = (shown + grid.Columns - 1) / grid.Columns;
            // Three lines of height 100 with spacing 10 need 3 × 110 - 10 = 320, as nothing
            // follows the last line; GroupDistance makes it 340.
            var height = lines * (grid.Cell.Y + grid.Spacing.Y) - grid.Spacing.Y + (i < m_pageRoots.Length - 1 ? GroupDistance : 0);
            m_pageTitles[i].SetActive(shown > 0);
            root.Box!.Size = root.Box.Size with { Y = shown > 0 ? height : 0 };
        }
    }

    private void ScrollToTargetTop(SceneObject target)
    {
        var content = m_scrollRect.Content!;
        // Positions must reflect the current group heights before they are measured.
        World.Layout.Rebuild(content.Object);
        // Zero at the upper edge of the content and negative below it. For -900 in a content of
        // 1500 and a window of 800, the offset is 900 clamped to 700.
        var top = content.Object.ToLocal(target.ToWorldPoint(target.Box!.Rect.Max)).Y - content.Rect.Max.Y;
        // Remaining momentum would carry the list away from the new offset.
        m_scrollRect.StopMovement();
        var most = Math.Max(0, content.Size.Y - m_scrollRect.Window.Size.Y);
        content.Offset = content.Offset with { Y = Math.Clamp(-top, 0, most) };
    }
}
