namespace Game;

/// <summary>The services whose accounts can log in to the game.</summary>
public enum LoginProvider
{
    Unknown = 0,
    Google = 1,
    Apple = 2,
    Bazaar = 3,
    TapTap = 4,
}
