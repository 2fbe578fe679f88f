/*
 * Shows the current user's data and leads to renaming, copying the number, signing in or out with
 * Google, logging out and removing the account. RefreshUI fills the labels on each showing and
 * again on two user events, while the Google buttons are worked out only on showing. Changes of
 * account go through LoginManager, and the native sign-in through LoginBridge, whose answer comes
 * back in a callback. Wherever the cached previous account is dropped, that happens before the
 * session changes.
 */
using MessageStruct;

namespace Game;

/// <summary>The player's own page: name, number and level, another sign-in for a guest, logging out, and the end of the account.</summary>
public sealed class UiAccount : UiBase
{
    private const string LevelKey = "a26ed844-dd72-49cc-a55a-90252772b130";
    private const string BonusKey = "3ab7b678-71de-4905-a416-790ba2d0953b";
    private const string CopiedKey = "c64d8c12-5294-42e1-a9c9-81d791abf03a";
    private const string RemoveKey = "81e5f0b5-abd5-4b25-8259-ec45116e40e9";

    /// <summary>
    /// The tip's Y at the start and end of its rise, 50 units in one second.
    /// </summary>
    private const float TipFrom = -500;
    private const float TipTo = -450;

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnChange;
    [Authored] private SceneObject m_btnCopy;
    [Authored] private SceneObject m_btnSignGoogle;
    [Authored] private SceneObject m_btnSignOutGoogle;

    /// <summary>On while the sign-in offers only accounts that have played before; its neighbour is for all others, too.</summary>
    [Authored] private SceneObject m_btn_googleSetFilter_True;

    [Authored] private SceneObject m_btnRemove;
    [Authored] private SceneObject m_btnLogout;
    [Authored] private Label m_userNickText;
    [Authored] private Label m_userIdText;
    [Authored] private Label m_level;
    [Authored] private Label m_levelText;
    [Authored] private Label m_levelUpgradeText;

    /// <summary>Rises for a moment when the number was copied.</summary>
    [Authored] private CanvasGroup m_tip;

    /// <summary>
    /// Kept so that another copy can stop the tip that is still showing.
    /// </summary>
    private Sequence? m_tipSequence;
    /// <summary>
    /// True from the request until its callback, whatever the outcome.
    /// </summary>
    private bool m_googleSignInInProgress;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnChange).OnClick(static () => UiManager.Instance.Show(UiConfig.UiRename));
        ButtonEvent.Get(m_btnCopy).OnClick(OnCopy);
        ButtonEvent.Get(m_btnSignGoogle).OnClick(OnSignInWithGoogle);
        ButtonEvent.Get(m_btnSignOutGoogle).OnClick(OnSignOutOfGoogle);
        ButtonEvent.Get(m_btn_googleSetFilter_True)
            .OnValueChanged(static isOn => LoginBridge.Instance.SetAccountFilter(LoginProvider.Google, isOn));
        ButtonEvent.Get(m_btnLogout).OnClick(static () =>
        {
            // The previous account is what a Google sign-out would go back to, so a logout forgets
            // it before it returns to the login.
            LoginManager.Instance.ClearCachedPreviousAccount();
            LoginManager.Instance.ReturnToInitialLogin();
        });
        ButtonEvent.Get(m_btnRemove).OnClick(OnRemove);
        // The user sent with the event is ignored, as RefreshUI reads the current one itself.
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => RefreshUI(), m_eventList);
        EventManager.addEvent(EventName.Account_Username_Change, RefreshUI, m_eventList);
        m_tip.Object.SetActive(false);
    }

    protected override void OnShow()
    {
        base.OnShow();
        RefreshUI();
        RefreshGoogleButtonState();
    }

    private void RefreshUI()
    {
        // Without a user the labels keep what they last showed.
        if (UserManager.Current is not { } user)
        {
            return;
        }
        var level = user.GetLevel();
        m_userNickText.Text = user.Name ?? "";
        m_userIdText.Text = user.UserId.ToString();
        m_level.Text = $"LV.{level}";
        m_levelText.Text = LocalizedUtil.Instance.StringHelper(LevelKey, level.ToString());
        // Each level adds a hundredth to the factor: level 25 gives 0.25 + 1 and shows 1.25. G7
        // keeps seven significant digits, which hides the rounding noise of the float.
        m_levelUpgradeText.Text = LocalizedUtil.Instance.StringHelper(BonusKey, $"{(level * 0.01f) + 1:G7}");
    }

    /// <summary>
    /// Some stores offer it, to guests alone. Where the login screen has no button for guests, whoever took it finds the way back in its place.
    /// </summary>
    private void RefreshGoogleButtonState()
    {
        var isOffered = ClientEnv.GetChannelName().ToLowerInvariant() is "bazaar" or "myket";
        // A guest is recognised by a uuid equal to the device's id. The length check keeps a
        // session without a uuid from counting as one.
        var isGuest = GlobalData.Instance.uuid.Length > 0 && GlobalData.Instance.uuid == Device.Id;
        m_btnSignGoogle.SetActive(isOffered && isGuest && !LoginManager.Instance.IsGoogleLoggedIn());
        // The filter's parent follows the sign-in button, so the choice of accounts is on offer
        // only together with it. ActiveSelf gives the button's own state, just set above.
        m_btn_googleSetFilter_True.Parent!.SetActive(m_btnSignGoogle.ActiveSelf);
        // A cached previous account is required because OnSignOutOfGoogle switches back to it.
        m_btnSignOutGoogle.SetActive(!ClientEnv.GetShowVisitorLogin()
            && LoginManager.Instance.IsGoogleLoggedIn() && LoginManager.Instance.HasCachedPreviousAccount());
    }

    private void OnCopy()
    {
        // Takes the number from the label, so what is copied is what the player sees.
        Device.CopyText(m_userIdText.Text);
        m_tipSequence?.Kill();
        var tip = m_tip.Object;
        tip.SetActive(true);
        tip.GetBelow<Label>()!.Text = LocalizedUtil.Instance.StringHelper(CopiedKey);
        // An interrupted tip may be half faded and part of the way up, so alpha and height are set
        // back before it starts again.
        m_tip.Alpha = 1;
        tip.Position = tip.Position with { Y = TipFrom };
        // Rises for 1 second, stays for 1 and fades for 0.5, so the object is switched off after
        // 2.5 seconds.
        m_tipSequence = World.Tweens.Sequence()
            .Append(tip.TweenY(TipTo, 1))
            .Wait(1)
            .Append(m_tip.TweenAlpha(0, 0.5f));
        m_tipSequence.OnComplete(() => tip.SetActive(false));
    }

    private void OnSignInWithGoogle()
    {
        ZyLog.Log(LogModule.Sys, "sign in with Google");
        if (m_googleSignInInProgress)
        {
            return;
        }
        m_googleSignInInProgress = true;
        LoginBridge.Instance.SignIn(result =>
        {
            // Cleared before the result is looked at, so that the player can try again after a
            // cancelled or failed sign-in.
            m_googleSignInInProgress = false;
            // A cancelled sign-in is only noted, and a failed one gives a warning. Only a
            // successful result reaches LoginManager, whose refusal is logged too.
            if (result is { Success: false, UserCancelled: true })
            {
                ZyLog.Log(LogModule.Sys, "[UiAccount] Google SignIn cancelled by user.", "yellow");
            }
            else if (!result.Success)
            {
                ZyLog.LogWarning(LogModule.Sys, "[UiAccount] Google SignIn failed: " + result.ErrorMessage);
            }
            else if (!LoginManager.Instance.LoginWithNativeResult(result))
            {
                ZyLog.LogWarning(LogModule.Sys, $"[UiAccount] Invalid native login result: {result.Provider}");
            }
        });
    }

    private static void OnSignOutOfGoogle()
    {
        LoginBridge.Instance.SignOut(LoginProvider.Google);
        // Read into locals before the cache is cleared, because the switch below still needs all
        // three values.
        var (localId, token, uid) = StoredIdentity.Previous;
        LoginManager.Instance.ClearCachedPreviousAccount();
        LoginManager.Instance.SwitchToStoredAccount(localId, token, uid);
    }

    /// <summary>
    /// Nothing is removed here: RemoveAccount is handed to the dialog as a callback, and the other
    /// callback does nothing.
    /// </summary>
    private static void OnRemove() => UiManager.Instance.Show<UiTips>(
        UiConfig.UITips, static tips => tips.SetContent(LocalizedUtil.Instance.StringHelper(RemoveKey), RemoveAccount, static () => { }));

    private static void RemoveAccount() => SocketManager.Instance.SendMsg(
        () => new C_To_S_1051(),
        static reply =>
        {
            // The local session is left alone until the server answers with 1. With any other
            // answer the player stays signed in and sees a failure toast made from the reply's
            // info and the general error key.
            if (reply.ret == 1)
            {
                LoginManager.Instance.ClearCachedPreviousAccount();
                LoginManager.Instance.ReturnToInitialLoginAfterAccountRemoved();
            }
            else
            {
                UiToast.ShowReason(reply.info, CommonTextKeys.GeneralError, type: UiToast.ToastType.FAILED);
            }
        });
}
