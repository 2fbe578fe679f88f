namespace Game;

/// <summary>The privacy policy.</summary>
public sealed class UiHideTerm : UiTermText;
