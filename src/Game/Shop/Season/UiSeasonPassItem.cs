namespace Game;

/// <summary>One of the two rewards on a step of the season pass. A tap claims it when it is ready, and else tells what it is.</summary>
public sealed class UiSeasonPassItem : Component
{
    [Authored] private SceneObject normalBg;
    [Authored] private SceneObject advencedBg;

    /// <summary>Has a button of its own to claim.</summary>
    [Authored] private SceneObject receiveBg;
    [Authored] private SceneObject receiveBg2;
    [Authored] private SceneObject receiveBtn;
    [Authored] private ComItem rewardItem;
    [Authored] private SceneObject received;

    /// <summary>On the side of the ticket a tap leads to it.</summary>
    [Authored] private SceneObject lockIcon;

    private CsvSeasonPassReward m_csv;
    private bool isNormal;

    public void Init(CsvSeasonPassReward row, bool isNormal)
    {
        (m_csv, this.isNormal) = (row, isNormal);
        normalBg.SetActive(isNormal);
        advencedBg.SetActive(!isNormal);
        if ((isNormal ? row.NormalReward : row.AdvencedReward) is [var itemId, var count, ..])
        {
            rewardItem.ShowGift(itemId, CsvConfigManager.GetConfig<CsvItem>(itemId)?.RarityType ?? 0, count);
            rewardItem.SetText("");
        }
        ButtonEvent.Get(receiveBtn).OnClick(Receive);
        if (!isNormal)
        {
            ButtonEvent.Get(lockIcon).OnClick(OfferTicket);
        }
    }

    public void SetState(SeasonRewardState state)
    {
        var canReceive = state == SeasonRewardState.CanReceive;
        lockIcon.SetActive(state == SeasonRewardState.Lock);
        receiveBg.SetActive(canReceive);
        receiveBg2.SetActive(canReceive);
        received.SetActive(state == SeasonRewardState.Received);
        rewardItem.SetClickCallback(canReceive ? _ => Receive() : null);
    }

    private static void OfferTicket()
    {
        if (UserManager.Current is { HasAdvencedPass: false })
        {
            UiShopPay.Open(UiSeasonPass.AdvancedPassShopId, UiSeasonPass.ShopSource);
        }
    }

    private void Receive() => SeasonPassManager.Instance.ReceivePassReward(m_csv.ID, isNormal);
}
