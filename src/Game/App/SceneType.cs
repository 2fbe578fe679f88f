namespace Game;

/// <summary>Where the player is.</summary>
public enum SceneType
{
    Loading = 0,
    Hall = 1,
    Game = 2,
}
