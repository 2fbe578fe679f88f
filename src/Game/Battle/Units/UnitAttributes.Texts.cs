/*
 * Describes a unit as text, for log lines and for a full dump. GetUnitLogName gives the short name
 * that FightLog uses. ToString writes titled sections: base stats, bonuses, the final values
 * computed from them, shields, battle counters and buffs. It borrows FightLog's formatters for the
 * reasons, so both show modifier groups in the same form.
 */
using System.Text;

namespace Game;

// How it looks to developers.
public sealed partial class UnitAttributes
{
    public string LogName => GetUnitLogName(this);

    /// <summary>
    /// Static and open to null, because damage may have no attacker. A unit without a name shows
    /// its type twice, such as "Enemy(Enemy)".
    /// </summary>
    public static string GetUnitLogName(UnitAttributes? unit) =>
        unit == null ? "null" : $"{(unit.m_name.Length > 0 ? unit.m_name : unit.Type)}({unit.Type})";

    /// <summary>All its numbers, and where the most important ones come from.</summary>
    public override string ToString()
    {
        StringBuilder text = new();
        Section("===== UnitAttributes =====", m_name);
        Section("基础属性:", $"  Attack: {m_baseStats.Attack}", $"  AttackSpeed: {m_baseStats.AttackSpeed}",
            $"  AttackInterval: {m_baseStats.AttackInterval}", $"  MaxHealth: {m_baseStats.MaxHealthBig}", $"  MoveSpeed: {m_baseStats.MoveSpeed}",
            $"  AttackRange: {m_baseStats.AttackRange}");
        // These are bonuses and not totals: MaxHealth here is a fraction, so 0.2 stands for a
        // fifth more health.
        Section("\n加成属性:", $"  Attack: {m_bonusStats.AttackModifier}", $"  AttackSpeed: {m_bonusStats.AttackSpeed}",
            $"  MaxHealth: {m_bonusStats.HealthModifier}", $"  MoveSpeed: {m_bonusStats.MoveSpeed}", $"  Dodge: {m_bonusStats.Dodge}");
        // These properties are computed at each read. MoveSpeed can even log an error through
        // FightLog.TooSlow, so this dump is not free of side effects. AttackRepeatCount would not
        // belong here, as reading it rolls the dice.
        Section("\n最终属性:", $"  Level: {Level}", $"  Attack: {Attack}", $"  AttackSpeed: {AttackSpeed}", $"  AttackInterval: {AttackInterval}",
            $"  MaxHealth: {MaxHealthBig}", $"  CurHealth: {CurHealthBig}", $"  Shield: {ShieldBig}", $"  MoveSpeed: {MoveSpeed}",
            $"  Dodge: {Dodge}", $"  AttackRange: {AttackRange}", $"  Speed: {MoveSpeed}");
        Section("\n投射物:", $"  ProjectileCount: {ProjectileCount}", $"  ProjectileRange: {ProjectileRange}", $"  ProjectileSize: {ProjectileSize}",
            $"  ProjectileSpeedModifier: {ProjectileSpeedModifier}", $"  SplashRange: {SplashRange}", $"  SplashDamage: {SplashDamage}");
        Section("\n暴击 / 减伤:", $"  CritRate: {CritRate}", $"  CritDamage: {CritDamage}", $"  DamageReduction: {DamageReduction}");
        Section("\n其他:", $"  Type: {Type}", $"  LastDeathCause: {LastDeathCause}", $"  OwnerTransform: {OwnerTransform?.Name ?? "null"}");
        // Lists spent shields too until they are removed, although the Shield total above leaves
        // them out.
        Section("\n===== Shields =====", m_shields.Count == 0 ? ["  none"] : [.. m_shields.Select(Describe)]);
        Section("\n===== 战斗统计 =====", $"  TotalDamageDealt: {TotalDamageDealt}", $"  TotalDamageTaken: {TotalDamageTaken}",
            $"  CriticalHits: {CriticalHits}", $"  AttacksMade: {AttacksMade}", $"  KillNumber: {KillNumber}");
        Section("===== Effectbuff =====", [.. m_buff.GetBuffs(BuffEffectType.ExtraEffect).Select(Describe)]);
        Section("\n===== AttributeBuff =====", [.. m_buff.GetBuffs(BuffEffectType.AttributeOnly).Select(Describe)]);
        // For attack, just the AttackModifier entries are listed; base and factor entries appear
        // in FightLog.Attack.
        Section("\n===== Reasons =====", $"  Attack: groups[{FightLog.FormatModifierGroups(m_buff.GetAttackModifierGroupsByKey())}]"
            + $" buffs[{FightLog.FormatAttackBuffDebugEntries(m_buff.GetAttackDebugEntries(), "AttackModifier")}]",
            $"  AttackSpeed: groups[{FightLog.FormatModifierGroups(m_buff.GetAttackSpeedModifierGroupsByKey())}]",
            $"  MaxHealth: groups[{FightLog.FormatModifierGroups(m_buff.GetHealthModifierGroupsByKey())}]");
        return text.ToString();

        // With no lines, such as for a unit without buffs, the title stands alone. A title that
        // starts with a line break sets a blank line before its section.
        void Section(string title, params ReadOnlySpan<string> lines)
        {
            text.Append(title).Append('\n');
            foreach (var line in lines)
            {
                text.Append(line).Append('\n');
            }
        }
    }

    /// <summary>
    /// A count of 3 puts "3x" in front; a count of 0 leaves the buff's own text as it is.
    /// </summary>
    private static string Describe(BuffBase buff) => buff.GetSelectCount() == 0 ? buff.ToString() : $"{buff.GetSelectCount()}x{buff}";

    private static string Describe(UnitShield shield)
    {
        // "none" means no time limit, not that the time is up.
        var left = shield.HasDuration ? $"{shield.RemainingDuration:F2}" : "none";
        return $"  #{shield.RuntimeId}: {shield.CurrentAmount}/{shield.InitialAmount}, source={GetUnitLogName(shield.SourceUnit)}, duration={left}";
    }
}
