namespace Game;

/// <summary>How often a hero will hit critically: no hero does by himself, only what he wears lets him.</summary>
public static class HeroOutGameCritRateCalculator
{
    public static string FormatCritRateText(int decimalPlaces) => PercentText.Of(CalculateCritRatePercent(), decimalPlaces);

    public static float CalculateCritRatePercent()
    {
        var boost = HeroOutGameBuffCollector.SumForHero<ICriticalModifier>(static buff => buff.ModifyCrit());
        var percent = boost * 100;
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 暴击率计算 | 暴击率提升%={boost:F4} | "
                + $"最终暴击率={percent:F0}%",
            "yellow");
        return percent;
    }
}
