using MessageStruct;

namespace Game;

/// <summary>The gifts for a first payment, a day each.</summary>
public sealed class UiFirstRecharge : UiBase
{
    [Authored] private SceneObject mask;
    [Authored] private SceneObject closeBtn;
    [Authored] private SceneObject gotoShopBtn;
    [Authored] private UiFirstRechargeItem[] rewardItems = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(closeBtn, mask);
        ButtonEvent.Get(gotoShopBtn).OnClick(() =>
        {
            Hide();
            UiShops.OpenRecharge();
        });
        List<CsvFirstRecharge> days = [.. CsvConfigManager.GetConfig<CsvFirstRecharge>().OrderBy(static row => row.ID)];
        for (var i = 0; i < rewardItems.Length; i++)
        {
            rewardItems[i].Object.SetActive(i < days.Count);
            if (i < days.Count)
            {
                rewardItems[i].Init(days[i]);
            }
        }
        EventManager.addEvent<S_To_C_1033>(EventName.Shop_FirstRechargeChanged, SetData, m_eventList);
        if (!ShopManager.Instance.GetFirstRechargeInfo(force: false))
        {
            ShopManager.Instance.CheckFirstRechargeInfo();
        }
    }

    private void SetData(S_To_C_1033 gifts)
    {
        foreach (var day in rewardItems)
        {
            day.SetState(gifts.received_days?.Contains(day.Day) == true ? FirstRechargeRewardState.Received
                : gifts.has_recharge && day.Day <= gifts.unlock_day ? FirstRechargeRewardState.CanReceive
                : FirstRechargeRewardState.Lock);
        }
    }
}
