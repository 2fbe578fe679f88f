using System.Numerics;

namespace Engine;

/// <summary>
/// One finger or the mouse, from its press to its release. Positions are pixels of the game's frame, y upwards. The same object
/// serves all events of a press and may be handed on to other handlers.
/// </summary>
public sealed class PointerEvent
{
    internal SceneObject? Pressed;
    internal SceneObject? Clickable;
    internal SceneObject? Dragged;

    /// <summary>0 is the mouse, fingers count from 1.</summary>
    public int Pointer { get; internal set; }

    public bool IsMouse => Pointer == 0;

    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The camera of the canvas that was pressed.</summary>
    public Camera Camera { get; internal set; } = null!;

    /// <summary>What the press hit first.</summary>
    public Graphic? Hit { get; internal set; }

    public bool IsDragging { get; internal set; }
}
