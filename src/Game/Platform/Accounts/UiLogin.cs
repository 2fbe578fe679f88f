using MessageStruct;

namespace Game;

/// <summary>
/// The login screen: a row of buttons for the kinds of login, and the forms for an account of the game. Each form is there twice, with
/// and without the notice on playing time.
/// </summary>
public sealed class UiLogin : UiBase
{
    private const float PanelSeconds = 0.3f;
    private const string AgreeFirstKey = "e3907efb-03cf-4272-8dd3-8878fe50e676";
    private const string FillInKey = "59f81681-88ef-4cd0-8e50-2a50619b7c70";
    private const string PasswordsDifferKey = "59be4f82-60a2-4e79-9652-73681b3fa2d9";
    private const string RegisterFailedKey = "4fb46462-6eec-4da0-a205-13b14adb3c31";
    private const string RegisteredKey = "025c9a93-ad5b-4f27-8004-f31a53508a5f";
    private const string StoreAccountKey = "ad97a015-559b-47f7-b808-47e9240f988d";
    private const string PlatformAccountKey = "c55ad24b-39be-494c-8266-5b5c894b0eb5";

    private bool m_nativeLoginInProgress;

    [Authored] private SceneObject loginTypeRoot;
    [Authored] private SceneObject btnVisitor;
    [Authored] private SceneObject btnRealVisitor;
    [Authored] private Label visitorText;
    [Authored] private SceneObject btnAccLogin;
    [Authored] private SceneObject mask;

    [Authored] private SceneObject ap_LoginPanel;
    [Authored] private InputField ap_tmp_account;
    [Authored] private InputField ap_tmp_password;
    [Authored] private SceneObject ap_btnBack;
    [Authored] private SceneObject ap_btnLogin;
    [Authored] private SceneObject ap_btnClose;
    [Authored] private SceneObject ap_RegisterPanel;
    [Authored] private InputField apRes_tmp_account;
    [Authored] private InputField apRes_tmp_password;
    [Authored] private InputField apRes_tmp_confirmPassword;
    [Authored] private SceneObject ap_btnSwitch;
    [Authored] private SceneObject ap_btnRegister;
    [Authored] private SceneObject ap_btnClose2;

    [Authored] private SceneObject ap_LoginPanel_NoTip;
    [Authored] private InputField ap_tmp_account_NoTip;
    [Authored] private InputField ap_tmp_password_NoTip;
    [Authored] private SceneObject ap_btnBack_NoTip;
    [Authored] private SceneObject ap_btnLogin_NoTip;
    [Authored] private SceneObject ap_btnClose_NoTip;
    [Authored] private SceneObject ap_RegisterPanel_NoTip;
    [Authored] private InputField apRes_tmp_account_NoTip;
    [Authored] private InputField apRes_tmp_password_NoTip;
    [Authored] private InputField apRes_tmp_confirmPassword_NoTip;
    [Authored] private SceneObject ap_btnSwitch_NoTip;
    [Authored] private SceneObject ap_btnRegister_NoTip;
    [Authored] private SceneObject ap_btnClose2_NoTip;

    [Authored] private Toggle agree_toggle;
    [Authored] private Label agree_text;

    public static bool ShowAntiAddictionNotice => ClientEnv.GetShowAntiAddictionNotice();

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ShowLoginType();
        OnClick(btnRealVisitor, () => IfAgreed(static () => LoginManager.Instance.Login(LoginKind.Guest)));
        OnClick(btnVisitor, () => IfAgreed(SignIn));
        OnClick(btnAccLogin, () => IfAgreed(ShowAccountAndPasswordLoginPanel));
        ButtonEvent.Get(agree_toggle.Object)
            .OnValueChanged(static agreed => Storage.Preferences.Set(UIPrivacyAgreement.AgreedKey, agreed ? 1 : 0));
        TextLinks.Get(agree_text, linkId => LegalLinks.Open(linkId, m_uiConfig));

        OnClick(ap_btnLogin, () => LogIn(ap_tmp_account, ap_tmp_password));
        OnClick(ap_btnLogin_NoTip, () => LogIn(ap_tmp_account_NoTip, ap_tmp_password_NoTip));
        OnClick(ap_btnRegister, () => Register(apRes_tmp_account, apRes_tmp_password, apRes_tmp_confirmPassword));
        OnClick(ap_btnRegister_NoTip, () => Register(apRes_tmp_account_NoTip, apRes_tmp_password_NoTip, apRes_tmp_confirmPassword_NoTip));
        OnClick(ap_btnBack, ShowRegisterPanel);
        OnClick(ap_btnBack_NoTip, ShowRegisterPanel);
        OnClick(ap_btnSwitch, ShowAccountAndPasswordLoginPanel);
        OnClick(ap_btnSwitch_NoTip, ShowAccountAndPasswordLoginPanel);
        OnClick(ap_btnClose, ShowLoginType);
        OnClick(ap_btnClose_NoTip, ShowLoginType);
        OnClick(ap_btnClose2, ShowLoginType);
        OnClick(ap_btnClose2_NoTip, ShowLoginType);
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete, m_eventList);
    }

    /// <summary>Back to the row of buttons.</summary>
    public void ShowLoginType()
    {
        RefreshLoginButtons();
        agree_toggle.SetSilently(Storage.Preferences.GetInt(UIPrivacyAgreement.AgreedKey) == 1);
        HidePanels();
        loginTypeRoot.SetActive(true);
        mask.SetActive(false);
    }

    protected override void OnShow()
    {
        base.OnShow();
        RefreshLoginButtons();
        AudioManager.Instance?.PlayMusic(AudioClipName.LoginMusic, isLoop: true);
    }

    private static void OnClick(SceneObject button, Action call) => ButtonEvent.Get(button).OnClick(call);

    private static void LogIn(InputField account, InputField password)
    {
        if (account.Text.Length == 0 || password.Text.Length == 0)
        {
            UiToast.ShowText(FillInKey);
            return;
        }
        LoginManager.Instance.LoginWithAcc(account.Text, password.Text);
    }

    private static void Register(InputField account, InputField password, InputField confirmPassword)
    {
        if (account.Text.Length == 0 || password.Text.Length == 0)
        {
            UiToast.ShowText(FillInKey);
        }
        else if (password.Text != confirmPassword.Text)
        {
            UiToast.ShowText(PasswordsDifferKey);
        }
        else
        {
            LoginManager.Instance.RegisterWithAcc(
                account.Text, password.Text, static reply => UiToast.ShowText(reply.ret == 0 ? RegisterFailedKey : RegisteredKey));
        }
    }

    private void OnLoginComplete()
    {
        if (IsValid())
        {
            LoginUiHelper.HideLoginPanel();
        }
    }

    private void IfAgreed(Action action)
    {
        if (agree_toggle.IsOn)
        {
            action();
        }
        else
        {
            UiToast.ShowText(AgreeFirstKey);
        }
    }

    private void RefreshLoginButtons()
    {
        var channel = ClientEnv.GetChannelName();
        var isStore = channel.ToLowerInvariant() is "bazaar" or "myket";
        btnVisitor.SetActive(ClientEnv.GetShowNativeLogin());
        btnRealVisitor.SetActive(ClientEnv.GetShowVisitorLogin());
        visitorText.Text = LocalizedUtil.Instance.StringHelper(isStore ? StoreAccountKey : PlatformAccountKey);
        btnAccLogin.SetActive(channel == "test");
    }

    private void ShowAccountAndPasswordLoginPanel()
    {
        if (ShowAntiAddictionNotice)
        {
            ShowPanel(ap_LoginPanel, ap_tmp_account, ap_tmp_password);
        }
        else
        {
            ShowPanel(ap_LoginPanel_NoTip, ap_tmp_account_NoTip, ap_tmp_password_NoTip);
        }
    }

    private void ShowRegisterPanel()
    {
        if (ShowAntiAddictionNotice)
        {
            ShowPanel(ap_RegisterPanel, apRes_tmp_account, apRes_tmp_password, apRes_tmp_confirmPassword);
        }
        else
        {
            ShowPanel(ap_RegisterPanel_NoTip, apRes_tmp_account_NoTip, apRes_tmp_password_NoTip, apRes_tmp_confirmPassword_NoTip);
        }
    }

    private void ShowPanel(SceneObject panel, params ReadOnlySpan<InputField> fields)
    {
        loginTypeRoot.SetActive(false);
        mask.SetActive(true);
        HidePanels();
        foreach (var field in fields)
        {
            field.Text = "";
        }
        panel.SetActive(true);
        panel.Scale = System.Numerics.Vector2.Zero;
        panel.TweenScale(1, PanelSeconds);
    }

    private void HidePanels()
    {
        ap_LoginPanel.SetActive(false);
        ap_RegisterPanel.SetActive(false);
        ap_LoginPanel_NoTip.SetActive(false);
        ap_RegisterPanel_NoTip.SetActive(false);
    }

    private void SignIn()
    {
        if (!m_nativeLoginInProgress)
        {
            m_nativeLoginInProgress = true;
            LoginBridge.Instance.SignIn(OnSignedIn);
        }
    }

    private void OnSignedIn(LoginResult result)
    {
        m_nativeLoginInProgress = false;
        if (!result.Success)
        {
            if (!result.UserCancelled)
            {
                ShowNativeLoginError("Native login failed: " + result.ErrorMessage);
            }
        }
        else if (!LoginManager.Instance.LoginWithNativeResult(result))
        {
            ShowNativeLoginError($"Invalid native login result: {result.Provider}");
        }
    }

    private static void ShowNativeLoginError(string detail)
    {
        ZyLog.LogWarning(LogModule.Sys, "[UiLogin] " + detail);
        UiToast.ShowText(CommonTextKeys.GeneralError);
    }
}
