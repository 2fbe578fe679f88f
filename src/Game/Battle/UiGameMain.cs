namespace Game;

/// <summary>The battle's main screen.</summary>
public sealed class UiGameMain : UiBase;
