/*
 * Runs the authored call, then the Clicked listeners; a pointer click gets there only while
 * neither the button nor a group at or above it is locked, whereas Click skips that check.
 */
namespace Engine;

/// <summary>Answers a click on its object.</summary>
public sealed class Button : Component, IClickHandler
{
    [Authored] private Call? _onClick;
    [Authored] private bool _interactable = true;

    public event Action? Clicked;

    public bool Interactable { get => _interactable; set => _interactable = value; }

    protected override void Created() => HitArea.Ensure(Object);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (_interactable && CanvasGroup.IsInteractable(Object))
        {
            Click();
        }
    }

    /// <summary>Does what a click does, for keys and tests.</summary>
    public void Click()
    {
        var pointers = World.Pointers;
        // Put back afterwards, even after an exception, so that a Click nested in a handler leaves
        // the flag set for the outer one.
        var wasClicking = pointers.IsClicking;
        pointers.IsClicking = true;
        try
        {
            _onClick?.Invoke();
            Clicked?.Invoke();
        }
        finally
        {
            pointers.IsClicking = wasClicking;
        }
    }
}
