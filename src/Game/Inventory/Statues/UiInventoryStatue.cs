/*
 * Lists the player's statues in a scrolling grid and decides what a tap on one does. SetData
 * builds the rows from the inventory, sorted by the rule in the settings; it runs when the page is
 * enabled, when the rule changes and when combining starts or ends. Combine opens UiStatueCraft
 * and hands it this page. While SetCraftMode has set such a screen, taps go to it and the rows
 * carry its marks; otherwise a tap opens the tips. The marks are worked out as the rows are built,
 * so a new choice shows only after another SetData.
 */
using MessageStruct;

namespace Game;

/// <summary>The page of statues. While some are combined, it is where they are picked.</summary>
public sealed class UiInventoryStatue : Component
{
    private const int StatueSortRuleCount = 3;

    [Authored] private GridRecyclableScrollViewConfig m_scrollViewCfg;

    /// <summary>Leads to combining, as soon as four equal ones are there.</summary>
    [Authored] private SceneObject m_combineBtn;

    /// <summary>Tells somebody without statues where they come from.</summary>
    [Authored] private SceneObject m_none;

    private GridRecyclableScrollView<ComItem, CustomStatue>? m_statueList;
    private UiStatueCraft? m_craft;

    public void SetVisible(bool isVisible) => Object.SetActive(isVisible);

    public void SetData(bool keepScrollPosition)
    {
        var statues = InventoryManager.Instance.GetStatueList();
        List<CustomStatue> rows = [.. Sort(statues.Where(static statue => CsvConfigManager.GetConfig<CsvItem>(statue.tid) != null)).Select(ToRow)];
        // Made when first needed and then used again. Until then it is null, which tells
        // SetCraftMode that the page was never filled.
        m_statueList ??= new GridRecyclableScrollView<ComItem, CustomStatue>(m_scrollViewCfg);
        if (keepScrollPosition)
        {
            m_statueList.SetDataKeepPosition(rows);
        }
        else
        {
            m_statueList.SetData(rows);
        }
        m_none.SetActive(rows.Count == 0);
        // Hidden while statues are being combined, so that the screen for it cannot be opened
        // again from here.
        m_combineBtn.SetActive(m_craft == null && UiStatueCraft.HasCraftableGroup(statues));
    }

    /// <summary>0: newest first. 1: rarest first. 2: highest level first.</summary>
    public static int GetCachedSortRule() => Math.Clamp(SettingsManager.CurrentSettings.statueSortRule, 0, StatueSortRuleCount - 1);

    public void SwitchToNextSortRule()
    {
        // The rules go 0, 1, 2 and back to 0. A stored value out of range is clamped first: 7
        // counts as 2, so 0 follows.
        SettingsManager.CurrentSettings.statueSortRule = (GetCachedSortRule() + 1) % StatueSortRuleCount;
        SettingsManager.SaveSettings();
        SetData(false);
    }

    /// <summary>Gives the taps on statues to the screen that combines them; null takes them back.</summary>
    public void SetCraftMode(UiStatueCraft? craft)
    {
        m_craft = craft;
        // A page that is not active needs no new rows now, since Enabled builds them when it is
        // shown again. m_craft is set before this because SetData reads it.
        if (m_statueList != null && Object.IsActive)
        {
            SetData(true);
        }
    }

    protected override void Created() => ButtonEvent.Get(m_combineBtn).OnClick(Combine);

    protected override void Enabled() => SetData(keepScrollPosition: false);

    private static IEnumerable<Statue> Sort(IEnumerable<Statue> statues) => GetCachedSortRule() switch
    {
        0 => statues.OrderByDescending(static statue => statue.id),
        1 => statues.OrderByDescending(static statue => statue.rarity).ThenByDescending(static statue => statue.tid),
        _ => statues.OrderByDescending(static statue => statue.level)
            .ThenByDescending(static statue => statue.rarity)
            .ThenByDescending(static statue => statue.id),
    };

    private void Combine() => UiManager.Instance.Show<UiStatueCraft>(UiConfig.UiStatueCraft, craft => craft.BindInventory(this));

    /// <summary>
    /// Without a screen for combining both comparisons are false, because the null from ?. equals
    /// neither true nor false. So no row is marked as picked or locked.
    /// </summary>
    private CustomStatue ToRow(Statue statue) => new()
    {
        item = statue,
        callback = OnClickStatueItem,
        craftMode = m_craft != null,
        craftSelected = m_craft?.IsSelected(statue.id) == true,
        craftLocked = m_craft?.CanSelect(statue) == false,
    };

    private void OnClickStatueItem(int msgID)
    {
        if (m_craft != null)
        {
            m_craft.SelectStatue(msgID);
            return;
        }
        var statue = InventoryManager.Instance.GetStatueByMsgId(msgID);
        // An id of 0 means that the statue was not found, and the tap does nothing.
        if (statue.id != 0)
        {
            InventoryManager.Instance.CheckNewStatueRedpoint(statue.tid, msgID, null);
            UiManager.Instance.Show<UiInventoryStatueTips>(UiConfig.UiInventoryStatueTips, tips => tips.ShowStatueTips(statue));
        }
    }
}
