namespace Game;

/// <summary>What one hit counts differently from the attacker's plain attack. The defaults change nothing.</summary>
public sealed class DamageCalcContext
{
    /// <summary>Points added before all factors.</summary>
    public float AttackBase;

    /// <summary>A fraction: 0.1 makes the attack a tenth stronger.</summary>
    public float AttackModifier;

    public float DamageMultiplier = 1;
    public float CritChanceBonus;
    public float CritDamageBonus;
}
