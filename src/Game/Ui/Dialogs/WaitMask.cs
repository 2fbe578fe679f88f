namespace Game;

/// <summary>Covers the screen while the battle is loaded. The player may give up waiting.</summary>
public sealed class WaitMask : UiBase
{
    [Authored] private SceneObject? m_btnCancel;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        if (m_btnCancel == null)
        {
            ZyLog.LogWarning(LogModule.Sys, "[WaitMask] m_btnCancel is not assigned, 取消按钮不可用。");
            return;
        }
        ButtonEvent.Get(m_btnCancel).OnClick(LoadingManager.Instance.CancelLoadBattleAssets);
    }

    protected override void OnShow()
    {
    }
}
