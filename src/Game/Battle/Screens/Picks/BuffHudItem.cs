namespace Game;

/// <summary>A running buff: its sign, and how far it has come where that can be told.</summary>
public sealed class BuffHudItem : Component
{
    [Authored] private Image m_icon;
    [Authored] private Label m_stack;

    public void SetBuff(BuffBase buff)
    {
        m_icon.Sprite = buff.GetHudIcon();
        m_icon.Object.SetActive(m_icon.Sprite != null);
        var text = buff.GetHudStackText();
        m_stack.Text = text;
        m_stack.Object.SetActive(text.Length > 0);
    }
}
