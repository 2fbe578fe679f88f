namespace Game;

/// <summary>An item's extra effect and its value.</summary>
public record struct BuffExtra(int buffID, int value, bool isModifier);
