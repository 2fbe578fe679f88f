namespace Game;

/// <summary>Which stuns are stronger than others, and how soon the next one works.</summary>
public static class StunRuleConfig
{
    public const int DefaultPriority = 1;

    /// <summary>The hero's last cry is stronger than any hit.</summary>
    public const int FullScreenPriority = 2;

    /// <summary>Seconds.</summary>
    public const float DefaultImmunityDuration = 0.2f;
}
