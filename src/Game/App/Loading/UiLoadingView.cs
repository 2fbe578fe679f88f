namespace Game;

/// <summary>A window for the time of loading, which only shows what its template holds.</summary>
public sealed class UiLoadingView : UiBase;
