/*
 * On a successful roll, an attack makes the other bowling towers within the attacker's range
 * attack as well; independently of that roll, the buff widens the splash and sets its base
 * percent.
 */
namespace Game;

/// <summary>Fellows within reach join in when it attacks, and its balls splash: the chance, and the part of the damage, both in percent.</summary>
public sealed class BowlingCooperativeAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackTrigger, ISplashRangeModifier, ISplashBasePercentModifier
{
    private const float _rangeBonus = 1;

    private readonly float _cooperativeChance = NormalizePercent(floats[0]);
    private readonly float _rangeDamage = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAttack(UnitAttributes attacker)
    {
        var chance = _cooperativeChance;
        foreach (var buff in attacker.GetBuffController().With<ICooperativeChanceModifier>())
        {
            // Bonuses are added to the chance, so 0.3 and 0.2 make 0.5; the sum is clamped to 0 to
            // 1 only at the roll.
            chance += buff.GetCooperativeChanceBonus();
        }
        if (!RandomProc(Math.Clamp(chance, 0, 1)) || m_ownerTransform?.Get<TowerBase>() is not { } tower)
        {
            return;
        }
        foreach (var near in TowerManager.Instance.GetTowerListWithinRange(tower.Object.WorldPosition, attacker.AttackRange))
        {
            // The tower must not answer its own call. Towers of other kinds become null in the
            // cast and are skipped.
            if (near != tower)
            {
                (near as TowerBowling)?.TriggerCooperativeAttack();
            }
        }
    }

    public float GetSplashRangeBonus() => _rangeBonus;

    /// <summary>
    /// Replaces the percent handed in and does not build on it.
    /// </summary>
    public float ModifySplashBasePercent(float currentPercent) => _rangeDamage;
}
