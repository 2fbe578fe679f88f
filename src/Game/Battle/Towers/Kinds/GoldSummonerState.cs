namespace Game;

public enum GoldSummonerState
{
    /// <summary>Waits for the hero.</summary>
    Active = 0,

    Reward = 1,

    /// <summary>Sleeps until there is room for it.</summary>
    Frozen = 2,

    /// <summary>Rests before it is active again.</summary>
    Cooldown = 3,
}
