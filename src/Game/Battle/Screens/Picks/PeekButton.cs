namespace Game;

/// <summary>Puts a question aside for as long as the player holds it, so that he sees the board before he answers.</summary>
public sealed class PeekButton : Component
{
    [Authored] private SceneObject m_question;
    [Authored] private SceneObject m_mask;

    protected override void Created()
    {
        var button = ButtonEvent.Get(Object);
        button.OnClickDown(() => Show(false));
        button.OnClickUp(() => Show(true));
    }

    protected override void Disabled() => Show(true);

    private void Show(bool isShown)
    {
        m_question.SetActive(isShown);
        m_mask.SetActive(isShown);
    }
}
