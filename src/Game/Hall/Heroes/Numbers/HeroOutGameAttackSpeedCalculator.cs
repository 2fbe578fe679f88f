namespace Game;

/// <summary>How often a hero will strike in a second. The weapon decides, and what makes its bearer faster.</summary>
public static class HeroOutGameAttackSpeedCalculator
{
    public static string FormatAttacksPerSecondText(float attacksPerSecond) => attacksPerSecond.ToString("F1");

    /// <summary>1 where the numbers make no sense, as without a weapon.</summary>
    public static float CalculateAttacksPerSecond()
    {
        var interval = InventoryManager.Instance.GetWeapon()?.AttackInterval ?? 0;
        var boost = HeroOutGameBuffCollector.SumForHero<IAttackSpeedModifier>(static buff => buff.ModifyAttackSpeed());
        var adjusted = interval <= 0 ? 0 : interval / (1 + boost);
        var attacksPerSecond = adjusted > 0 ? 1 / adjusted : 1;
        ZyLog.Log(
            LogModule.Tmp,
            $"[heroinfo] 攻速计算 | 武器攻击间隔={interval:F4} | 乘区={1 + boost:F4}(英雄攻击速度增加%={boost:F4}) | "
                + $"调整后间隔={adjusted:F4} | 最终攻速={attacksPerSecond:F1}",
            "yellow");
        return attacksPerSecond;
    }
}
