namespace Game;

public enum BattleCameraFollowMode
{
    Instant = 0,
    SmoothDamp = 1,
    Lerp = 2,

    /// <summary>Stands still until the hero nears the edge.</summary>
    DeadZone = 3,
}
