/*
 * Holds the login steps that the concrete screens share. Subclasses wire their buttons to
 * LogInAsGuest and SignIn, which both pass through IfAgreed, and receive the platform's answer in
 * OnSignedIn. The consent toggle and the UIPrivacyAgreement screen share one stored value, so
 * consent given in either place counts in both. A completed login, of whatever kind, hides the
 * screen through an event.
 */
using MessageStruct;

namespace Game;

/// <summary>What all login screens share: the row of buttons, the agreement that comes first, and the platform's own sign-in.</summary>
public abstract class UiLoginBase : UiBase
{
    private const string AgreeFirstKey = "e3907efb-03cf-4272-8dd3-8878fe50e676";

    [Authored] protected SceneObject loginTypeRoot;
    [Authored] protected SceneObject btnVisitor;
    [Authored] protected SceneObject? mask;
    [Authored] private Toggle agree_toggle;
    [Authored] private Label agree_text;

    private bool m_nativeLoginInProgress;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(agree_toggle.Object)
            .OnValueChanged(static agreed => Storage.Preferences.Set(UIPrivacyAgreement.AgreedKey, agreed ? 1 : 0));
        TextLinks.Get(agree_text, linkId => LegalLinks.Open(linkId, m_uiConfig));
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete, m_eventList);
    }

    /// <summary>Back to the row of buttons.</summary>
    public virtual void ShowLoginType()
    {
        // Read anew each time, as the value may have been set elsewhere. Set silently, since this
        // only mirrors what is stored and is no choice of the player.
        agree_toggle.SetSilently(Storage.Preferences.GetInt(UIPrivacyAgreement.AgreedKey) == 1);
        loginTypeRoot.SetActive(true);
        mask?.SetActive(false);
    }

    protected override void OnShow()
    {
        base.OnShow();
        AudioManager.Instance?.PlayMusic(AudioClipName.LoginMusic, isLoop: true);
    }

    protected abstract void OnSignedIn(LoginResult result);

    protected void LogInAsGuest() => IfAgreed(static () => LoginManager.Instance.Login(LoginKind.Guest));

    /// <summary>Another tap does nothing until the platform has answered.</summary>
    protected void SignIn() => IfAgreed(() =>
    {
        if (!m_nativeLoginInProgress)
        {
            m_nativeLoginInProgress = true;
            LoginBridge.Instance.SignIn(result =>
            {
                // Cleared before OnSignedIn and for every outcome, so that the player can try
                // again after a failure or a cancelled attempt.
                m_nativeLoginInProgress = false;
                OnSignedIn(result);
            });
        }
    });

    protected void IfAgreed(Action action)
    {
        // The toggle is read at the moment of the tap. Without consent the action is dropped, not
        // kept for later: the player has to tap again after agreeing.
        if (agree_toggle.IsOn)
        {
            action();
        }
        else
        {
            UiToast.ShowText(AgreeFirstKey);
        }
    }

    private void OnLoginComplete()
    {
        if (IsValid())
        {
            UiManager.Instance.Hide(m_uiConfig);
        }
    }
}
