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
        ButtonEvent.Get(m_btnAccount).OnClick(() => HallScreens.Open(UiConfig.UiAccount));
        ButtonEvent.Get(m_btnEmail).OnClick(() => HallScreens.Open(UiConfig.UiEmailList));
        ButtonEvent.Get(m_btnRanks).OnClick(() => HallScreens.Open(UiConfig.UiCDK));
        ButtonEvent.Get(m_btnNotice).OnClick(() => HallScreens.Open(UiConfig.UiNotice));
        ButtonEvent.Get(m_btnSetting).OnClick(() => HallScreens.Open(UiConfig.UiSetting));
        ButtonEvent.Get(m_btnService).OnClick(HallScreens.TellNotOpenYet);
        CloseBy(m_btnClose, m_mask);
    }
}
