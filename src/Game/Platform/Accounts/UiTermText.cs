namespace Game;

/// <summary>A screen with a long text to read.</summary>
public abstract class UiTermText : UiBase
{
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
    }
}
