/*
 * Draws what OnlineRewardManager knows and passes the claim on to it; the countdown and the
 * rewards are kept there, not here. RefreshUI is the one place that draws, and it runs on showing,
 * on a change of language and on UI_OnlineReward_Update. A successful claim opens UiGetReward with
 * what was given.
 */
using MessageStruct;

namespace Game;

/// <summary>The next reward for time in the game.</summary>
public sealed class UiOnlineReward : UiBase, ILocalizedScript
{
    private const string ReadyKey = "f102d222-220e-4362-881a-c343dcc4cc74";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnReceive;
    [Authored] private Label m_cdText;

    /// <summary>Each of its children holds a cell.</summary>
    [Authored] private SceneObject m_rewardGroup;

    /// <summary>Shown until the reward is ready.</summary>
    [Authored] private SceneObject m_btnCannotReceive;

    private ComItem[] m_rewardItems = [];

    /// <summary>The time until the reward, or that it waits.</summary>
    public static string CountDownText => OnlineRewardManager.Instance switch
    {
        { HasData: false } => "--:--",
        { CanReceive: true } => LocalizedUtil.Instance.StringHelper(ReadyKey),
        var manager => TimeText.Clock(manager.CountDown),
    };

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnReceive).SetWaitMessage(EventName.Msg_OnlineReward).OnClick(OnClickReceive);
        // The order of the children decides which cell shows which reward.
        m_rewardItems = [.. m_rewardGroup.Children.Select(static place => place.GetBelow<ComItem>()!)];
        EventManager.addEvent(EventName.UI_OnlineReward_Update, RefreshUI, m_eventList);
    }

    public void OnLanguageChanged(LanguageType type) => RefreshUI();

    protected override void OnShow()
    {
        base.OnShow();
        OnlineRewardManager.Instance.RefreshData(false);
        // Draws at once, so that "--:--" stands there while the first answer is on its way.
        RefreshUI();
    }

    private void RefreshUI()
    {
        if (!IsValid())
        {
            return;
        }
        // Also false while the server has not answered, so the button that cannot claim is shown
        // then.
        var canReceive = OnlineRewardManager.Instance.CanReceive;
        m_cdText.Text = CountDownText;
        m_btnReceive.SetActive(canReceive);
        m_btnCannotReceive.SetActive(!canReceive);
        var rewards = OnlineRewardManager.Instance.RewardList;
        for (var i = 0; i < m_rewardItems.Length; i++)
        {
            // With four cells and two rewards, the first two places show and the others are
            // hidden. Rewards beyond the last cell are not drawn.
            m_rewardItems[i].Object.Parent!.SetActive(i < rewards.Count);
            if (i < rewards.Count)
            {
                ShowReward(m_rewardItems[i], rewards[i]);
            }
        }
    }

    private static void ShowReward(ComItem cell, Item reward)
    {
        var row = CsvConfigManager.GetConfig<CsvItem>(reward.tid);
        // The higher rarity wins, and an item without a row counts as 1: a reward of 3 with a row
        // of 2 shows as 3.
        var rarity = Math.Max(reward.rarity, row?.RarityType ?? 1);
        cell.ShowGift(reward.tid, rarity, reward.num);
        cell.SetNum(null, false, false);
        cell.SetItemName(row?.Name_L ?? "");
        cell.SetItemNameColor(ColorTools.GetRarityTileColor(rarity, row?.Type ?? 0));
        cell.SetBottonText($"x{reward.num}");
    }

    private void OnClickReceive()
    {
        // Copied before asking, because a successful reply puts its own list into RewardList
        // before the callback runs. Read there, it would no longer be what was claimed.
        List<Item> rewards = [.. OnlineRewardManager.Instance.RewardList];
        OnlineRewardManager.Instance.ReceiveReward(isGiven =>
        {
            if (isGiven && rewards.Count > 0)
            {
                UiManager.Instance.Show<UiGetReward>(UiConfig.UiGetReward, popup => popup.ShowItem(rewards));
            }
        });
    }
}
