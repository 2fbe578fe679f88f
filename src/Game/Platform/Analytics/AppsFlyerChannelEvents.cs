namespace Game;

/// <summary>Tells the service that measures advertisements what the players they brought achieve.</summary>
public static class AppsFlyerChannelEvents
{
    /// <summary>Takes an event's name, its value's name and the value. An edition without such a service has none.</summary>
    public static Action<string, string, int>? Report { get; set; }

    public static void LevelAchieved(int level)
    {
        if (level > 0)
        {
            Report?.Invoke("af_level_achieved", "level", level);
        }
    }
}
