/*
 * Works out a hero's health outside battle, with its parts kept for the log. CalculateBreakdown
 * takes the base from the hero's role and the bonus from his level, then adds the collected buffs
 * through AccumulateHealthBuff. Flat health joins the base, and all fractions add up in one
 * factor.
 */
namespace Game;

/// <summary>The parts of a hero's health. Names with Percent hold fractions.</summary>
public record struct HeroOutGameHealthBreakdown
{
    public float BaseHealth;
    public float HeroHealthBoost;
    public float HeroHealthBoostPercent;
    public float TalentHeroHealthBoostPercent;
    public float LevelHealthBoostPercent;
    public BigNumber FinalHealth;
}

/// <summary>How much health a hero will begin his next battle with.</summary>
public static class HeroOutGameHealthCalculator
{
    public static BigNumber CalculateMaxHealth(int heroId) => CalculateBreakdown(heroId).FinalHealth;

    public static string FormatHealthText(int heroId) => CalculateMaxHealth(heroId).ToPlainIntegerString();

    public static HeroOutGameHealthBreakdown CalculateBreakdown(int heroId)
    {
        HeroOutGameHealthBreakdown parts = new()
        {
            BaseHealth = HeroRaise.GetRole(heroId)?.Health ?? 0,
            LevelHealthBoostPercent = HeroRaise.GetLevelBonusRate(heroId),
        };
        // Only buffs for the hero alone count; those shared with towers are left out here, though
        // the attack includes them.
        foreach (var source in HeroOutGameBuffCollector.Collect().Where(static source => source.Buff.TargetType == BuffTargetType.Role))
        {
            AccumulateHealthBuff(source, ref parts);
        }
        var baseHealth = parts.BaseHealth + parts.HeroHealthBoost;
        // Base 200 with 50 flat, a boost of 0.2 and levels worth 0.3 gives 250 * 1.5 = 375.
        // Talents have no factor of their own, so their separate field serves only the breakdown.
        var factor = 1.0 + parts.HeroHealthBoostPercent + parts.LevelHealthBoostPercent + parts.TalentHeroHealthBoostPercent;
        parts.FinalHealth = BigNumber.FromDouble(factor * baseHealth).RoundNormal();
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 生命值计算 heroId={heroId} level={HeroManager.Instance.GetHeroInfo(heroId).level} rarity={HeroRaise.GetRarity(heroId)} | "
                + $"基础生命值={parts.BaseHealth:F2} 英雄生命值提升={parts.HeroHealthBoost:F2} 基础值={baseHealth:F2} | "
                + $"乘区={factor:F2}(英雄生命值%={parts.HeroHealthBoostPercent:F4} 局外等级加成%={parts.LevelHealthBoostPercent:F4} "
                + $"天赋英雄生命值%={parts.TalentHeroHealthBoostPercent:F4}) | "
                + $"最终生命值={parts.FinalHealth.ToPlainIntegerString()} [验算={Math.Round(baseHealth * factor, MidpointRounding.AwayFromZero):0}]",
            "yellow");
        return parts;
    }

    private static void AccumulateHealthBuff(HeroOutGameBuffSource source, ref HeroOutGameHealthBreakdown parts)
    {
        switch (source.Buff)
        {
            case IHealthBaseStat buff:
                parts.HeroHealthBoost += buff.HealthBase();
                break;
            // Reductions are left out of the sum. This case must stay above the IHealthModifier
            // ones, or a reduction that is also a modifier would be added there.
            case HealthReductionBuff:
                break;
            case IHealthModifier buff when source.FromTalent:
                parts.TalentHeroHealthBoostPercent += buff.ModifyMaxHealth();
                break;
            case IHealthModifier buff:
                parts.HeroHealthBoostPercent += buff.ModifyMaxHealth();
                break;
        }
    }
}
