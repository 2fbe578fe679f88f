namespace Game;

/// <summary>The player's settings, each saved at once, and the ways to the languages, the terms and the logout.</summary>
public sealed class UiSetting : UiBase
{
    /// <summary>Each is named like the setting that it switches.</summary>
    [Authored] private List<SceneObject> m_btns = [];

    [Authored] private SceneObject m_btnLanguages;
    [Authored] private SceneObject m_btnServiceTerm;
    [Authored] private SceneObject m_btnHideTerm;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnLogout;
    [Authored] private SceneObject m_mask;
    [Authored] private Label m_txtPlayerVersion;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        foreach (var toggle in m_btns)
        {
            ShowState(toggle);
            ButtonEvent.Get(toggle).OnClick(() => OnButtonClick(toggle));
        }
        m_txtPlayerVersion.Text = $"playerVersion:{ClientVersionInfo.VersionName} ({ClientVersionInfo.VersionCode})\n"
            + $"bundleVersion:{ResourceVersionInfo.CurrentBundleVersion}";
        ButtonEvent.Get(m_btnLanguages).OnClick(() => HallScreens.Open(UiConfig.UiLanguages));
        ButtonEvent.Get(m_btnServiceTerm).OnClick(() => HallScreens.Open(UiConfig.UiServiceTerm));
        ButtonEvent.Get(m_btnHideTerm).OnClick(() => HallScreens.Open(UiConfig.UiHideTerm));
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnLogout).OnClick(() => LoginManager.Instance.ReturnToInitialLogin());
    }

    private static void OnButtonClick(SceneObject toggle)
    {
        var settings = SettingsManager.CurrentSettings;
        settings.SetValue(toggle.Name, !settings.GetBoolValue(toggle.Name));
        ShowState(toggle);
        SettingsManager.SaveSettings();
    }

    private static void ShowState(SceneObject toggle) =>
        toggle.Find("btnOn")!.SetActive(SettingsManager.CurrentSettings.GetBoolValue(toggle.Name));
}
