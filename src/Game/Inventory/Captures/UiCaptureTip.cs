namespace Game;

/// <summary>Says that there is no loot to look through.</summary>
public sealed class UiCaptureTip : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
    }
}
