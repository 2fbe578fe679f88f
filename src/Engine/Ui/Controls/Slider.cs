/*
 * Turns a touch or drag into a share of the track's width and shows it by moving the anchors of
 * the bar and handle. Both pointer events go through Follow to the Value setter, which clamps,
 * shows and then tells the listeners. SetSilently takes the same way without telling them.
 */
namespace Engine;

/// <summary>Sets a value from 0 to 1 by touching or dragging along its width. Without a handle it serves as a bar.</summary>
public sealed class Slider : Component, IPressHandler, IDragHandler
{
    [Authored] private float _value;
    [Authored] private bool _interactable = true;
    [Authored] private Box? _bar;
    [Authored] private Box? _handle;

    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            // Clamped before comparing, so a drag that goes on beyond an end raises Changed no
            // further.
            value = Math.Clamp(value, 0, 1);
            if (_value != value)
            {
                SetSilently(value);
                Changed?.Invoke(value);
            }
        }
    }

    public bool Interactable { get => _interactable; set => _interactable = value; }

    public void SetSilently(float value)
    {
        _value = Math.Clamp(value, 0, 1);
        Show();
    }

    protected override void Created()
    {
        HitArea.Ensure(Object);
        Show();
    }

    /// <summary>The bar ends, and the handle stands, at the value's place between the edges of their parents.</summary>
    private void Show()
    {
        if (_bar is not null)
        {
            _bar.AnchorMax = _bar.AnchorMax with { X = _value };
        }
        if (_handle is not null)
        {
            _handle.AnchorMin = _handle.AnchorMin with { X = _value };
            _handle.AnchorMax = _handle.AnchorMax with { X = _value };
        }
    }

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnBeginDrag(PointerEvent pointer) { }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnEndDrag(PointerEvent pointer) { }

    private void Follow(PointerEvent pointer)
    {
        if (!_interactable || !CanvasGroup.IsInteractable(Object))
        {
            return;
        }
        // The handle's anchors are shares of its parent, so the touch is measured against that
        // same box.
        var track = _handle?.Object.Parent?.Box ?? Box!;
        var area = track.Rect;
        // With a left edge of -50 and a width of 200, a touch at 100 gives 150 / 200 = 0.75, or
        // 0.25 where sides are swapped.
        var fromLeft = (track.Object.ToLocal(pointer.Camera.ToWorld(pointer.Position)).X - area.X) / area.Width;
        Value = track.IsSwapped ? 1 - fromLeft : fromLeft;
    }
}
