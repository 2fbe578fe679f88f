namespace Game;

/// <summary>Asks a new player for consent before anything is loaded. Without it the game ends.</summary>
public sealed class UIPrivacyAgreement : UiBase
{
    public const string AgreedKey = "PrivateAgreement";

    [Authored] private SceneObject m_agreeBtn;
    [Authored] private SceneObject m_quitBtn;
    [Authored] private Label m_content;

    /// <summary>The player has agreed, or this edition does not ask.</summary>
    public static bool IsGateOpen => Storage.Preferences.GetInt(AgreedKey) != 0 || !ClientEnv.GetUserPrivacyAgreement();

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        Wire(m_agreeBtn, OnClickAgree);
        Wire(m_quitBtn, static () => EventManager.sendEvent(EventName.System_Exit_Game));
        TextLinks.Get(m_content, OnClickLink);
    }

    private void Wire(SceneObject button, Action call)
    {
        var wired = ButtonEvent.Get(button);
        wired.SetClickSound("");
        wired.OnClick(PlayClickSound);
        wired.OnClick(call);
    }

    private void OnClickAgree()
    {
        LoadingManager.Instance.Load(MyApplication.Instance!.StartLogin);
        Storage.Preferences.Set(AgreedKey, 1);
        Hide();
    }

    private void OnClickLink(string linkId)
    {
        if (linkId is LegalLinks.UserAgreementLinkId or LegalLinks.PrivacyPolicyLinkId)
        {
            LegalLinks.Open(linkId, m_uiConfig);
        }
    }

    // The sounds of the game are not loaded yet.
    private void PlayClickSound()
    {
        if (AssetPacks.Current.Find<AudioClip>(ButtonEvent.SoundName2) is { } clip)
        {
            World.Audio.Play(clip, loop: false);
        }
    }
}
