namespace Game;

/// <summary>The battle stands still: its settings, what was done and picked so far, and the way out.</summary>
public sealed class UiGameSetting : UiBase
{
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnLeave;
    [Authored] private SceneObject m_btnContinue;
    [Authored] private SceneObject m_mask;
    [Authored] private UiBattleScoreBoard m_scoreboard;
    [Authored] private SceneObject m_gameBuffView;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnContinue).OnClick(() => Hide());
        ButtonEvent.Get(m_btnLeave).OnClick(GiveUp);
        ButtonEvent.Get(m_gameBuffView).OnClick(static () => UiManager.Instance.Show<UIBattleBuff>(UiConfig.UIBattleBuff));
    }

    // A pause makes no sound.
    protected override void OnShow()
    {
        GlobalData.Instance.Pause(this);
        // A card that is still held would be played behind the window.
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        m_scoreboard.RefreshBattleData();
    }

    protected override void OnHide()
    {
        base.OnHide();
        GlobalData.Instance.Resume(this);
    }

    private void GiveUp()
    {
        Hide();
        BattleEnd.GiveUp();
    }
}
