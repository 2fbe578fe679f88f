using System.Numerics;

namespace Game;

/// <summary>Where the player wants the hero to go: by keys, or else by the stick on the screen.</summary>
public static class InputManager
{
    /// <summary>Set by the stick while it is held.</summary>
    public static Vector2 JoyStick { get; set; }

    /// <summary>Only the direction counts. Zero while he shall stand.</summary>
    public static Vector2 GetJoyStickVector()
    {
        var input = World.Current.Input;
        Vector2 keys = new(input.Horizontal, input.Vertical);
        return keys != Vector2.Zero ? keys : JoyStick;
    }
}
