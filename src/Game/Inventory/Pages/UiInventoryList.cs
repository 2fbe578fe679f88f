namespace Game;

/// <summary>
/// The page of equipment: every kind that there is, owned or not, in a group for each place where it is worn. It is built once, a few
/// cells in each frame, and from then on refreshed.
/// </summary>
public sealed partial class UiInventoryList : Component
{
    /// <summary>New cells in a frame, so that opening the page never halts the game.</summary>
    private const int InitItemsPerFrame = 4;

    /// <summary>Below each group but the last.</summary>
    private const float GroupDistance = 20;

    /// <summary>The groups, in the order of their roots and titles.</summary>
    private static readonly ItemType[] m_pageSort =
        [ItemType.PrimaryWeapon, ItemType.SecondaryWeapon, ItemType.Helmet, ItemType.Special, ItemType.Fuel];

    [Authored] private ScrollView m_scrollRect;
    [Authored] private SceneObject[] m_pageRoots = [];
    [Authored] private SceneObject[] m_pageTitles = [];
    [Authored] private SceneObject m_itemTemplate;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private readonly Dictionary<int, ComItem> m_dicItem = [];

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; private set; }

    /// <param name="itemsPerFrame">0 builds everything at once.</param>
    public IEnumerator<Wait> InitRoutine(int itemsPerFrame)
    {
        if (IsInitialized || IsInitializing)
        {
            yield break;
        }
        IsInitializing = true;
        ShowGroups();
        var made = 0;
        foreach (var type in m_pageSort)
        {
            foreach (var row in SortedRows(type))
            {
                if (m_dicItem.ContainsKey(row.ID))
                {
                    continue;
                }
                CreateCell(row);
                made++;
                if (itemsPerFrame > 0 && made % itemsPerFrame == 0)
                {
                    ShowGroups();
                    yield return Wait.Frame;
                }
            }
        }
        IsInitializing = false;
        IsInitialized = true;
        SetData();
    }

    /// <summary>Brings everything up to date that is there already; the list stays where it is.</summary>
    public void SetData()
    {
        foreach (var cell in m_dicItem.Values)
        {
            RefreshCell(cell);
        }
        SortCells();
        ShowGroups();
    }

    public void SetVisible(bool visible) => Object.SetActive(visible);

    public void ScrollToTypeTitle(ItemType type)
    {
        if (Array.IndexOf(m_pageSort, type) is var group and >= 0)
        {
            ScrollToTargetTop(m_pageTitles[group]);
        }
    }

    protected override void Created()
    {
        m_itemTemplate.SetActive(false);
        EventManager.addEvent<int>(EventName.Inventory_Filter_Sort, _ => SortCells(), m_eventList);
        EventManager.addEvent<int>(EventName.Inventory_Filter_Display, _ => ShowGroups(), m_eventList);
    }

    protected override void Enabled()
    {
        if (IsInitialized)
        {
            SetData();
        }
        else
        {
            StartRoutine(Build());
        }
    }

    // Hiding ends the routine in the middle; the next one goes on from there.
    protected override void Disabled() => IsInitializing = false;

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private IEnumerator<Wait> Build()
    {
        yield return Wait.For(InitRoutine(InitItemsPerFrame));
        GuideManager.Instance.RefreshGuideTarget();
    }

    private static InventoryItem? Owned(CsvItem row) => InventoryManager.Instance.GetInventory(row.ID);

    private static IEnumerable<CsvItem> SortedRows(ItemType type) => CsvConfigManager.GetConfig<CsvItem>()
        .Where(row => row.Type == (int)type)
        .Order(Comparer<CsvItem>.Create(CompareRows));

    /// <summary>What the player owns comes first; then the order that he has chosen.</summary>
    private static int CompareRows(CsvItem a, CsvItem b)
    {
        var first = Owned(a);
        var second = Owned(b);
        if (first == null != (second == null))
        {
            return first == null ? 1 : -1;
        }
        var firstRarity = first?.rarity ?? a.RarityType;
        var secondRarity = second?.rarity ?? b.RarityType;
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

    private ComItem CreateCell(CsvItem row)
    {
        var cell = SceneCopy.Make(m_itemTemplate, m_pageRoots[Array.IndexOf(m_pageSort, (ItemType)row.Type)], active: true).Get<ComItem>()!;
        PersianTmpTextInstaller.Ensure(cell.Object);
        m_dicItem.Add(row.ID, cell);
        cell.Init(row.ID);
        RefreshCell(cell);
        return cell;
    }

    private static void RefreshCell(ComItem cell)
    {
        var row = cell.GetCsvItem()!;
        var owned = Owned(row);
        cell.SetLocked(owned == null);
        cell.SetRarityType(owned?.rarity ?? row.RarityType, true);
        cell.SetText(owned is { } item ? ComItem.GetLevelText(item.level) : "");
        cell.SetUseFlag(owned is { IsUse: true });
        cell.SetRedPoint(RedPointType.Inventory_Item_NewOrRarityUp, [row.ID]);
        var click = owned == null ? InventoryClick.MissingEquipment : InventoryClick.Equipment;
        cell.SetClickCallback(id => EventManager.sendEvent(EventName.Inventory_Ui_Click, click, id));
    }

    private void SortCells()
    {
        foreach (var type in m_pageSort)
        {
            var place = 0;
            foreach (var row in SortedRows(type))
            {
                if (m_dicItem.TryGetValue(row.ID, out var cell))
                {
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
            var lines = (shown + grid.Columns - 1) / grid.Columns;
            var height = lines * (grid.Cell.Y + grid.Spacing.Y) - grid.Spacing.Y + (i < m_pageRoots.Length - 1 ? GroupDistance : 0);
            m_pageTitles[i].SetActive(shown > 0);
            root.Box!.Size = root.Box.Size with { Y = shown > 0 ? height : 0 };
        }
    }

    private void ScrollToTargetTop(SceneObject target)
    {
        var content = m_scrollRect.Content!;
        World.Layout.Rebuild(content.Object);
        var top = content.Object.ToLocal(target.ToWorldPoint(target.Box!.Rect.Max)).Y - content.Rect.Max.Y;
        m_scrollRect.StopMovement();
        var most = Math.Max(0, content.Size.Y - m_scrollRect.Window.Size.Y);
        content.Offset = content.Offset with { Y = Math.Clamp(-top, 0, most) };
    }
}
