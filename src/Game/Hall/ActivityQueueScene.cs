namespace Game;

/// <summary>How the player came into the hall.</summary>
public enum ActivityQueueScene
{
    FirstLogin = 1,
    Battle2HallMain = 2,
}
