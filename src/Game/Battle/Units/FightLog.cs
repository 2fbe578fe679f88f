using System.Globalization;

namespace Game;

/// <summary>Tells developers how each hit came about. Ask <see cref="IsOn"/> first.</summary>
internal static class FightLog
{
    public static bool IsOn => ZyLog.IsEnabled(LogModule.Battle);

    public static void GodMode(UnitAttributes attacker, UnitAttributes defender, AbnormalState cause) =>
        Write($"[DamageCalc][GodMode] attacker={attacker.LogName} defender={defender.LogName} damage={defender.CurHealthBig} cause={cause}");

    public static void Attack(UnitAttributes attacker, UnitAttributes defender, AttackValue attack, DamageCalcContext? calc)
    {
        var buffs = attacker.m_buff;
        var bonus = attacker.m_bonusStats.AttackModifier;
        var groups = buffs.DescribeGroups<IAttackModifier>(static buff => buff.ModifyAttack());
        var context = 1 + (calc?.AttackModifier ?? 0);
        var factor = buffs.GetAttackFactorModifiers();
        var account = attacker.AccountLevelModifier;
        Write($"[AttackCalc] attacker={attacker.LogName} defender={defender.LogName} {BaseOf(attacker, attack, calc)} | "
            + Words($"attackModifier=(1+bonus:{bonus:F4})*groups[{groups}]*ctx({context:F4})={attack.Modifier:F4} | ")
            + Words($"attackFactor=(1+buffFactor:{factor:F4}+account:{account:F4})={attack.Factor:F4} | ")
            + $"attackBaseBuffs[{buffs.DescribeBuffs<IAttackBaseStat>(static buff => buff.AttackBase(), false)}] | "
            + $"attackModifierBuffs[{buffs.DescribeBuffs<IAttackModifier>(static buff => buff.ModifyAttack(), true)}] | "
            + $"attackFactorBuffs[{buffs.DescribeBuffs<IAttackFactorStat>(static buff => buff.AttackFactor(), false)}] | "
            + Words($"damageReducer={attack.Reducer:F4} | finalAttackRaw={attack.Points.ToDoubleClamped():F6}*{attack.Modifier:F4}")
            + Words($"*{attack.Factor:F4}*{attack.Reducer:F4}={attack.Raw:F6} | finalAttackRounded={attack.Final}"));
    }

    public static void Roll(UnitAttributes attacker, UnitAttributes defender, in DamageRoll roll, AbnormalState cause)
    {
        var units = $"attacker={attacker.LogName} defender={defender.LogName}";
        var crit = Words($"critRate={roll.CritRate} critRoll={roll.CritRoll} isCritical={roll.IsCritical}");
        if (roll.IsDodged)
        {
            Write($"[DamageCalc][Dodge] {units} baseDamage={roll.Attack} {crit} "
                + Words($"dodge={roll.Dodge} dodgeRoll={roll.DodgeRoll} cause={cause}"));
            return;
        }
        Write($"[DamageCalc][Result] {units} base={roll.Attack} {crit} "
            + Words($"critDamage={roll.CritDamage} beforeCrit={roll.Attack} afterCrit={roll.AfterCrit} selfIncrease={roll.SelfIncrease} ")
            + Words($"debuffIncrease={roll.DebuffIncrease} increaseFactor={roll.IncreaseFactor} afterIncrease={roll.AfterIncrease} ")
            + Words($"reduction={roll.Reduction} afterReduction={roll.AfterReduction} final={roll.Final} cause={cause}"));
    }

    public static void NoDamage(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage) =>
        Write($"[ApplyDamage][NoDamage] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} damage={damage.Amount} "
            + $"hp={defender.CurHealthBig}/{defender.MaxHealthBig} shield={defender.ShieldBig} isCritical={damage.IsCritical} "
            + $"cause={damage.Cause}");

    public static void Hit(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage, BigNumber absorbed, BigNumber healthLost,
        BigNumber healthBefore, BigNumber shieldBefore) =>
        Write($"[ApplyDamage] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} damage={damage.Amount} "
            + $"effectiveDamage={absorbed + healthLost} shieldAbsorbed={absorbed} hpDamage={healthLost} "
            + $"hp={healthBefore}->{defender.CurHealthBig}/{defender.MaxHealthBig} shield={shieldBefore}->{defender.ShieldBig} "
            + $"isCritical={damage.IsCritical} cause={damage.Cause}");

    public static void Death(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage, BigNumber effective) =>
        Write($"[ApplyDamage][Death] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} damage={damage.Amount} "
            + $"effectiveDamage={effective} maxHealth={defender.MaxHealthBig} cause={damage.Cause}", "red");

    // Towers tell their own attack from what the player's things add.
    private static string BaseOf(UnitAttributes attacker, AttackValue attack, DamageCalcContext? calc)
    {
        var own = attacker.m_baseStats;
        var buffs = attacker.m_buff.GetAttackBase();
        var context = calc?.AttackBase ?? 0;
        var raw = (double)own.AttackCsvBase + own.AttackExternalBase + buffs + context;
        return own.AttackCsvBase == 0 && own.AttackExternalBase == 0
            ? Words($"base=({own.Attack}+buffBase:{buffs:F4}+ctxBase:{context:F4})={attack.Points} rawBase={raw:F6}")
            : Words($"base=((csv:{own.AttackCsvBase:F4}+outBase:{own.AttackExternalBase:F4})*outTowerLevel:{1f:F4}[raw:{1d:F8}]")
                + Words($"+buffBase:{buffs:F4}+ctxBase:{context:F4})={attack.Points}[raw:{raw:F6}]");
    }

    private static void Write(string line, string? colour = null) => ZyLog.Log(LogModule.Battle, line, colour);

    private static string Words(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
