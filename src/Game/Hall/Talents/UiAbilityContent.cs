/*
 * Fills the panel with one talent's description, cost and buttons, and passes the wish to learn or
 * forget on to AbilityManager. A tapped leaf calls ShowAbilityInfo, and currentID remembers the
 * talent, so that Ability_UI_Update can fill the panel again with its new state. The panel depends
 * on the tree's screen: when a check finds that screen no longer valid, the panel hides itself.
 */
using System.Globalization;

namespace Game;

/// <summary>What a talent does and takes, at the foot of the tree, without which it never stays.</summary>
public sealed class UiAbilityContent : UiBase
{
    private const string ForgetQuestionKey = "d61a1d15-9a3f-4704-bd56-b3cee24d2b5e";

    [Authored] private Label m_abilityDesc;
    [Authored] private Image m_costIcon_1;
    [Authored] private Image m_costIcon_2;
    [Authored] private Label m_costText_1;
    [Authored] private Label m_costText_2;
    [Authored] private SceneObject m_btnUpgrade;
    [Authored] private SceneObject m_btnForget;

    /// <summary>The talent shown; 0 before the first.</summary>
    private int currentID;

    public void ShowAbilityInfo(int abilityNodeID, AbilityState abilityState)
    {
        // Kept before the checks can return, since the upgrade button and later updates take the
        // talent from here.
        currentID = abilityNodeID;
        if (HideIfAbilityHidden() || CsvConfigManager.GetConfig<CsvAbilityTree>(abilityNodeID) is not { } node
            || CsvConfigManager.GetConfig<CsvAbilityNode>(node.AbilityType) is not { } talent)
        {
            return;
        }
        m_abilityDesc.Text = FastFormatter.FastFormat(talent.Desc_L, [talent.ValueAt(node.AbilityLevel)]);
        ShowCost(node, 0, m_costIcon_1, m_costText_1);
        ShowCost(node, 1, m_costIcon_2, m_costText_2);
        m_btnUpgrade.SetActive(abilityState == AbilityState.LOCK);
        m_btnForget.SetActive(AbilityManager.Instance.HasLearned);
    }

    public void OnAbilityInfoChanged()
    {
        // The handler is registered from Created on, so an update may come before the first
        // talent, while currentID is still 0.
        if (IsValid() && currentID > 0 && !HideIfAbilityHidden())
        {
            ShowAbilityInfo(currentID, AbilityManager.Instance.GetAbilityNodeState(currentID));
        }
    }

    /// <summary>
    /// True means that the tree's screen is not valid, whether or not the panel had to be hidden;
    /// callers then leave its contents alone.
    /// </summary>
    public bool HideIfAbilityHidden()
    {
        if (UiManager.Instance.IsUiValid(UiConfig.UiAbility))
        {
            return false;
        }
        if (IsValid())
        {
            Hide();
        }
        return true;
    }

    protected override void Created()
    {
        ButtonEvent.Get(m_btnUpgrade).SetWaitMessage(EventName.Msg_Ability).OnClick(() =>
        {
            AbilityManager.Instance.UpgradeAbility(currentID);
            // UpgradeAbility sends a request only in LOCK, so the click reports true just when a
            // reply may follow.
            return AbilityManager.Instance.GetAbilityNodeState(currentID) == AbilityState.LOCK;
        });
        ButtonEvent.Get(m_btnForget).OnClick(AskToForget);
        EventManager.addEvent(EventName.Ability_UI_Update, OnAbilityInfoChanged, m_eventList);
    }

    protected override void Enabled() => StartRoutine(HideIfAbilityHiddenNextFrame());

    private IEnumerator<Wait> HideIfAbilityHiddenNextFrame()
    {
        // Waiting a frame keeps Hide from being called in the middle of enabling.
        yield return Wait.Frame;
        HideIfAbilityHidden();
    }

    /// <summary>What was paid besides the talent points is gone for good then.</summary>
    private static void AskToForget() => UiManager.Instance.Show<UiTips>(UiConfig.UITips, question => question.SetContent(
        LocalizedUtil.Instance.StringHelper(ForgetQuestionKey), AbilityManager.Instance.ForgetAllAbility, static () => { }));

    private static void ShowCost(CsvAbilityTree node, int index, Image icon, Label count)
    {
        // A cost is an item id followed by an amount: [7, 20] shows the icon of item 7 and the
        // text 20.
        if (node.CostItem?.ElementAtOrDefault(index) is [var item, var number, ..])
        {
            icon.Sprite = AssetBundleManager.Instance.GetItemSprite(item);
            count.Text = number.ToString(CultureInfo.InvariantCulture);
        }
    }
}
