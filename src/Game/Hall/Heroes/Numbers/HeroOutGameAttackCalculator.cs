/*
 * Works out a hero's attack outside battle and keeps each part of the sum beside the result.
 * CalculateBreakdown starts from the level bonus, lets AccumulateBuff sort each buff from
 * HeroOutGameBuffCollector into one field, then multiplies the base by two factors and logs the
 * whole sum. The hero's id decides only the level bonus; the base comes from flat buffs alone, so
 * without them the attack is 0. Nothing is kept between calls, so each call gathers the buffs
 * anew.
 */
namespace Game;

/// <summary>The parts of a hero's attack. Names with Percent hold fractions.</summary>
public record struct HeroOutGameAttackBreakdown
{
    public float WeaponAttack;
    public float HeroAttackBoost;

    /// <summary>Always 0: nothing makes weapons grow for good.</summary>
    public float PermanentWeaponGrowthPercent;

    public float TalentHeroAttackBoostPercent;
    public float TalentMeleeWeaponAttackBoostPercent;
    public float TalentRangedWeaponAttackBoostPercent;
    public float TalentAllAttackBoostPercent;
    public float HeroAttackBoostPercent;
    public float AllAttackBoostPercent;
    public float LevelAttackBoostPercent;
    public BigNumber FinalAttack;

    /// <summary>
    /// CalculateBreakdown fills at most one of the two, since a weapon has a single type; adding
    /// them spares a choice.
    /// </summary>
    public readonly float TalentWeaponTypeAttackBoostPercentSum => TalentMeleeWeaponAttackBoostPercent + TalentRangedWeaponAttackBoostPercent;
}

/// <summary>How hard a hero will hit in his next battle. Talents for one sort of weapon multiply with all other boosts, which add up.</summary>
public static class HeroOutGameAttackCalculator
{
    public const int MeleeWeaponAtkType = 1;
    public const int RangedWeaponAtkType = 2;

    public static BigNumber CalculateAttack(int heroId) => CalculateBreakdown(heroId).FinalAttack;

    public static string FormatAttackText(int heroId) => CalculateAttack(heroId).ToPlainIntegerString();

    public static HeroOutGameAttackBreakdown CalculateBreakdown(int heroId)
    {
        // Without a weapon the type is 0, which matches neither constant, so talents for a sort of
        // weapon then count for nothing.
        var weaponAtkType = InventoryManager.Instance.GetWeapon()?.WeaponAtkType ?? 0;
        // Stays 0 below level 2, also for a hero not yet won. Rarity 2 at level 3 gives 0.2 * 2 =
        // 0.4.
        HeroOutGameAttackBreakdown parts = new() { LevelAttackBoostPercent = HeroRaise.GetLevelBonusRate(heroId) };
        foreach (var source in HeroOutGameBuffCollector.Collect())
        {
            AccumulateBuff(source, weaponAtkType, ref parts);
        }
        var baseAttack = parts.WeaponAttack + parts.HeroAttackBoost;
        // Say the weapon gives 100, other flat buffs 20, a melee talent 0.1, the levels 0.4 and a
        // boost for all 0.1: 1.1 * 120 * 1.5 = 198. Moving a part from one factor to the other
        // changes the result.
        var weaponFactor = 1.0 + parts.PermanentWeaponGrowthPercent + parts.TalentWeaponTypeAttackBoostPercentSum;
        var boostFactor = 1.0 + parts.HeroAttackBoostPercent + parts.AllAttackBoostPercent + parts.LevelAttackBoostPercent
            + parts.TalentHeroAttackBoostPercent + parts.TalentAllAttackBoostPercent;
        var attack = weaponFactor * baseAttack * boostFactor;
        parts.FinalAttack = BigNumber.FromDouble(attack).RoundNormal();
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 攻击力计算 heroId={heroId} level={HeroManager.Instance.GetHeroInfo(heroId).level} rarity={HeroRaise.GetRarity(heroId)} "
                + $"weaponAtkType={weaponAtkType} | "
                + $"武器攻击力={parts.WeaponAttack:F2} 英雄攻击力提升={parts.HeroAttackBoost:F2} 基础值={baseAttack:F2} | "
                + $"第一乘区={weaponFactor:F2}(永久成长武器%={parts.PermanentWeaponGrowthPercent:F4} "
                + $"天赋近战武器%={parts.TalentMeleeWeaponAttackBoostPercent:F4} 天赋远程武器%={parts.TalentRangedWeaponAttackBoostPercent:F4}) | "
                + $"第二乘区={boostFactor:F2}(装备英雄攻击力%={parts.HeroAttackBoostPercent:F4} 装备所有攻击力%={parts.AllAttackBoostPercent:F4} "
                + $"天赋英雄攻击力%={parts.TalentHeroAttackBoostPercent:F4} 天赋所有攻击力%={parts.TalentAllAttackBoostPercent:F4} "
                + $"局外等级加成%={parts.LevelAttackBoostPercent:F4}) | "
                + $"最终攻击力={parts.FinalAttack.ToPlainIntegerString()} [验算={Math.Round(attack, MidpointRounding.AwayFromZero):0}]",
            "yellow");
        return parts;
    }

    /// <summary>
    /// Takes the parts by ref because they are a struct: additions to a copy would be lost. The
    /// order of the cases matters, as the first match wins and the later ones are wider.
    /// </summary>
    private static void AccumulateBuff(HeroOutGameBuffSource source, int weaponAtkType, ref HeroOutGameAttackBreakdown parts)
    {
        // The collector has already dropped buffs that leave the hero out, so whatever is not for
        // both hero and towers goes to the hero's own sums.
        var isForAll = source.Buff.TargetType == BuffTargetType.RoleAndTower;
        switch (source.Buff)
        {
            case AttackBaseBuff buff when source.FromWeapon:
                parts.WeaponAttack += buff.AttackBase();
                break;
            case AttackBaseBuff buff:
                parts.HeroAttackBoost += buff.AttackBase();
                break;
            case AttackBoostByWeaponAtkTypeBuff buff when source.FromTalent && weaponAtkType == MeleeWeaponAtkType:
                parts.TalentMeleeWeaponAttackBoostPercent += buff.ModifyAttackWith(weaponAtkType);
                break;
            case AttackBoostByWeaponAtkTypeBuff buff when source.FromTalent && weaponAtkType == RangedWeaponAtkType:
                parts.TalentRangedWeaponAttackBoostPercent += buff.ModifyAttackWith(weaponAtkType);
                break;
            // Drops talents for another sort of weapon and such buffs from equipment or statue. It
            // must stand before the IAttackModifier cases, so that none of these can be counted
            // there as a general boost.
            case AttackBoostByWeaponAtkTypeBuff:
                break;
            case IAttackModifier buff when source.FromTalent && isForAll:
                parts.TalentAllAttackBoostPercent += buff.ModifyAttack();
                break;
            case IAttackModifier buff when source.FromTalent:
                parts.TalentHeroAttackBoostPercent += buff.ModifyAttack();
                break;
            case IAttackModifier buff when isForAll:
                parts.AllAttackBoostPercent += buff.ModifyAttack();
                break;
            case IAttackModifier buff:
                parts.HeroAttackBoostPercent += buff.ModifyAttack();
                break;
        }
    }
}
