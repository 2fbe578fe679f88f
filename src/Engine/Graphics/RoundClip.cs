namespace Engine;

/// <summary>A window with round corners, in pixels of the game's frame.</summary>
public readonly record struct RoundClip(Rect Area, float Radius);
