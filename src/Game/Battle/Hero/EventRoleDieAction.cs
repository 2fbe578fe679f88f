namespace Game;

/// <summary>What the hero's defeat does to the monsters.</summary>
[Flags]
public enum EventRoleDieAction
{
    /// <summary>Its argument is the time in seconds.</summary>
    Stun_All = 1,

    Destroy_All = 2,
}
