using System.Numerics;

namespace Game;

/// <summary>A wheel of all languages, to be turned or tapped. The one in the middle holds as soon as the player lets go.</summary>
public sealed class UiLanguages : UiBase, IDragHandler, IWheelHandler
{
    private const float SettleSeconds = 0.5f;

    /// <summary>A way of fewer units is no turn of the wheel yet.</summary>
    private const float LeastMove = 1;

    [Authored] private Box m_content;
    [Authored] private Label m_item;
    [Authored] private Box m_center;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;

    [Authored] private int visibleItemCount = 7;
    [Authored] private float itemWidth = 370;
    [Authored] private float itemHeight = 46;
    [Authored] private float spacing = 12;

    // The size of the words, from the middle to the edges of the wheel.
    [Authored] private float maxScale = 1.2f;
    [Authored] private float minScale = 0.4f;
    [Authored] private float baseTextSize = 28;
    [Authored] private float totalHeight = 349;

    private readonly List<Label> items = [];
    private List<CsvLanguage> dataList = [];

    /// <summary>The language on the uppermost entry.</summary>
    private int currentIndex;

    private bool isDragging;
    private float lastDragPosition;

    /// <summary>How far up the entries stand from where they rest.</summary>
    private float m_turn;

    private Tween? m_settling;

    private int Middle => items.Count / 2;

    private float Step => itemHeight + spacing;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnClose).OnClick(() => SetVisible(false));
        OnClickMask(m_mask, () => SetVisible(false));
        dataList = LoadCsv();
        if (dataList.Count == 0)
        {
            ZyLog.LogWarning(LogModule.Sys, "No CSV data loaded!");
            return;
        }
        if (dataList.Count == 1)
        {
            visibleItemCount = 1;
        }
        CreateAllItems();
        TurnTo(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    public int GetCurrentIndex() => currentIndex;

    /// <summary>The language in the middle; -1 when there is none.</summary>
    public int GetCurrentData() => dataList.Count == 0 ? -1 : dataList[Wrap(currentIndex + Middle)].ID;

    public void OnBeginDrag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        if (dataList.Count <= 1)
        {
            return;
        }
        if (Math.Abs(way.X) > Math.Abs(way.Y))
        {
            ZyLog.Log(LogModule.Sys, "水平拖拽被忽略");
            return;
        }
        ZyLog.Log(LogModule.Sys, "垂直拖拽开始");
        isDragging = true;
        lastDragPosition = HeightOf(pointer);
        m_settling?.Kill();
    }

    public void OnDrag(PointerEvent pointer)
    {
        var height = HeightOf(pointer);
        var way = height - lastDragPosition;
        if (isDragging && Math.Abs(way) >= LeastMove)
        {
            ScrollItems(way);
            lastDragPosition = height;
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (isDragging)
        {
            ZyLog.Log(LogModule.Sys, "OnEndDrag 被调用");
            isDragging = false;
            SnapToNearestItem();
        }
    }

    public void OnWheel(float steps)
    {
        if (dataList.Count > 1 && !isDragging && steps != 0)
        {
            Choose(Middle - Math.Sign(steps));
        }
    }

    /// <summary>Writes into the log where the entries stand.</summary>
    public void ValidateItemsPosition()
    {
        ZyLog.Log(LogModule.Sys, "Validating items position:");
        for (var i = 0; i < items.Count; i++)
        {
            ZyLog.Log(LogModule.Sys, $"Item {i}: position = {items[i].Object.Position.Y}");
        }
    }

    private static List<CsvLanguage> LoadCsv() =>
        CsvConfigManager.GetConfig<CsvLanguage>().FindAll(static row => LocalizedUtil.IsLanguageSupported((LanguageType)row.ID));

    private static void ShowLanguage(Label entry, CsvLanguage language)
    {
        entry.Object.GetOrAdd<PersianTmpText>().SetForcePersian(language.ID == (int)LanguageType.FA_IR);
        entry.Text = language.Name;
    }

    private int Wrap(int row) => ((row % dataList.Count) + dataList.Count) % dataList.Count;

    private float HeightOf(PointerEvent pointer) => PositionTools.ScreenPointToUILocalPoint(m_content, pointer.Position).Y;

    private void CreateAllItems()
    {
        for (var i = 0; i < visibleItemCount; i++)
        {
            var item = SceneCopy.Make(m_item.Object, m_content.Object, active: true);
            item.Box!.Size = new Vector2(itemWidth, itemHeight);
            items.Add(item.Get<Label>()!);
            var entry = i;
            item.GetOrAdd<Button>().Clicked += () => Choose(entry);
        }
    }

    private void UpdateAllItemsData()
    {
        for (var i = 0; i < items.Count; i++)
        {
            ShowLanguage(items[i], dataList[Wrap(currentIndex + i)]);
        }
    }

    // After one step the next language takes the place of the one before, and the entries are back where they were.
    private void ScrollItems(float way)
    {
        var steps = Math.Abs(m_turn + way) > Step ? Math.Sign(m_turn + way) : 0;
        if (steps != 0)
        {
            currentIndex = Wrap(currentIndex + steps);
            UpdateAllItemsData();
        }
        Turn(steps == 0 ? m_turn + way : 0);
    }

    private void SnapToNearestItem()
    {
        var centre = m_center.Object.WorldPosition.Y;
        Choose(items.IndexOf(items.MinBy(item => Math.Abs(item.Object.WorldPosition.Y - centre))!));
    }

    private void Choose(int entry)
    {
        if (entry != Middle)
        {
            currentIndex = Wrap(currentIndex + entry - Middle);
            UpdateAllItemsData();
            // Never by more than one place, or part of the wheel would be empty.
            Turn(m_turn + (Math.Sign(Middle - entry) * Step));
        }
        ZyLog.Log(LogModule.Sys, "开始平滑位置重置动画");
        m_settling?.Kill();
        m_settling = World.Tweens.Value(m_turn, 0, SettleSeconds, Turn).With(Ease.OutCubic).BoundTo(this);
        ValidateCurrentSelection();
    }

    private void TurnTo(LanguageType language)
    {
        currentIndex = Wrap(Math.Max(dataList.FindIndex(row => row.ID == (int)language), 0) - Middle);
        UpdateAllItemsData();
        Turn(0);
    }

    private void Turn(float way)
    {
        m_turn = way;
        for (var i = 0; i < items.Count; i++)
        {
            var height = ((Middle - i) * Step) + way;
            var distance = Math.Min(1, Math.Abs(height) / (totalHeight / 2));
            items[i].Object.Position = new Vector2(0, height);
            items[i].Size = baseTextSize * float.Lerp(maxScale, minScale, distance);
        }
    }

    private void ValidateCurrentSelection()
    {
        var language = (LanguageType)GetCurrentData();
        ZyLog.Log(LogModule.Sys, $"Current data: {(int)language}");
        // Not the current one: on the way to this one the wheel may have passed others whose pictures do not come either.
        var before = LocalizedUtil.Instance.LastReady;
        Keep(language);
        LocalizedUtil.Instance.SwitchLanguage(language, failed: _ =>
        {
            // Its pictures do not come. Without them the game would not even start the next time.
            if (LocalizedUtil.Instance.m_CurrentLanguage == language)
            {
                Keep(before);
                LocalizedUtil.Instance.SwitchLanguage(before);
                TurnTo(before);
                UiToast.ShowText(CommonTextKeys.GeneralError);
            }
        });
    }

    private static void Keep(LanguageType language)
    {
        SettingsManager.CurrentSettings.languageSet = (int)language;
        SettingsManager.SaveSettings();
        Storage.Preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)language);
    }
}
