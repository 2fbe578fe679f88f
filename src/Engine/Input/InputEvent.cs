using System.Numerics;

namespace Engine;

public enum InputKind
{
    /// <summary>A pointer went down, moved or went up. Pointer 0 is the mouse, fingers count from 1.</summary>
    PointerDown, PointerMove, PointerUp, PointerCancel,
    Wheel,
    /// <summary>The stick of a game pad stands here now, as far as 1 from the middle.</summary>
    Stick,
    KeyDown, KeyUp,
    /// <summary>Finished text from the keyboard or an input method.</summary>
    Text,
    /// <summary>Text still being composed; it replaces the last one.</summary>
    Composing,
}

/// <summary>One thing the player did. The window and the tests post the same events.</summary>
public readonly record struct InputEvent(
    InputKind Kind,
    int Pointer = 0,
    Vector2 Position = default,
    Key Key = Key.None,
    string Text = "",
    int Caret = 0,
    KeyModifiers Modifiers = KeyModifiers.None);

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4 }
