namespace Game;

/// <summary>What the elemental tower attacks with.</summary>
public enum ElementalTowerElement
{
    Empty = -1,
    Fire = 0,
    Ice = 1,
}
