using System.Numerics;

namespace Game;

/// <summary>The player's settings, each saved at once, and the ways to the languages, the terms and the logout.</summary>
public sealed class UiSetting : UiBase
{
    [Authored] private SceneObject m_btnLanguages;
    [Authored] private SceneObject m_btnServiceTerm;
    [Authored] private SceneObject m_btnHideTerm;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnLogout;
    [Authored] private SceneObject m_mask;

    /// <summary>A layout without one gets a small line in the corner.</summary>
    [Authored] private Label? m_txtPlayerVersion;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        RefreshVersionText();
        ButtonEvent.Get(m_btnLanguages).OnClick(OnLanguage);
        ButtonEvent.Get(m_btnServiceTerm).OnClick(OnServiceTerm);
        ButtonEvent.Get(m_btnHideTerm).OnClick(OnHideTerm);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnLogout).OnClick(OnLogOut);
    }

    protected override void OnShow()
    {
        base.OnShow();
        // They open on the loading screen, too. A logout from there would lead past whatever is still being loaded.
        m_btnLogout.SetActive(UserManager.Current != null);
    }

    public void OnLanguage() => UiManager.Instance.Show(UiConfig.UiLanguages);

    public void OnServiceTerm() => UiManager.Instance.Show(UiConfig.UiServiceTerm);

    public void OnHideTerm() => UiManager.Instance.Show(UiConfig.UiHideTerm);

    public void OnLogOut() => LoginManager.Instance.ReturnToInitialLogin();

    private void RefreshVersionText()
    {
        m_txtPlayerVersion ??= FindVersionText() ?? CreateVersionText();
        m_txtPlayerVersion.Text = $"playerVersion:{ClientVersionInfo.VersionName} ({ClientVersionInfo.VersionCode})\n"
            + $"bundleVersion:{ResourceVersionInfo.CurrentBundleVersion}";
    }

    private Label? FindVersionText() =>
        Object.GetAllBelow<Label>().Find(static text => text.Name.Contains("version", StringComparison.OrdinalIgnoreCase));

    private Label CreateVersionText()
    {
        SceneObject line = new("txtVersion", Object);
        var box = line.GetOrAdd<Box>();
        box.AnchorMin = box.AnchorMax = box.Pivot = new Vector2(1, 0);
        box.Offset = new Vector2(-24, 24);
        box.Size = new Vector2(240, 36);
        var text = line.Add<Label>();
        text.Size = 20;
        text.Colour = Colour.White.WithAlpha(0.75f);
        text.Align = TextAlign.Right;
        return text;
    }
}
