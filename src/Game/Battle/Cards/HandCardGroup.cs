namespace Game;

/// <summary>What lies together in the hand, from its beginning to its end.</summary>
public enum HandCardGroup
{
    /// <summary>Kinds that the player has brought along.</summary>
    EquippedTower = 0,

    SpecialTower = 1,

    /// <summary>Towers of the monsters' side.</summary>
    DebuffTower = 2,

    ActiveItem = 3,
    DebuffCard = 4,
}
