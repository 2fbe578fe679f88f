namespace Game;

/// <summary>The player's talents.</summary>
public sealed class AbilityManager
{
    private readonly List<BuffBase> m_abilityBuffs = [];

    public static AbilityManager Instance { get; } = new();

    /// <summary>What the talents bring into a battle.</summary>
    public List<BuffBase> GetAbilityBuffs() => m_abilityBuffs;
}
