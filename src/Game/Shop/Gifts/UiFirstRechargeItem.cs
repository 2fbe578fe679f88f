/*
 * Draws the card of one day and passes on a claim. Init stores row and callback and draws through
 * OnLanguageChanged, which also serves later changes of language. The button and the gift cells
 * both end in Receive, which hands the day to the callback but leaves the state alone; a new look
 * comes only from the owner's call to SetState.
 */
namespace Game;

/// <summary>A day's gift for the first payment.</summary>
public sealed class UiFirstRechargeItem : Component, ILocalizedScript
{
    private const string DayKey = "0dd8871d-73d4-4949-bd4f-9551bec4bc0d";

    [Authored] private Label dayText;
    [Authored] private ComItem[] rewardItems = [];
    [Authored] private SceneObject lockState;
    [Authored] private SceneObject canReceiveState;
    [Authored] private SceneObject receiveBtn;
    [Authored] private SceneObject receivedState;

    /// <summary>
    /// Null until Init; the getters then give 0 and OnLanguageChanged does nothing.
    /// </summary>
    private CsvFirstRecharge m_csv;
    /// <summary>
    /// Starts as Lock, the enum's zero, so a card without news of its state is drawn locked.
    /// </summary>
    private FirstRechargeRewardState m_state;
    private Action<int>? m_receiveCallback;

    /// <param name="receiveCallback">Gets the day when the player claims its gift.</param>
    public void Init(CsvFirstRecharge row, Action<int>? receiveCallback)
    {
        (m_csv, m_receiveCallback) = (row, receiveCallback);
        ButtonEvent.Get(receiveBtn).OnClick(Receive);
        OnLanguageChanged(LocalizedUtil.Instance.m_CurrentLanguage);
    }

    public int GetDay() => m_csv?.ID ?? 0;

    public int GetRewardId() => m_csv?.RewardID ?? 0;

    public FirstRechargeRewardState GetState() => m_state;

    public void SetState(FirstRechargeRewardState state)
    {
        m_state = state;
        lockState.SetActive(state == FirstRechargeRewardState.Lock);
        canReceiveState.SetActive(state == FirstRechargeRewardState.CanReceive);
        receivedState.SetActive(state == FirstRechargeRewardState.Received);
        foreach (var cell in rewardItems)
        {
            cell.SetLocked(state == FirstRechargeRewardState.Received);
            cell.SetClickCallback(state == FirstRechargeRewardState.CanReceive ? _ => Receive() : null);
        }
    }

    public void OnLanguageChanged(LanguageType type)
    {
        if (m_csv != null)
        {
            dayText.Text = LocalizedUtil.Instance.StringHelper(DayKey, m_csv.ID.ToString());
            RefreshRewardItems(RewardCells.ItemsOf(m_csv.RewardID));
            // The cells have just been filled anew, so lock and click handling are applied to them
            // again.
            SetState(m_state);
        }
    }

    private void Receive()
    {
        // The button is registered once for all states, so the state has to be tested at the
        // click.
        if (m_state == FirstRechargeRewardState.CanReceive)
        {
            m_receiveCallback?.Invoke(m_csv.ID);
        }
    }

    /// <summary>
    /// A gift is an array of item id, amount and rarity. The last two may be missing and then count
    /// as 0.
    /// </summary>
    private void RefreshRewardItems(int[][] gifts)
    {
        for (var i = 0; i < rewardItems.Length; i++)
        {
            var cell = rewardItems[i];
            cell.SetVisible(i < gifts.Length);
            if (i >= gifts.Length || CsvConfigManager.GetConfig<CsvItem>(gifts[i][0]) is not { } item)
            {
                continue;
            }
            // A hero takes its rarity from the item config, whatever the gift says.
            var rarity = item.Type == (int)ItemKind.Hero ? item.RarityType : gifts[i].ElementAtOrDefault(2);
            cell.ShowGift(item.ID, rarity, gifts[i].ElementAtOrDefault(1));
            cell.SetText("");
            cell.SetItemName(item.Name_L);
            // A rarity of 0 falls back to the item's own, for the colour of the name only.
            cell.SetItemNameColor(ColorTools.GetRarityTextColor(rarity == 0 ? item.RarityType : rarity, item.Type));
        }
    }
}
