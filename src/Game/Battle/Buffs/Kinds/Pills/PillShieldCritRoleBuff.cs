/*
 * Works out the hero's critical bonuses anew at each question, from the rules on the pill towers
 * and his strongest pill shield, and stores nothing.
 */
namespace Game;

/// <summary>Gives the hero the critical hits that his pill shield is strong enough for.</summary>
public sealed class PillShieldCritRoleBuff() : BuffBase("", BuffTargetType.Role, []), ICriticalModifier, ICriticalDamageModifier
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public float ModifyCrit() => ResolveCritBonus(static rule => rule.CritChanceBonus);

    public float ModifyCritDamage() => ResolveCritBonus(static rule => rule.CritDamageBonus);

    private static float ResolveCritBonus(Func<IPillShieldCritRule, float> bonusOf)
    {
        var shield = PillTowers.StrongestShield;
        var bonus = 0f;
        foreach (var rule in PillTowers.Collect<IPillShieldCritRule>())
        {
            // The shield must be above the threshold, not equal to it. Bonuses don't add up: 0.1
            // and 0.2 give 0.2.
            bonus = shield > BigNumber.FromDouble(rule.ShieldAmountThreshold) ? Math.Max(bonus, bonusOf(rule)) : bonus;
        }
        return bonus;
    }
}
