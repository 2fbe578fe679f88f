namespace Game;

/// <summary>The user agreement.</summary>
public sealed class UiServiceTerm : UiTermText;
