namespace Game;

/// <summary>The bag of earlier versions, which is empty now.</summary>
public sealed class UiBag : UiBase;
