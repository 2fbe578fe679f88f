namespace Game;

/// <summary>The numbers of a hero, in the order in which they are shown.</summary>
public enum HeroAttribute
{
    ATK = 1,
    ATKSpeed = 2,
    ATKRange = 3,
    Health = 4,

    /// <summary>What a critical hit adds.</summary>
    CHD = 5,

    /// <summary>How likely a critical hit is.</summary>
    CHR = 6,
}
