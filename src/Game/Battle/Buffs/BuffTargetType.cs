namespace Game;

/// <summary>For whom a buff is, as bits; a controller serves one of them.</summary>
[Flags]
public enum BuffTargetType
{
    None = 0,
    Role = 1,

    /// <summary>Towers of the buff's own kind.</summary>
    Tower = 2,

    /// <summary>The hero and every tower.</summary>
    RoleAndTower = Role | Tower,

    Enemy = 4,
    AllTower = 8,
    Other = 16,

    /// <summary>Held by the battle, not by a unit.</summary>
    Passive = 32,

    /// <summary>The same, and in force once for all towers of a kind.</summary>
    GlobalUnique = 64,
}
