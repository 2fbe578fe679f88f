namespace Game;

/// <summary>A window for the time of a reload, which only shows what its template holds.</summary>
public sealed class UiReload : UiBase;
