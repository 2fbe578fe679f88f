using MessageStruct;

namespace Game;

/// <summary>
/// What a push reaches beyond the connection: the player's profile, the popups it opens, and the managers it wakes. Whoever builds
/// one of these fills in its member; until then it does nothing.
/// </summary>
public interface IPushEffects
{
    /// <summary>The logged-in player's profile, none before the login.</summary>
    IUserData? GetUserData() => UserManager.GetUserData(0);

    /// <summary>Whether a screen is open on which goods are paid with money: the shop or the travelling merchant.</summary>
    bool IsShopShown => false;

    bool IsGrowthPackVisible => false;

    void ShowGetReward(List<Item> items)
    {
    }

    void ShowGetShopReward(List<Item> items, List<Item> extraItems)
    {
    }

    void ShowToast(string textKey)
    {
    }

    /// <summary>A dialog that can only be confirmed.</summary>
    void ShowTips(string textKey, string confirmKey, Action confirmed)
    {
    }

    void ShowAddictionTips(string textKey)
    {
    }

    /// <summary>Notes the amounts shown now, so that the change can be flown in.</summary>
    void PrepareCurrencyFlight(List<ChangeInfo>? change)
    {
    }

    void MarkUsableCurrencyItemsNew(List<Item>? items)
    {
    }

    void NotifyRewardPopupShown(string screenName)
    {
    }

    void NotifyRewardPopupSkipped(string reason)
    {
    }

    /// <summary>True when the growth-pack offer was open and now waits for the reward.</summary>
    bool ClosePurchasePopForReward() => false;

    void ReleasePurchaseRewardWait()
    {
    }

    void RequestGrowthPacks()
    {
    }

    void RefreshShopAfterCashPayment()
    {
    }

    void RefreshPurchaseLimits()
    {
    }

    void CheckMailRedPoint()
    {
    }

    void RequestQuests()
    {
    }
}
