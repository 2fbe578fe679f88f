namespace Game;

/// <summary>Opens the agreement and the privacy policy: their pages, or the game's own texts in editions that have no pages.</summary>
internal static class LegalLinks
{
    public const string UserAgreementLinkId = "userAgreement";
    public const string PrivacyPolicyLinkId = "privacyPolicy";

    /// <param name="linkId">One of the two names, or the address of a page.</param>
    /// <param name="screen">Where the link stands. It makes room for the text and comes back after it.</param>
    public static void Open(string linkId, UiConfigStruct screen)
    {
        switch (linkId)
        {
            case UserAgreementLinkId:
                Open<UiServiceTerm>(ClientEnv.GetUserAgreementUrl(), UiConfig.UiServiceTerm, screen);
                break;
            case PrivacyPolicyLinkId:
                Open<UiHideTerm>(ClientEnv.GetPrivacyPolicyUrl(), UiConfig.UiHideTerm, screen);
                break;
            default:
                Device.OpenPage(linkId);
                break;
        }
    }

    private static void Open<T>(string address, UiConfigStruct text, UiConfigStruct screen)
        where T : UiBase, new()
    {
        if (!string.IsNullOrWhiteSpace(address))
        {
            Device.OpenPage(address);
            return;
        }
        var screens = UiManager.Instance;
        // Not hidden as a screen: what the player has typed there stays.
        screens.GetUi(screen)!.SetVisible(false);
        screens.AfterHide(text, () =>
        {
            if (screens.GetUi(screen) is UiLoginBase && UserManager.Current != null)
            {
                // The player was logged in while he read.
                screens.Hide(screen);
                return;
            }
            screens.GetUi(screen)!.SetVisible(true);
        });
        screens.Show<T>(text);
    }
}
