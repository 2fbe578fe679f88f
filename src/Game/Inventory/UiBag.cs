namespace Game;

/// <summary>A screen without anything of its own. <see cref="UiInventory"/> shows what the player has in his bag.</summary>
public sealed class UiBag : UiBase;
