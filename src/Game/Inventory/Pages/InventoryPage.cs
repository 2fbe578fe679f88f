namespace Game;

/// <summary>
/// A page with a cell for everything of its kind that there is, owned or not. It is built once, a few cells in each frame, and from then
/// on brought up to date whenever it is shown.
/// </summary>
public abstract class InventoryPage : Component
{
    /// <summary>New cells in a frame, so that opening the page never halts the game.</summary>
    private const int InitItemsPerFrame = 4;

    /// <summary>They pop in when the page is built. What lies further down is simply there.</summary>
    private const int CellsInSight = 30;

    [Authored] private SceneObject m_itemTemplate;

    /// <summary>By item id.</summary>
    protected readonly Dictionary<int, ComItem> m_dicItem = [];

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; private set; }

    /// <summary>The rows of all cells, in the order in which they are to be seen.</summary>
    protected abstract IEnumerable<CsvItem> SortedRows { get; }

    /// <summary>Brings everything up to date that is there already; the page stays where it is scrolled to.</summary>
    public abstract void SetData();

    /// <param name="itemsPerFrame">0 builds everything at once.</param>
    public IEnumerator<Wait> InitRoutine(int itemsPerFrame)
    {
        if (IsInitialized || IsInitializing)
        {
            yield break;
        }
        IsInitializing = true;
        SetData();
        var made = 0;
        foreach (var row in SortedRows)
        {
            if (m_dicItem.ContainsKey(row.ID))
            {
                continue;
            }
            var cell = CreateCell(row).Object;
            if (made < CellsInSight)
            {
                UiSequentialPopupAnimator.Appear(cell, made);
            }
            made++;
            if (itemsPerFrame > 0 && made % itemsPerFrame == 0)
            {
                OnCellsCreated();
                yield return Wait.Frame;
            }
        }
        IsInitializing = false;
        IsInitialized = true;
        SetData();
    }

    public void SetVisible(bool visible) => Object.SetActive(visible);

    protected abstract SceneObject ParentOf(CsvItem row);

    protected abstract void RefreshCell(ComItem cell);

    /// <summary>Before the next frame shows them.</summary>
    protected virtual void OnCellsCreated()
    {
    }

    /// <summary>The page is shown and complete.</summary>
    protected virtual void OnOpened()
    {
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

    protected ComItem CreateCell(CsvItem row)
    {
        var cell = SceneCopy.Make(m_itemTemplate, ParentOf(row), active: true).Get<ComItem>()!;
        PersianTmpTextInstaller.Ensure(cell.Object);
        m_dicItem.Add(row.ID, cell);
        cell.Init(row.ID);
        cell.InitProgress();
        RefreshCell(cell);
        return cell;
    }

    private IEnumerator<Wait> Build()
    {
        yield return Wait.For(InitRoutine(InitItemsPerFrame));
        OnOpened();
        GuideManager.Instance.RefreshGuideTarget();
    }
}
