/*
 * A window without logic of its own: Init wires the ways to close it, and the caller fills in
 * picture, title and text through setters that replace what was there.
 */
namespace Game;

/// <summary>Tells about one gift of the sign-in.</summary>
public sealed class UiAttendanceTips : UiBase
{
    [Authored] private Label m_title;
    [Authored] private Image m_icon;
    [Authored] private Label m_content;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
    }

    public void SetIcon(Sprite? sprite) => m_icon.Sprite = sprite;

    public void SetTitle(string text) => m_title.Text = text;

    public void SetContent(string text) => m_content.Text = text;
}
