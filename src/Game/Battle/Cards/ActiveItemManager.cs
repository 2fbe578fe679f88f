namespace Game;

/// <summary>Does what the item cards say.</summary>
public sealed class ActiveItemManager : Manager<ActiveItemManager>;
