namespace Game;

/// <summary>How likely critical hits are. Base and sum are in percent, the boost is a fraction.</summary>
public readonly record struct HeroOutGameCritRateBreakdown(float BaseCritRatePercent, float CritRateBoostPercent, float FinalCritRatePercent);

/// <summary>How often a hero will hit critically: no hero does by himself, only what he wears lets him.</summary>
public static class HeroOutGameCritRateCalculator
{
    public const float BaseCritRatePercent = 0;

    public static float CalculateCritRatePercent() => CalculateBreakdown().FinalCritRatePercent;

    public static string FormatCritRateText(int decimalPlaces) => PercentText.Of(CalculateCritRatePercent(), decimalPlaces);

    public static HeroOutGameCritRateBreakdown CalculateBreakdown()
    {
        var boost = HeroOutGameBuffCollector.SumForHero<ICriticalModifier>(static buff => buff.ModifyCrit());
        HeroOutGameCritRateBreakdown parts = new(BaseCritRatePercent, boost, BaseCritRatePercent + boost * 100);
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 暴击率计算 | 基础暴击率={BaseCritRatePercent:F2}% | 暴击率提升%={boost:F4} | "
                + $"最终暴击率={parts.FinalCritRatePercent:F0}% [验算={MathF.Round(BaseCritRatePercent + boost * 100, MidpointRounding.AwayFromZero):F0}%]",
            "yellow");
        return parts;
    }
}
