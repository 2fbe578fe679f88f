using System.Numerics;

namespace Game;

// How hard it hits.
public sealed partial class UnitAttributes
{
    private const float LeastDamage = 1;

    public BigNumber Attack => GetAttack(null);

    public BigNumber GetAttack(DamageCalcContext? calcContext)
    {
        var points = m_baseStats.Attack + BigNumber.FromDouble(m_buff.GetAttackBase() + (calcContext?.AttackBase ?? 0));
        var modifier = m_buff.GetAttackModifierFactor() * (1 + m_bonusStats.AttackModifier) * (1 + (calcContext?.AttackModifier ?? 0));
        var factor = m_accountLevelModifier + (1 + m_buff.GetAttackFactorModifiers());
        var reducer = m_bonusStats.DamageReducer * (calcContext?.DamageMultiplier ?? 1);
        return (points * modifier * factor * reducer).RoundNormal();
    }

    /// <summary>Rolls one hit against somebody, who has not taken it yet.</summary>
    public DamageStruct CalculateDamage(UnitAttributes defender, AbnormalState cause, DamageCalcContext? calc)
    {
        AttacksMade++;
        if (GlobalData.Instance.GodMode && defender.Type == UnitType.Enemy)
        {
            return new DamageStruct(defender.CurHealthBig, false, Type, cause, Vector2.Zero);
        }
        var isCritical = Random.Shared.NextSingle() < CritRate + (calc?.CritChanceBonus ?? 0);
        var isDodged = Random.Shared.NextSingle() < defender.Dodge;
        if (isDodged)
        {
            return new DamageStruct(BigNumber.Zero, isCritical, Type, cause, Vector2.Zero);
        }
        var amount = GetAttack(calc);
        if (isCritical)
        {
            CriticalHits++;
            amount *= CritDamage + 1 + (calc?.CritDamageBonus ?? 0);
        }
        amount *= defender.m_debuff.GetDamageModifier(this) + (DamageIncrease + 1);
        amount *= 1 - defender.DamageReduction;
        if (amount < BigNumber.FromDouble(LeastDamage))
        {
            amount = BigNumber.FromDouble(LeastDamage);
        }
        return new DamageStruct(amount.RoundNormal(), isCritical, Type, cause, Vector2.Zero);
    }
}
