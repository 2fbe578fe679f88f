/*
 * Gives each effect of a push a default body that forwards to a popup or manager, so an
 * implementer replaces only what it wants to catch. The defaults are reached through the interface
 * type, not through the implementing class.
 */
using MessageStruct;

namespace Game;

/// <summary>What a push sets off beyond the profile, in screens and managers. Tests listen here.</summary>
public interface IPushEffects
{
    /// <summary>
    /// Peek can be null, and then the popup is left out without an error.
    /// </summary>
    void ShowGetReward(List<Item> items) =>
        UiManager.Peek?.Show<UiGetReward>(UiConfig.UiGetReward, popup => popup.ShowItem(items));

    void ShowGetShopReward(List<Item> items, List<Item> extraItems) =>
        UiManager.Peek?.Show<UiGetShopReward>(UiConfig.UiGetShopReward, popup => popup.ShowItems(items, extraItems));

    void ShowAddictionTips(string text, bool isLast) => UiAddictionTips.Show(text, isLast);

    /// <summary>
    /// The identity is read from storage at the moment of the call, so the caller passes nothing.
    /// </summary>
    void LogInAgain() => LoginManager.Instance.SwitchToStoredAccount(StoredIdentity.LocalId, StoredIdentity.Token, StoredIdentity.Uid);

    void NotifyRewardPopupSkipped() => FeatureUnlockManager.Instance.NotifyRewardPopupSkipped();

    /// <summary>True when the growth-pack offer was open and now waits for the reward.</summary>
    bool ClosePurchasePopForReward() => GrowthPackManager.Instance.ClosePurchasePopForReward();

    /// <summary>
    /// Counterpart of ClosePurchasePopForReward: it ends the wait that began when that returned
    /// true.
    /// </summary>
    void ReleasePurchaseRewardWait() => GrowthPackManager.Instance.ReleasePurchaseRewardWait();

    void RequestGrowthPacks() => GrowthPackManager.Instance.RequestPacks();

    void RefreshShopAfterCashPayment() => ShopManager.Instance.RefreshAfterCashPayment();

    void RefreshPurchaseLimits()
    {
        ShopManager.Instance.GetTravelSalesInfo(force: true);
        ShopManager.Instance.GetRechargeLimitInfo(force: true);
    }

    void CheckMailRedPoint() => RedPointManager.Instance.CheckRedPoint(RedPointType.Menu_Mail);

    /// <summary>
    /// Asks for the tab that is open at the moment of the call.
    /// </summary>
    void RequestQuests() => QuestManager.Instance.RequestServerUpdateQuest(UiQuestList.OpenTab);
}
