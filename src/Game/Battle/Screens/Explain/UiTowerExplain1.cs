/*
 * Shows a title, an explanation and an icon for an active item, and slows the battle while it is
 * open. It is also the base of the tower explanations, which reuse SetTowerText and SetIcon and
 * inherit the slowing and the closing. Texts pass through Format, which fills in values only when
 * their number fits the text.
 */
namespace Game;

/// <summary>Explains a card that helps at once. As with all explanations, the battle goes on slowly meanwhile.</summary>
public class UiTowerExplain1 : UiBase
{
    private const int MostValues = 6;

    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private Label m_tile;
    [Authored] private Label m_explain;
    [Authored] private Image m_icon;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        EventManager.addEvent<List<BuffBase>, bool, bool>(EventName.Game_Buff_Random, (_, _, _) => MakeRoom(), m_eventList);
    }

    public virtual void SetActiveItemExplain(ActiveItemID item, float[] values)
    {
        var row = CsvConfigManager.GetConfig<CsvActiveItem>((int)item);
        // A missing row gives an empty title and explanation instead of those of the item shown
        // before.
        SetText(row?.Name_L ?? "", row?.Explain_L ?? "", values);
        SetIcon(AssetBundleManager.Instance.GetActiveItemIcon((int)item));
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Undone by Resume in OnHide with the same object; a subclass that overrides either method
        // must call the base.
        GlobalData.Instance.SetSlowSpeed(this);
    }

    protected override void OnHide()
    {
        base.OnHide();
        GlobalData.Instance.Resume(this);
    }

    // Boosts are offered below popups.
    private void MakeRoom()
    {
        if (IsValid())
        {
            Hide();
        }
    }

    protected void SetIcon(Sprite? icon)
    {
        m_icon.Sprite = icon;
        // Without a sprite the whole image is switched off, so passing null is the way to show no
        // icon.
        m_icon.Object.SetActive(icon != null);
    }

    /// <summary>What a tower is called and does, whatever its level.</summary>
    protected void SetTowerText(TowerType type)
    {
        // Reads the row of level 1 for every tower, so the text does not depend on the level. The
        // icon is left alone.
        if (CsvConfigManager.GetConfig((int)type, 1) is { } row)
        {
            SetText(row.Name_L, row.Explain_L, row.ExplainParam ?? []);
            return;
        }
        ZyLog.LogError(LogModule.Tower, $"tower not found in itemConfig  {ItemIds.OfTower(type)}");
        SetText("", "", []);
    }

    private void SetText(string title, string explain, float[] values)
    {
        m_tile.Text = title;
        m_explain.Text = Format(explain, values);
    }

    // Holes in a sentence would say less than its plain form.
    private static string Format(string format, float[] values)
    {
        // A count of zero returns the text at once, even when values were given, and logs nothing.
        // Otherwise the numbers must be equal: a count of 2 with 3 values is logged, and the text
        // is shown unfilled.
        var count = Hand.GetFormatParamCount(format, MostValues);
        if (count == 0)
        {
            return format;
        }
        if (count == values.Length)
        {
            return FastFormatter.FastFormat(format, values);
        }
        ZyLog.LogError(LogModule.Tower,
            $"[ActiveItem]: format param mismatch formatParamCount={count}, valueCount={values.Length}, format={format}");
        return format;
    }
}
