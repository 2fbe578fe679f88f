namespace Engine;

/// <summary>Something met on a way, and how far the mover has come by then: 0 when they touched from the beginning.</summary>
public readonly record struct Encounter(Collider Collider, float Distance);
