namespace Game;

/// <summary>The page of towers: all that there are, those that the player can use first. It is built like the page of equipment.</summary>
public sealed class UiInventoryTower : Component
{
    /// <summary>New cells in a frame, so that opening the page never halts the game.</summary>
    private const int InitItemsPerFrame = 4;

    [Authored] private SceneObject m_itemTemplate;
    [Authored] private SceneObject m_scrollViewRoot;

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
        var made = 0;
        foreach (var row in SortedRows())
        {
            if (m_dicItem.ContainsKey(row.ID))
            {
                continue;
            }
            CreateCell(row);
            made++;
            if (itemsPerFrame > 0 && made % itemsPerFrame == 0)
            {
                yield return Wait.Frame;
            }
        }
        IsInitializing = false;
        IsInitialized = true;
        SetData();
    }

    /// <summary>Brings everything up to date; the list stays where it is.</summary>
    public void SetData()
    {
        if (!IsInitialized)
        {
            return;
        }
        var place = 0;
        foreach (var row in SortedRows())
        {
            var cell = m_dicItem[row.ID];
            RefreshCell(cell);
            cell.Object.SiblingIndex = place++;
        }
    }

    public void ForceRefreshLayout() => World.Layout.Rebuild(m_scrollViewRoot);

    public void SetVisible(bool visible) => Object.SetActive(visible);

    public Box? GetGuideTowerTargetByItemId(int itemId)
    {
        if (!IsInitialized || !m_dicItem.TryGetValue(itemId, out var cell))
        {
            return null;
        }
        ForceRefreshLayout();
        return cell.GetGuideTargetRectTransform();
    }

    protected override void Created() => m_itemTemplate.SetActive(false);

    protected override void Enabled()
    {
        if (IsInitialized)
        {
            SetData();
            OnOpened();
        }
        else
        {
            StartRoutine(Build());
        }
    }

    // Hiding ends the routine in the middle; the next one goes on from there.
    protected override void Disabled() => IsInitializing = false;

    private static void OnOpened() => GuideManager.Instance.NotifyGameEvent("guide_inventory_tower_tab_opened");

    private IEnumerator<Wait> Build()
    {
        yield return Wait.For(InitRoutine(InitItemsPerFrame));
        ForceRefreshLayout();
        OnOpened();
        GuideManager.Instance.RefreshGuideTarget();
    }

    private static InventoryItem? Usable(CsvItem row) => InventoryManager.Instance.GetInventory(row.ID) is { level: > 0 } tower ? tower : null;

    private static IEnumerable<CsvItem> SortedRows() => CsvConfigManager.GetConfig<CsvItem>()
        .Where(static row => row.Type == (int)ItemType.Tower)
        .OrderBy(static row => Usable(row) == null)
        .ThenBy(static row => row.Sort)
        .ThenBy(static row => row.ID);

    private static void RefreshCell(ComItem cell)
    {
        var row = cell.GetCsvItem()!;
        var usable = Usable(row);
        cell.SetRarityType(AssetBundleManager.Instance.GetItemTowerRaritySprite(row.RarityType));
        cell.SetLocked(usable == null);
        cell.SetUseFlag(usable is { IsTowerUse: true });
        cell.SetText(usable is { } owned ? ComItem.GetLevelText(owned.level) : "");
        if (usable?.level >= GlobalData.Instance.maxTowerLevel)
        {
            cell.SetProgressMaxLevel();
        }
        else
        {
            cell.SetProgress(
                InventoryManager.Instance.GetInventory(row.ID)?.exp ?? 0, InventoryManager.Instance.GetTowerExp(usable?.level ?? 0, row.RarityType));
        }
        cell.SetRedPoint(RedPointType.Inventory_Tower_CanLevelUp, [row.ID]);
        var click = usable == null ? InventoryClick.LockedTower : InventoryClick.Tower;
        cell.SetClickCallback(id => EventManager.sendEvent(EventName.Inventory_Ui_Click, click, id));
    }

    private void CreateCell(CsvItem row)
    {
        var cell = SceneCopy.Make(m_itemTemplate, m_scrollViewRoot, active: true).Get<ComItem>()!;
        PersianTmpTextInstaller.Ensure(cell.Object);
        m_dicItem.Add(row.ID, cell);
        cell.Init(row.ID);
        cell.InitProgress();
        RefreshCell(cell);
    }
}
