using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>A finger on the screen during this frame, in pixels of the game's frame.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, TouchPhase Phase);
