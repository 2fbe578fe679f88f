/*
 * Turns the unit's attack into hits on a target. CalculateAttackValue joins base stats, bonuses,
 * buffs and the optional context; CalculateDamage feeds the result to a DamageRoll and returns the
 * hit without touching the defender's health. StrikeRepeatedly does this once per strike, lets
 * OnHit alter each hit and then hands over the whole list.
 */
using System.Numerics;

namespace Game;

// How hard it hits.
public sealed partial class UnitAttributes
{
    public BigNumber Attack => GetAttack(null);

    public BigNumber GetAttack(DamageCalcContext? calcContext) => CalculateAttackValue(calcContext).Final;

    public AttackValue CalculateAttackValue(DamageCalcContext? calcContext)
    {
        var points = m_baseStats.Attack + BigNumber.FromDouble(m_buff.GetAttackBase() + (calcContext?.AttackBase ?? 0));
        var modifier = m_buff.GetAttackModifierFactor() * (1 + m_bonusStats.AttackModifier) * (1 + (calcContext?.AttackModifier ?? 0));
        // Account level and factor buffs add up: 0.1 and 0.2 give 1.3. The modifiers above
        // multiply instead.
        var factor = AccountLevelModifier + (1 + m_buff.GetAttackFactorModifiers());
        var reducer = m_bonusStats.DamageReducer * (calcContext?.DamageMultiplier ?? 1);
        return new AttackValue(points, modifier, factor, reducer);
    }

    /// <summary>All strikes of one attack land together.</summary>
    /// <param name="blows">Filled anew; the caller keeps it from one attack to the next.</param>
    public void StrikeRepeatedly(IDamageable target, List<DamageStruct> blows)
    {
        blows.Clear();
        var defender = target.GetUnit();
        // Read once as the start value, because each read of AttackRepeatCount rolls the dice
        // again.
        for (var left = AttackRepeatCount; left > 0; left--)
        {
            var damage = CalculateDamage(defender, AbnormalState.None);
            OnHit(this, defender, ref damage);
            blows.Add(damage);
        }
        target.TakeDamage(this, blows);
    }

    /// <summary>Rolls one hit against somebody, who has not taken it yet.</summary>
    public DamageStruct CalculateDamage(UnitAttributes defender, AbnormalState cause, DamageCalcContext? calc = null)
    {
        // Counts dodged hits too.
        AttacksMade++;
        if (GlobalData.Instance.GodMode && defender.Type == UnitType.Enemy)
        {
            FightLog.GodMode(this, defender, cause);
            // Returns before any roll, so this path uses up no random numbers.
            return new DamageStruct(defender.CurHealthBig, false, Type, cause, Vector2.Zero);
        }
        var attack = CalculateAttackValue(calc);
        FightLog.Attack(this, defender, attack, calc);
        DamageRoll roll = new(this, attack.Final, defender, calc);
        if (roll.IsDodged)
        {
            FightLog.Dodge(this, defender, roll, cause);
        }
        else
        {
            CriticalHits += roll.IsCritical ? 1 : 0;
            FightLog.Roll(this, defender, roll, cause);
        }
        // A dodged hit can still carry IsCritical, though CriticalHits did not count it.
        return new DamageStruct(roll.Final, roll.IsCritical, Type, cause, Vector2.Zero);
    }
}
