/*
 * Works out one hit in the constructor: critical bonus, then damage increase, then reduction, then
 * a floor of 1 and rounding. Each stage stays in its own field, from which CalculateDamage takes
 * the result and FightLog the explanation. A dodged hit stops after the two rolls, so its later
 * fields keep their defaults.
 */
namespace Game;

/// <summary>One roll of a hit, step by step, so that the log can tell how its damage came about.</summary>
internal readonly struct DamageRoll
{
    private static readonly BigNumber m_leastDamage = BigNumber.FromDouble(1);

    public readonly BigNumber Attack;
    public readonly float CritRate;
    public readonly float CritRoll;
    public readonly bool IsCritical;
    public readonly float CritDamage;
    public readonly float Dodge;
    public readonly float DodgeRoll;
    public readonly BigNumber AfterCrit;
    public readonly float SelfIncrease;
    public readonly float DebuffIncrease;
    public readonly BigNumber AfterIncrease;
    public readonly float Reduction;
    public readonly BigNumber AfterReduction;
    public readonly BigNumber Final;

    public DamageRoll(UnitAttributes attacker, BigNumber attack, UnitAttributes defender, DamageCalcContext? calc)
    {
        Attack = attack;
        CritRate = attacker.CritRate + (calc?.CritChanceBonus ?? 0);
        Dodge = defender.Dodge;
        // Always both, so that a seeded battle rolls the same whatever the units can do.
        CritRoll = Chance.Rules.Roll();
        DodgeRoll = Chance.Rules.Roll();
        // Strictly below: a roll equal to the rate is no critical hit.
        IsCritical = CritRoll < CritRate;
        if (IsDodged)
        {
            return;
        }
        CritDamage = attacker.CritDamage;
        // With CritDamage 0.5 and a bonus of 0.2, an attack of 100 becomes 170.
        AfterCrit = IsCritical ? attack * (CritDamage + 1 + (calc?.CritDamageBonus ?? 0)) : attack;
        SelfIncrease = attacker.DamageIncrease;
        DebuffIncrease = defender.m_debuff.GetDamageModifier(attacker);
        AfterIncrease = AfterCrit * IncreaseFactor;
        Reduction = defender.DamageReduction;
        AfterReduction = AfterIncrease * (1 - Reduction);
        // A reduction of 1 or more would leave nothing or less, so the floor lifts it to 1.
        Final = BigNumber.Max(AfterReduction, m_leastDamage).RoundNormal();
    }

    public bool IsDodged => DodgeRoll < Dodge;

    /// <summary>
    /// Both increases add up: 0.2 and 0.3 give 1.5, not 1.56.
    /// </summary>
    public float IncreaseFactor => DebuffIncrease + (SelfIncrease + 1);
}
