namespace Game;

/// <summary>A button that switches the setting it is named after, and shows how it stands.</summary>
public sealed class SettingSwitch : Component
{
    [Authored] private SceneObject m_btnOn;

    protected override void Created() => ButtonEvent.Get(Object).OnClick(Switch);

    // Another screen may have switched it meanwhile.
    protected override void Enabled() => ShowState();

    private void Switch()
    {
        var settings = SettingsManager.CurrentSettings;
        settings.SetValue(Name, !settings.GetBoolValue(Name));
        ShowState();
        SettingsManager.SaveSettings();
    }

    private void ShowState() => m_btnOn.SetActive(SettingsManager.CurrentSettings.GetBoolValue(Name));
}
