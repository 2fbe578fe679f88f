using System.Numerics;

namespace Game;

/// <summary>
/// Decides for each drag that begins on a card whether it lifts the card out of the hand or turns a hand that is too full. Whoever needs
/// the player's attention ends all drags by <see cref="EventName.System_InterruptibleDrag"/>; the card is back when the send returns.
/// </summary>
public sealed class ImageDrag : Component, IDragHandler
{
    /// <summary>Degrees. Flatter drags turn the hand.</summary>
    private const float ScrollAngleThreshold = 25;

    /// <summary>A held card lies above the finger, or nobody would see it. A mouse covers nothing.</summary>
    private static readonly Vector2 s_fixedDragOffset = new(0, 300);

    private readonly EventManager.EventHandlerList m_eventList = [];
    private UiHandCard m_card;
    private UiTowerScrollView? m_hand;

    // Null between drags, and for the rest of a drag that was interrupted.
    private PointerEvent? m_eventData;
    private bool m_isDragItem;

    public void OnPotentialDrag(PointerEvent pointer) => m_hand?.ScrollRect.OnPotentialDrag(pointer);

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (m_hand == null)
        {
            return;
        }
        m_eventData = pointer;
        var way = pointer.Position - pointer.PressPosition;
        var angle = MathF.Abs(MathF.Atan2(way.Y, way.X)) * (180 / MathF.PI);
        var isSteep = angle is > ScrollAngleThreshold and < 180 - ScrollAngleThreshold;
        m_isDragItem = (isSteep || !m_hand.ScrollRect.HasMore) && m_hand.TryLift(m_card, pointer.IsMouse);
        if (!m_isDragItem)
        {
            m_hand.ScrollRect.OnBeginDrag(pointer);
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (m_eventData == null)
        {
            return;
        }
        if (m_isDragItem)
        {
            Follow(pointer);
        }
        else
        {
            m_hand!.ScrollRect.OnDrag(pointer);
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (m_eventData == null)
        {
            return;
        }
        m_eventData = null;
        if (m_isDragItem)
        {
            m_hand!.Drop(m_card);
        }
        else
        {
            m_hand!.ScrollRect.OnEndDrag(pointer);
        }
    }

    protected override void Created()
    {
        m_card = Get<UiHandCard>()!;
        m_hand = Object.GetAbove<UiTowerScrollView>();
        EventManager.addEvent<string>(EventName.System_InterruptibleDrag, HandleInterrupt, m_eventList);
    }

    // The board may move below a finger that rests.
    protected override void LateUpdate()
    {
        if (m_isDragItem && m_eventData != null)
        {
            Follow(m_eventData);
        }
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void Follow(PointerEvent pointer)
    {
        var panel = m_hand!.Object;
        var finger = pointer.Camera.ToWorld(pointer.Position);
        m_hand.MoveHeld(finger, pointer.IsMouse ? finger : panel.ToWorldPoint(panel.ToLocal(finger) + s_fixedDragOffset));
    }

    private void HandleInterrupt(string key)
    {
        if (m_eventData is not { } pointer || !string.IsNullOrEmpty(key))
        {
            return;
        }
        m_eventData = null;
        if (m_isDragItem)
        {
            m_hand!.PutBack();
        }
        else
        {
            m_hand!.ScrollRect.OnEndDrag(pointer);
        }
    }
}
