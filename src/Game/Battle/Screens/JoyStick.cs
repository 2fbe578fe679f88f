/*
 * Turns the pull of one finger into a direction of length 0 to 1 and leaves it in
 * InputManager.JoyStick. A press claims the finger, drags of that finger move the knob and set the
 * direction, and lifting it or disabling the component resets everything. Init must run before the
 * first drag, because it measures how far the knob can go. The press is also given to
 * TileMapHelper, and withdrawn once it proves to be a pull.
 */
using System.Numerics;

namespace Game;

/// <summary>Steers the hero. Its ring appears where the finger began to pull, anywhere on the field, or stays where its screen has it.</summary>
public sealed class JoyStick : Component, IPressHandler, IDragHandler
{
    [Authored] private bool isFixedArea;

    /// <summary>The part of the way within which nothing happens.</summary>
    [Authored] private float inputThreshold = 0.1f;

    [Authored] private Box m_circle;
    [Authored] private Box m_point;

    private float m_maxOffset;

    // A second finger on the field steers nobody.
    private int m_pointer = -1;

    public void Init()
    {
        // The knob stops where its edge meets that of the ring: a ring of 200 and a knob of 80
        // leave 60 to each side.
        m_maxOffset = (m_circle.Size.X - m_point.Size.X) / 2;
        Release();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        // The finger that came first keeps control until it is lifted; -1 means that none is held.
        if (m_pointer < 0)
        {
            m_pointer = pointer.Pointer;
            if (!isFixedArea)
            {
                m_circle.Object.Position = InUnits(pointer, pointer.PressPosition);
            }
            TileMapHelper.Instance.Press(pointer.PressPosition);
        }
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (pointer.Pointer != m_pointer)
        {
            return;
        }
        // Both points are brought into local units before they are subtracted. With a reach of 60,
        // a pull of 30 gives 0.5, and one of 120 gives 2, which is cut to length 1 below.
        var way = (InUnits(pointer, pointer.Position) - InUnits(pointer, pointer.PressPosition)) / m_maxOffset;
        if (way.LengthSquared() > 1)
        {
            way = Vector2.Normalize(way);
        }
        var isSteering = way.Length() > inputThreshold;
        // The knob follows even below the threshold, while the hero gets zero there.
        m_point.Offset = way * m_maxOffset;
        InputManager.JoyStick = isSteering ? way : Vector2.Zero;
        if (isSteering)
        {
            // The ring is shown only by a real pull, so a mere tap never makes it appear. It then
            // stays until the release, even if the finger comes back to the middle.
            m_circle.Object.SetActive(true);
            TileMapHelper.Instance.ForgetPress();
            GuideManager.Instance.TryTrackFirstControl();
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Pointer == m_pointer)
        {
            Release();
        }
    }

    /// <summary>
    /// The finger may still be down at this moment; without the reset the last direction would stay
    /// in InputManager and go on steering.
    /// </summary>
    protected override void Disabled() => Release();

    private Vector2 InUnits(PointerEvent pointer, Vector2 pixel) => Object.ToLocal(pointer.Camera.ToWorld(pixel));

    private void Release()
    {
        m_pointer = -1;
        m_point.Offset = Vector2.Zero;
        m_circle.Object.SetActive(false);
        InputManager.JoyStick = Vector2.Zero;
    }
}
