/*
 * Steps through the sort and display rules with a left and a right button for each. Both go
 * through SetRule, which stores the new index in the current settings, shows its localized name
 * and announces it by an event. An offset of 0 only writes the label again, which is how Init and
 * a change of language use it. The settings change at once in memory, but this window saves them
 * only when it closes.
 */
namespace Game;

/// <summary>Chooses the order of the equipment and whether things show that the player does not own.</summary>
public sealed class UiInventoryFilter : UiBase, ILocalizedScript
{
    private const int SortRule = 1;
    private const int DisplayRule = 2;

    /// <summary>
    /// The index is the stored sortRule, and UiInventoryList.CompareRows chooses by that number, so
    /// the order here must match its cases.
    /// </summary>
    private static readonly string[] m_sortKeys =
    [
        "61d09d16-00e6-43af-b842-f6e220f51e13", "5f56ed25-d0d7-45e2-8595-8aeee5d19ade", "d59278b7-8d6e-48f1-a2c6-21ecc0b69a8d",
        "6007021c-9dd5-4f28-bb20-206f60a82fc8",
    ];

    /// <summary>
    /// Index 1 is the rule under which UiInventoryList shows only owned pieces.
    /// </summary>
    private static readonly string[] m_displayKeys = ["88c437a2-6eff-4811-88c5-a187d0e8b1e8", "bc5ceb74-a17b-4cab-b0db-b1c1721c10c3"];

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_enterBtn;
    [Authored] private Label m_sortRuleText;
    [Authored] private SceneObject m_leftSortRule;
    [Authored] private SceneObject m_rightSortRule;
    [Authored] private Label m_displayRuleText;
    [Authored] private SceneObject m_leftDisplayRule;
    [Authored] private SceneObject m_rightDisplayRule;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        OnClickMask(m_mask, Close);
        ButtonEvent.Get(m_enterBtn).OnClick(Close);
        ButtonEvent.Get(m_leftSortRule).OnClick(() => SetRule(SortRule, -1));
        ButtonEvent.Get(m_rightSortRule).OnClick(() => SetRule(SortRule, +1));
        ButtonEvent.Get(m_leftDisplayRule).OnClick(() => SetRule(DisplayRule, -1));
        ButtonEvent.Get(m_rightDisplayRule).OnClick(() => SetRule(DisplayRule, +1));
        OnLanguageChanged(default);
    }

    public void OnLanguageChanged(LanguageType type)
    {
        SetRule(SortRule, 0);
        SetRule(DisplayRule, 0);
    }

    /// <param name="indexOffset">How many rules further; after the last comes the first.</param>
    public void SetRule(int ruleType, int indexOffset)
    {
        var settings = SettingsManager.CurrentSettings;
        switch (ruleType)
        {
            case SortRule:
                // Stored before Tell sends the event, because UiInventoryList ignores the number
                // sent and reads the settings.
                settings.sortRule = Step(settings.sortRule, indexOffset, m_sortKeys.Length);
                Tell(m_sortRuleText, m_sortKeys, settings.sortRule, indexOffset, EventName.Inventory_Filter_Sort);
                break;
            case DisplayRule:
                settings.displayRule = Step(settings.displayRule, indexOffset, m_displayKeys.Length);
                Tell(m_displayRuleText, m_displayKeys, settings.displayRule, indexOffset, EventName.Inventory_Filter_Display);
                break;
        }
    }

    /// <summary>
    /// Adding count keeps a step to the left from going negative: (0 - 1 + 4) % 4 = 3. To the
    /// right, (3 + 1 + 4) % 4 = 0.
    /// </summary>
    private static int Step(int rule, int offset, int count) => (rule + offset + count) % count;

    private static void Tell(Label text, string[] keys, int rule, int offset, EventName changed)
    {
        text.Text = LocalizedUtil.Instance.StringHelper(keys[rule]);
        if (offset != 0)
        {
            EventManager.sendEvent(changed, rule);
        }
    }

    private void Close()
    {
        Hide();
        SettingsManager.SaveSettings();
    }
}
