/*
 * Shows a card for each configured day and the state of its gift. Init ties the cards to the
 * config rows and then listens for Shop_FirstRechargeChanged, whose data SetData turns into a
 * state per card. A claim runs from the card through OnClickReceiveReward to the callback, which
 * asks ShopManager unless it has been replaced.
 */
using MessageStruct;

namespace Game;

/// <summary>The gifts for a first payment, a day each.</summary>
public sealed class UiFirstRecharge : UiBase
{
    [Authored] private SceneObject mask;
    [Authored] private SceneObject closeBtn;
    [Authored] private SceneObject gotoShopBtn;
    [Authored] private UiFirstRechargeItem[] rewardItems = [];

    /// <summary>By their days.</summary>
    private readonly Dictionary<int, UiFirstRechargeItem> m_itemDic = [];

    /// <summary>
    /// Null is allowed and makes claims do nothing.
    /// </summary>
    private Action<int>? m_receiveCallback = ReceiveReward;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(gotoShopBtn).OnClick(OnClickGotoShop);
        InitRewardItems();
        // The cards are indexed before this, because SetData walks m_itemDic and would find
        // nothing to update.
        EventManager.addEvent<S_To_C_1033>(
            EventName.Shop_FirstRechargeChanged, gifts => SetData(gifts.has_recharge, gifts.unlock_day, gifts.received_days), m_eventList);
        if (!ShopManager.Instance.GetFirstRechargeInfo(force: false))
        {
            ShopManager.Instance.CheckFirstRechargeInfo();
        }
    }

    public void SetData(bool hasRecharge, int unlockDay, List<int>? receivedDays)
    {
        foreach (var day in m_itemDic.Keys)
        {
            // Received is tested first and wins. After a payment with unlockDay 2 and day 1
            // received, day 1 is Received, day 2 CanReceive and day 3 Lock.
            SetItemState(day, receivedDays?.Contains(day) == true ? FirstRechargeRewardState.Received
                : hasRecharge && day <= unlockDay ? FirstRechargeRewardState.CanReceive
                : FirstRechargeRewardState.Lock);
        }
    }

    /// <summary>
    /// A day without a card is ignored.
    /// </summary>
    public void SetItemState(int day, FirstRechargeRewardState state) => m_itemDic.GetValueOrDefault(day)?.SetState(state);

    public void SetAllState(IReadOnlyDictionary<int, FirstRechargeRewardState> states)
    {
        foreach (var (day, state) in states)
        {
            SetItemState(day, state);
        }
    }

    /// <summary>Takes the place of the claim.</summary>
    public void SetReceiveCallback(Action<int>? action) => m_receiveCallback = action;

    public void OnClickReceiveReward(int day) => m_receiveCallback?.Invoke(day);

    public void OnClickGotoShop()
    {
        Hide();
        UiShops.OpenRecharge();
    }

    private static void ReceiveReward(int day) => ShopManager.Instance.ReceiveFirstRechargeReward(day);

    private void InitRewardItems()
    {
        List<CsvFirstRecharge> days = [.. CsvConfigManager.GetConfig<CsvFirstRecharge>().OrderBy(static row => row.ID)];
        // Cards are filled in order of ID. Spare cards are hidden, and days beyond the last card
        // get none.
        for (var i = 0; i < rewardItems.Length; i++)
        {
            rewardItems[i].Object.SetActive(i < days.Count);
            if (i < days.Count)
            {
                // The method is passed rather than the field's present value, so a callback set
                // later still takes effect.
                rewardItems[i].Init(days[i], OnClickReceiveReward);
                m_itemDic[days[i].ID] = rewardItems[i];
            }
        }
    }
}
