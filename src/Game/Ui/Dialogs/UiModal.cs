namespace Game;

/// <summary>A window that only shows what its template holds.</summary>
public sealed class UiModal : UiBase;
