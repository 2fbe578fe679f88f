/*
 * Lets the player log in as a guest, through the platform's sign-in or with an account and
 * password, and register such an account. Init picks one of two sets of forms by the notice
 * setting and keeps it in m_forms; the button handlers read only that set, while hiding covers
 * both. The screen shows either the row of buttons or one form: ShowLoginType leads to the row,
 * ShowPanel to a form. Logins and registrations are handed to LoginManager, and the base class
 * hides the screen when a login completes.
 */
namespace Game;

/// <summary>
/// The login screen: a row of buttons for the kinds of login, and the forms for an account of the game. Each form is there twice, with
/// and without the notice on playing time.
/// </summary>
public sealed class UiLogin : UiLoginBase
{
    private const float PanelSeconds = 0.3f;
    private const string FillInKey = "59f81681-88ef-4cd0-8e50-2a50619b7c70";
    private const string PasswordsDifferKey = "59be4f82-60a2-4e79-9652-73681b3fa2d9";
    private const string RegisterFailedKey = "4fb46462-6eec-4da0-a205-13b14adb3c31";
    private const string RegisteredKey = "025c9a93-ad5b-4f27-8004-f31a53508a5f";
    private const string StoreAccountKey = "ad97a015-559b-47f7-b808-47e9240f988d";
    private const string PlatformAccountKey = "c55ad24b-39be-494c-8266-5b5c894b0eb5";

    /// <summary>The forms that this edition shows.</summary>
    private sealed record Forms(
        SceneObject Login, InputField Account, InputField Password,
        SceneObject Register, InputField NewAccount, InputField NewPassword, InputField NewPasswordAgain);

    /// <summary>
    /// Set late in Init, after the first ShowLoginType. That works because ShowLoginType hides the
    /// panels through their authored fields and does not touch m_forms; keep it so, or move the
    /// assignment up.
    /// </summary>
    private Forms m_forms = null!;

    [Authored] private SceneObject btnRealVisitor;
    [Authored] private Label visitorText;
    [Authored] private SceneObject btnAccLogin;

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

    public static bool ShowAntiAddictionNotice => ClientEnv.GetShowAntiAddictionNotice();

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ShowLoginType();
        OnClick(LogInAsGuest, btnRealVisitor);
        // In this screen btnVisitor starts the platform's sign-in, and btnRealVisitor is the
        // guest's button. LogInAsGuest and SignIn ask for the agreement themselves, so only the
        // account button below needs IfAgreed around its call.
        OnClick(SignIn, btnVisitor);
        OnClick(() => IfAgreed(ShowAccountAndPasswordLoginPanel), btnAccLogin);

        m_forms = ShowAntiAddictionNotice
            ? new Forms(ap_LoginPanel, ap_tmp_account, ap_tmp_password,
                ap_RegisterPanel, apRes_tmp_account, apRes_tmp_password, apRes_tmp_confirmPassword)
            : new Forms(ap_LoginPanel_NoTip, ap_tmp_account_NoTip, ap_tmp_password_NoTip,
                ap_RegisterPanel_NoTip, apRes_tmp_account_NoTip, apRes_tmp_password_NoTip, apRes_tmp_confirmPassword_NoTip);
        // The buttons of both sets get the same handlers, which is harmless because only the
        // panels in m_forms are ever shown. Back on the login form leads to registration, and the
        // switch button leads from there to the login form.
        OnClick(LogIn, ap_btnLogin, ap_btnLogin_NoTip);
        OnClick(Register, ap_btnRegister, ap_btnRegister_NoTip);
        OnClick(ShowRegisterPanel, ap_btnBack, ap_btnBack_NoTip);
        OnClick(ShowAccountAndPasswordLoginPanel, ap_btnSwitch, ap_btnSwitch_NoTip);
        OnClick(ShowLoginType, ap_btnClose, ap_btnClose_NoTip, ap_btnClose2, ap_btnClose2_NoTip);
    }

    public override void ShowLoginType()
    {
        base.ShowLoginType();
        RefreshLoginButtons();
        HidePanels();
    }

    protected override void OnShow()
    {
        base.OnShow();
        RefreshLoginButtons();
    }

    /// <summary>
    /// Gives several buttons one handler, so that the twin buttons of both sets can be wired in one
    /// line.
    /// </summary>
    private static void OnClick(Action call, params ReadOnlySpan<SceneObject> buttons)
    {
        foreach (var button in buttons)
        {
            ButtonEvent.Get(button).OnClick(call);
        }
    }

    private void LogIn()
    {
        var (account, password) = (m_forms.Account.Text, m_forms.Password.Text);
        if (account.Length == 0 || password.Length == 0)
        {
            UiToast.ShowText(FillInKey);
            return;
        }
        LoginManager.Instance.LoginWithAcc(account, password);
    }

    private void Register()
    {
        // The checks run in order and show one toast at most: first empty fields, then two
        // passwords that differ. Nothing reaches the server until both are passed.
        var (account, password) = (m_forms.NewAccount.Text, m_forms.NewPassword.Text);
        if (account.Length == 0 || password.Length == 0)
        {
            UiToast.ShowText(FillInKey);
        }
        else if (password != m_forms.NewPasswordAgain.Text)
        {
            UiToast.ShowText(PasswordsDifferKey);
        }
        else
        {
            LoginManager.Instance.RegisterWithAcc(account, password, static reply =>
            {
                // A positive ret is success. This callback only shows a toast and leaves the form
                // as it is; a refusal passes on the server's code and info, with RegisterFailedKey
                // beside them.
                if (reply.ret > 0)
                {
                    UiToast.ShowText(RegisteredKey);
                }
                else
                {
                    UiToast.ShowRefusal(reply.ret, reply.info, RegisterFailedKey);
                }
            });
        }
    }

    /// <summary>
    /// Runs from ShowLoginType and again from OnShow, so the buttons follow the edition's settings
    /// whenever the screen appears.
    /// </summary>
    private void RefreshLoginButtons()
    {
        var channel = ClientEnv.GetChannelName();
        // The store names match in upper or lower case, and they change only the label. The
        // account button further down needs the channel to be exactly "test".
        var isStore = channel.ToLowerInvariant() is "bazaar" or "myket";
        btnVisitor.SetActive(ClientEnv.GetShowNativeLogin());
        btnRealVisitor.SetActive(ClientEnv.GetShowVisitorLogin());
        visitorText.Text = LocalizedUtil.Instance.StringHelper(isStore ? StoreAccountKey : PlatformAccountKey);
        btnAccLogin.SetActive(channel == "test");
    }

    private void ShowAccountAndPasswordLoginPanel() => ShowPanel(m_forms.Login, m_forms.Account, m_forms.Password);

    private void ShowRegisterPanel() =>
        ShowPanel(m_forms.Register, m_forms.NewAccount, m_forms.NewPassword, m_forms.NewPasswordAgain);

    /// <summary>
    /// Needs at least one field, since the first gets the focus. The row is hidden and all four
    /// panels are switched off before the wanted one is switched on, so two forms never stand
    /// together. Fields are emptied each time, so a password typed earlier does not come back.
    /// </summary>
    private void ShowPanel(SceneObject panel, params ReadOnlySpan<InputField> fields)
    {
        loginTypeRoot.SetActive(false);
        mask!.SetActive(true);
        HidePanels();
        foreach (var field in fields)
        {
            field.Text = "";
        }
        panel.SetActive(true);
        // Starting from zero makes the panel grow to full size in 0.3 seconds; without the reset a
        // second opening would start at the size the last tween left.
        panel.Scale = System.Numerics.Vector2.Zero;
        panel.TweenScale(1, PanelSeconds);
        fields[0].Select();
    }

    private void HidePanels()
    {
        ap_LoginPanel.SetActive(false);
        ap_RegisterPanel.SetActive(false);
        ap_LoginPanel_NoTip.SetActive(false);
        ap_RegisterPanel_NoTip.SetActive(false);
    }

    /// <summary>
    /// Three endings: a player who cancelled gets no message, a failed sign-in is reported, and a
    /// successful one can still be turned down by LoginWithNativeResult, which then returns false
    /// and is reported too.
    /// </summary>
    protected override void OnSignedIn(LoginResult result)
    {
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

    /// <summary>
    /// The detail goes to the log only; the player sees the general error.
    /// </summary>
    private static void ShowNativeLoginError(string detail)
    {
        ZyLog.LogWarning(LogModule.Sys, "[UiLogin] " + detail);
        UiToast.ShowText(CommonTextKeys.GeneralError);
    }
}
