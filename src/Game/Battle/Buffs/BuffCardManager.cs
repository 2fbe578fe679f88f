namespace Game;

/// <summary>The orders that the player holds in his hand and that help the monsters until he plays them.</summary>
public sealed class BuffCardManager : Manager<BuffCardManager>;
