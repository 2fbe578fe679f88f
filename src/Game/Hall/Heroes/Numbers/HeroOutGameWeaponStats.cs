/*
 * Reads the range from the equipped weapon, 0 without one, and rounds it only for display and the
 * log.
 */
using System.Globalization;

namespace Game;

/// <summary>How far a hero will reach: as far as his weapon.</summary>
public static class HeroOutGameWeaponStats
{
    public static float GetAttackRange()
    {
        var weapon = InventoryManager.Instance.GetWeapon();
        var range = weapon?.Range ?? 0;
        ZyLog.Log(LogModule.Tmp, $"[heroinfo] 攻击范围计算 | 武器攻击范围={Rounded(range):0} weaponAtkType={weapon?.WeaponAtkType ?? 0}", "yellow");
        return range;
    }

    public static string FormatAttackRangeText() => Rounded(GetAttackRange()).ToString("0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Halves go away from zero: 2.5 shows as 3, where MathF.Round by default gives 2.
    /// </summary>
    private static float Rounded(float range) => MathF.Round(range, MidpointRounding.AwayFromZero);
}
