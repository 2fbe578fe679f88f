/*
 * Exchanges the cards of an offer once a rewarded advertisement has been watched. TryRefreshBuff
 * checks that the offer can be picked and that a refresh is left, then shows the advertisement;
 * its callback checks both again before it sends Game_Buff_Refresh. Whether the button shows
 * depends on a remembered flag and the language.
 */
namespace Game;

// Other cards for an advertisement.
public sealed partial class UiGameBuffView
{
    private const string RefreshKey = "485a8a6a-e101-4d9f-86f5-04f82d53e1b8";
    private const string RefreshedKey = "245c7be4-849f-44d6-84c7-e5b04f022fd0";
    private const string NoRefreshLeftKey = "3bd63de2-2436-4bfd-b14c-257a297f930b";

    // Of the two pairs the one that fits the language is shown.
    [Authored] private SceneObject m_btnRefresh_cn;
    [Authored] private SceneObject m_btnRefresh_en;
    [Authored] private Label m_textRefresh_cn;
    [Authored] private Label m_textRefresh_en;

    private bool m_shouldShowRefreshControl;

    private void SetRefreshControlVisible(bool isVisible)
    {
        // Kept apart from the buttons' own state, so that a language switch can swap them without
        // knowing the offer, and PickByLuck can restore what was there.
        m_shouldShowRefreshControl = isVisible;
        RefreshRefreshControlLanguage();
    }

    private void RefreshRefreshControlLanguage()
    {
        var isChinese = LocalizedUtil.Instance.m_CurrentLanguage is LanguageType.ZH_CN or LanguageType.ZH_TW;
        m_btnRefresh_cn.SetActive(m_shouldShowRefreshControl && isChinese);
        m_btnRefresh_en.SetActive(m_shouldShowRefreshControl && !isChinese);
    }

    private void UpdateTextRefresh()
    {
        var data = GameData.Instance;
        // Both labels get the same text, for instance 1/3 for a count of 1 and a maximum of 3, so
        // it does not matter which button is active.
        m_textRefresh_cn.Text = m_textRefresh_en.Text =
            LocalizedUtil.Instance.StringHelper(RefreshKey, $"{data.BuffRefreshCount}/{data.BuffRefreshMax}");
    }

    private void TryRefreshBuff()
    {
        if (!CanPick)
        {
            return;
        }
        if (!GameData.Instance.CheckBuffRefresh())
        {
            UiToast.ShowText(NoRefreshLeftKey);
            return;
        }
        // ForgetOffer raises the number whenever the view is disabled. If this offer was number 4
        // and another has replaced it, the callback finds at least 5 and leaves the new cards
        // alone.
        var version = m_buffOfferVersion;
        AdManager.Instance.ShowRewardedAd(AdManager.Placement_GamingBuffRefresh, () =>
        {
            // The player may have chosen while the advertisement ended.
            if (version == m_buffOfferVersion && CanPick && GameData.Instance.CheckBuffRefresh())
            {
                UiToast.ShowText(RefreshedKey);
                EventManager.sendEvent(EventName.Game_Buff_Refresh);
                GameData.Instance.PlayAdCount++;
                UpdateTextRefresh();
            }
            else
            {
                // The advertisement was watched but its offer is gone or no refresh is left, so
                // the placement goes to Owe and no cards are exchanged.
                AdManager.Instance.Owe(AdManager.Placement_GamingBuffRefresh);
            }
        });
    }
}
