using System.Numerics;

namespace Game;

/// <summary>
/// Holds marks on the interface that stand over places of the board. They are placed once; when the camera moves on, all of them move
/// with the board.
/// </summary>
public sealed class EffectTextRootCameraOffset : Component
{
    private readonly EventManager.EventHandlerList m_eventList = [];
    private Vector2 m_initialLocalPosition;

    // From the middle of the board to this object. Without it, it is measured in the next frame.
    private Vector2? m_base;

    public void RequestRebase() => m_base = null;

    public void ResetRootPosition()
    {
        Object.Position = m_initialLocalPosition;
        RequestRebase();
    }

    protected override void Created() => m_initialLocalPosition = Object.Position;

    protected override void Enabled()
    {
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, (_, _) => ResetRootPosition(), m_eventList);
        EventManager.addEvent(EventName.System_LeaveGame, ResetRootPosition, m_eventList);
        EventManager.addEvent(EventName.Battle_Camera_Adapt_Changed, RequestRebase, m_eventList);
        EventManager.addEvent(EventName.Game_Enter_Animation_End, RequestRebase, m_eventList);
        ResetRootPosition();
    }

    protected override void Disabled() => m_eventList.RemoveAll();

    protected override void LateUpdate()
    {
        if (PositionTools.MainCamera != null)
        {
            var anchor = Object.Parent!.ToLocal(PositionTools.WorldPointToUiPoint(Vector2.Zero));
            m_base ??= Object.Position - anchor;
            Object.Position = m_base.Value + anchor;
        }
    }
}
