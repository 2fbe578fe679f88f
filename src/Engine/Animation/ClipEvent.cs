namespace Engine;

/// <summary>Something that happens at a moment of a clip, from 0 to 1: a hit, a step, the end.</summary>
public readonly record struct ClipEvent(float At, string Name, int Number);
