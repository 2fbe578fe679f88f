/*
 * Turns SDL's gamepad events into stick events. InputReader hands Read the events it has no case
 * for, and Move keeps the position and posts it. The pads share one position, so the last one
 * moved decides.
 */
using System.Numerics;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>The left stick of any game pad that is plugged in. It moves the hero like the keys.</summary>
internal sealed unsafe class GamePad
{
    /// <summary>A stick that nobody touches is never quite in the middle.</summary>
    private const float DeadPart = 0.3f;

    private Vector2 _stick;

    public void Read(in SDL_Event happened, InputState input)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // SDL reports the axes of a pad only while it is open.
                SDL_OpenGamepad(happened.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                SDL_CloseGamepad(SDL_GetGamepadFromID(happened.gdevice.which));
                // A pad that is gone sends no centring motion, so the stick would stay pushed
                // without this.
                Move(Vector2.Zero, input);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                var way = happened.gaxis.value / (float)short.MaxValue;
                switch ((SDL_GamepadAxis)happened.gaxis.axis)
                {
                    case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX:
                        // An event carries one axis; the other comes from the last position.
                        Move(_stick with { X = way }, input);
                        break;
                    case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                        // SDL counts downwards as positive, the game gets upwards as positive.
                        Move(_stick with { Y = -way }, input);
                        break;
                }
                break;
        }
    }

    private void Move(Vector2 stick, InputState input)
    {
        // The raw position is kept even in the dead part, so small pushes add up: X 0.2 with Y
        // 0.25 is 0.32 long and is posted unscaled.
        _stick = stick;
        input.Post(new InputEvent(InputKind.Stick, Position: stick.Length() < DeadPart ? Vector2.Zero : stick));
    }
}
