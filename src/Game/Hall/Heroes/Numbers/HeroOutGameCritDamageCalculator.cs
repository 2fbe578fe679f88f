namespace Game;

/// <summary>What a critical hit adds. Base and sum are in percent, the boost is a fraction.</summary>
public readonly record struct HeroOutGameCritDamageBreakdown(float BaseCritDamagePercent, float CritDamageBoostPercent, float FinalCritDamagePercent);

/// <summary>What a critical hit of a hero will add to a plain one.</summary>
public static class HeroOutGameCritDamageCalculator
{
    public static float CalculateCritDamagePercent(int heroId) => CalculateBreakdown(heroId).FinalCritDamagePercent;

    public static string FormatCritDamageText(int heroId, int decimalPlaces) => PercentText.Of(CalculateCritDamagePercent(heroId), decimalPlaces);

    public static HeroOutGameCritDamageBreakdown CalculateBreakdown(int heroId)
    {
        float basis = HeroRaise.GetRole(heroId)?.CriticalDamage ?? 0;
        var boost = HeroOutGameBuffCollector.SumForHero<ICriticalDamageModifier>(static buff => buff.ModifyCritDamage());
        HeroOutGameCritDamageBreakdown parts = new(basis, boost, basis + boost * 100);
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 暴击伤害计算 heroId={heroId} | 基础暴击伤害={basis:F2}% | 暴击伤害提升%={boost:F4} | "
                + $"最终暴击伤害={parts.FinalCritDamagePercent:F0}% [验算={MathF.Round(basis + boost * 100, MidpointRounding.AwayFromZero):F0}%]",
            "yellow");
        return parts;
    }
}
