/*
 * Offers a list of buttons, each of which opens one further screen through UiManager. Only
 * customer service differs: it goes through CustomerServiceBridge, which reports whether it could
 * be opened.
 */
namespace Game;

/// <summary>The hall's menu: account, mail, gift code, notices, settings and customer service.</summary>
public sealed class UiMenu : UiBase
{
    [Authored] private SceneObject m_btnAccount;
    [Authored] private SceneObject m_btnEmail;

    /// <summary>Opens the gift codes.</summary>
    [Authored] private SceneObject m_btnRanks;

    [Authored] private SceneObject m_btnNotice;
    [Authored] private SceneObject m_btnSetting;
    [Authored] private SceneObject m_btnService;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnAccount).OnClick(OnClickAccount);
        ButtonEvent.Get(m_btnEmail).OnClick(OnClickEmail);
        ButtonEvent.Get(m_btnRanks).OnClick(OnClickCDK);
        ButtonEvent.Get(m_btnNotice).OnClick(OnClickNotice);
        ButtonEvent.Get(m_btnSetting).OnClick(OnClickSetting);
        ButtonEvent.Get(m_btnService).OnClick(OnClickService);
        // The close button and the mask behind the menu both close it.
        CloseBy(m_btnClose, m_mask);
    }

    public void OnClickAccount() => UiManager.Instance.Show(UiConfig.UiAccount);

    public void OnClickEmail() => UiManager.Instance.Show(UiConfig.UiEmailList);

    public void OnClickCDK() => UiManager.Instance.Show(UiConfig.UiCDK);

    public void OnClickNotice() => UiManager.Instance.Show(UiConfig.UiNotice);

    public void OnClickSetting() => UiManager.Instance.Show(UiConfig.UiSetting);

    /// <summary>
    /// A player with a profile and a UserId above 0 is passed on with that id and the current time
    /// in Unix seconds. Without a profile, or with an id of 0, the guest way is taken.
    /// </summary>
    private void OnClickService()
    {
        var isOpen = UserManager.Current is { UserId: > 0 } user
            ? CustomerServiceBridge.OpenSigned(user.UserId.ToString(), "", Clock.Utc.ToUnixTimeSeconds())
            : CustomerServiceBridge.OpenGuest();
        // Either way can answer false. The toast then tells the player, who would otherwise see
        // nothing happen.
        if (!isOpen)
        {
            UiToast.ShowText(CommonTextKeys.NoCustomerService);
        }
    }
}
