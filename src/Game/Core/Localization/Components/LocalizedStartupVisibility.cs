namespace Game;

/// <summary>Hides a text or picture of the first screens until the language is there, so that nobody sees it in another one.</summary>
public sealed class LocalizedStartupVisibility : Component
{
    /// <summary>False shows it then even if the template has it switched off.</summary>
    public bool restoreOriginalVisibilityWhenReady = true;

    private Graphic? m_Graphic;
    private LocalizedText? m_LocalizedText;
    private LocalizedImage? m_LocalizedImage;
    private bool m_OriginalGraphicEnabled;
    private bool? m_LastVisible;

    protected override void Created()
    {
        m_Graphic = Get<Graphic>();
        m_LocalizedText = Get<LocalizedText>();
        m_LocalizedImage = Get<LocalizedImage>();
        m_OriginalGraphicEnabled = m_Graphic?.SwitchedOn == true;
    }

    protected override void Enabled() => Refresh();

    protected override void Update() => Refresh();

    private void Refresh()
    {
        var language = LocalizedUtil.Instance;
        var ready = (m_LocalizedText is not { isUseLocalized: true } || language.IsTextReady)
            && (m_LocalizedImage is not { isUseLocalized: true } || language.IsReady);
        if (ready == m_LastVisible || m_Graphic == null)
        {
            return;
        }
        m_LastVisible = ready;
        if (ready)
        {
            // The texts are there before the language is announced.
            m_LocalizedText?.OnLanguageChanged(language.m_CurrentLanguage);
        }
        m_Graphic.SwitchedOn = ready && (m_OriginalGraphicEnabled || !restoreOriginalVisibilityWhenReady);
    }
}
