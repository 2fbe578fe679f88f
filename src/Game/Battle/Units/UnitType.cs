namespace Game;

/// <summary>What a fighter is.</summary>
public enum UnitType
{
    Tower = 0,
    Enemy = 1,
    Hero = 2,

    /// <summary>Damage that nobody on the board has dealt.</summary>
    Other = 3,
}
