namespace Game;

/// <summary>The parts of a hero's speed; the boost is a fraction.</summary>
public readonly record struct HeroOutGameAttackSpeedBreakdown(float WeaponAttackInterval, float HeroAttackSpeedBoostPercent, float AttacksPerSecond);

/// <summary>How often a hero will strike in a second. The weapon decides, and what makes its bearer faster.</summary>
public static class HeroOutGameAttackSpeedCalculator
{
    public static float CalculateAttacksPerSecond() => CalculateBreakdown().AttacksPerSecond;

    /// <summary>1 where the numbers make no sense, as without a weapon.</summary>
    public static float CalculateAttacksPerSecond(float weaponAttackInterval, float heroAttackSpeedBoostPercent) =>
        AdjustedInterval(weaponAttackInterval, heroAttackSpeedBoostPercent) is var interval and > 0 ? 1 / interval : 1;

    public static string FormatAttacksPerSecondText(float attacksPerSecond) => attacksPerSecond.ToString("F1");

    public static HeroOutGameAttackSpeedBreakdown CalculateBreakdown()
    {
        var interval = InventoryManager.Instance.GetWeapon()?.AttackInterval ?? 0;
        var boost = HeroOutGameBuffCollector.SumForHero<IAttackSpeedModifier>(static buff => buff.ModifyAttackSpeed());
        var adjusted = AdjustedInterval(interval, boost);
        HeroOutGameAttackSpeedBreakdown parts = new(interval, boost, CalculateAttacksPerSecond(interval, boost));
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 攻速计算 | 武器攻击间隔={interval:F4} | 乘区={1 + boost:F4}(英雄攻击速度增加%={boost:F4}) | "
                + $"调整后间隔={adjusted:F4} | 最终攻速={parts.AttacksPerSecond:F1} [验算={(adjusted > 0 ? 1 / adjusted : 1):F1}]",
            "yellow");
        return parts;
    }

    private static float AdjustedInterval(float interval, float boost) => interval <= 0 || boost <= -1 ? 0 : interval / (1 + boost);
}
