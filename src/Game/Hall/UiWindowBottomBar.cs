namespace Game;

/// <summary>The screen that keeps the bottom bar over the pages of the hall.</summary>
public sealed class UiWindowBottomBar : UiBase
{
    /// <summary>The talents' tab. Guides find it by this name.</summary>
    public SceneObject m_ability;

    [Authored] private ComBottomActionBar comBottomActionBar;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        comBottomActionBar.Init();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, OnUiShown, m_eventList);
    }

    protected override void OnShow()
    {
        base.OnShow();
        comBottomActionBar.SetIndex(ComBottomActionBar.DefaultGainFocus);
    }

    private void OnUiShown(UiConfigStruct screen)
    {
        if (screen.name != m_uiConfig.name)
        {
            comBottomActionBar.TrySwitchToUi(screen);
        }
    }
}
