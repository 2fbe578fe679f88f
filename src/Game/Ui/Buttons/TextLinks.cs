namespace Game;

/// <summary>Lets the player tap the links in a label's text. Other taps go to what the label stands on, such as a box to tick.</summary>
public sealed class TextLinks : Component, IClickHandler
{
    private Action<string>? m_onLink;

    /// <param name="onLink">Gets the id of the link.</param>
    public static void Get(Label label, Action<string> onLink)
    {
        label.Hits = true;
        label.Object.GetOrAdd<TextLinks>().m_onLink += onLink;
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        if (Get<Label>()!.LinkAt(eventData.Position, eventData.Camera) is { } id)
        {
            m_onLink?.Invoke(id);
        }
        else
        {
            Object.Parent?.GetAbove<IClickHandler>()?.OnPointerClick(eventData);
        }
    }
}
