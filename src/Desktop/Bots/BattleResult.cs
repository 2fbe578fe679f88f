namespace Desktop.Bots;

/// <summary>How a bot's battle went.</summary>
internal sealed record BattleResult
{
    public required BattleOrder Order { get; init; }

    public bool IsWon { get; init; }

    /// <summary>Neither won nor lost after a long time.</summary>
    public bool IsStuck { get; init; }

    /// <summary>The last one that has begun.</summary>
    public int Wave { get; init; }

    /// <summary>Of the battle's own time.</summary>
    public double Seconds { get; init; }

    public double RealSeconds { get; init; }

    /// <summary>Monsters at once.</summary>
    public int Peak { get; init; }

    /// <summary>How far each wave has come: 0 where towers may stand, 1 where the last ones stand before the Dewstone.</summary>
    public float[] Advances { get; init; } = [];

    /// <summary>The kinds that the player has brought, each with its rarity.</summary>
    public Dictionary<string, int> Towers { get; init; } = [];

    /// <summary>What each kind, and the hero, has taken off the monsters' health.</summary>
    public Dictionary<string, double> Damage { get; init; } = [];

    /// <summary>Boosts by their numbers, behind the tower that they are for.</summary>
    public List<string> Picked { get; init; } = [];

    /// <summary>Those that were offered beside them.</summary>
    public List<string> Refused { get; init; } = [];

    /// <summary>The first errors of the log.</summary>
    public List<string> Problems { get; init; } = [];
}
