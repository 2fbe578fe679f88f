/*
 * Writes battle log lines that show how damage was worked out and what it did to the target.
 * CalculateDamage calls GodMode, or else Attack followed by Dodge or Roll; ApplyDamage calls
 * NoDamage, or else Hit and, for a deadly blow, Death. The methods read the units as they stand at
 * the call, so the moment of the call decides what is printed. TooSlow differs: it logs an error
 * and remembers the worst slow so far.
 */
namespace Game;

/// <summary>Tells developers how each hit came about. Nothing is put together unless the log is on.</summary>
internal static class FightLog
{
    /// <summary>
    /// Prints the defender's current health as the damage, because that is what CalculateDamage
    /// deals in this mode. It has to run before the hit is applied.
    /// </summary>
    public static void GodMode(UnitAttributes attacker, UnitAttributes defender, AbnormalState cause) => ZyLog.Log(LogModule.Battle,
        $"[DamageCalc][GodMode] attacker={attacker.LogName} defender={defender.LogName} damage={defender.CurHealthBig} cause={cause}");

    public static void Attack(UnitAttributes attacker, UnitAttributes defender, AttackValue attack, DamageCalcContext? calc)
    {
        // Leaves before the buffs are asked for their groups and entries, which serve nothing but
        // this text.
        if (!ZyLog.IsEnabled(LogModule.Battle))
        {
            return;
        }
        var buffs = attacker.m_buff;
        var entries = buffs.GetAttackDebugEntries();
        // The results after the equals signs come from the finished attack value, while the single
        // terms are fetched again here. Both agree as long as no buff changes between the
        // calculation and this call.
        ZyLog.Log(LogModule.Battle, $"[AttackCalc] attacker={attacker.LogName} defender={defender.LogName} {PointsOf(attacker, attack, calc)} | "
            + $"attackModifier=(1+bonus:{attacker.m_bonusStats.AttackModifier:F4})"
            + $"*groups[{FormatModifierGroups(buffs.GetAttackModifierGroupsByKey())}]"
            + $"*ctx({1 + (calc?.AttackModifier ?? 0):F4})={attack.Modifier:F4} | "
            + $"attackFactor=(1+buffFactor:{buffs.GetAttackFactorModifiers():F4}+account:{attacker.AccountLevelModifier:F4})={attack.Factor:F4} | "
            + $"attackBaseBuffs[{FormatAttackBuffDebugEntries(entries, "AttackBase")}] | "
            + $"attackModifierBuffs[{FormatAttackBuffDebugEntries(entries, "AttackModifier")}] | "
            + $"attackFactorBuffs[{FormatAttackBuffDebugEntries(entries, "AttackFactor")}] | "
            + $"damageReducer={attack.Reducer:F4} | "
            + $"finalAttackRaw={attack.Points.ToDoubleClamped():F6}*{attack.Modifier:F4}*{attack.Factor:F4}*{attack.Reducer:F4}={attack.Raw:F6} | "
            + $"finalAttackRounded={attack.Final}");
    }

    /// <summary>
    /// Prints just the fields that are set before the roll breaks off. It may say isCritical=True
    /// although no damage follows, since both rolls are made first.
    /// </summary>
    public static void Dodge(UnitAttributes attacker, UnitAttributes defender, in DamageRoll roll, AbnormalState cause) =>
        ZyLog.Log(LogModule.Battle, $"[DamageCalc][Dodge] attacker={attacker.LogName} defender={defender.LogName} baseDamage={roll.Attack} "
            + $"critRate={roll.CritRate} critRoll={roll.CritRoll} isCritical={roll.IsCritical} dodge={roll.Dodge} dodgeRoll={roll.DodgeRoll} "
            + $"cause={cause}");

    public static void Roll(UnitAttributes attacker, UnitAttributes defender, in DamageRoll roll, AbnormalState cause) =>
        ZyLog.Log(LogModule.Battle, $"[DamageCalc][Result] attacker={attacker.LogName} defender={defender.LogName} base={roll.Attack} "
            + $"critRate={roll.CritRate} critRoll={roll.CritRoll} isCritical={roll.IsCritical} critDamage={roll.CritDamage} "
            + $"beforeCrit={roll.Attack} afterCrit={roll.AfterCrit} selfIncrease={roll.SelfIncrease} debuffIncrease={roll.DebuffIncrease} "
            + $"increaseFactor={roll.IncreaseFactor} afterIncrease={roll.AfterIncrease} reduction={roll.Reduction} "
            + $"afterReduction={roll.AfterReduction} final={roll.Final} cause={cause}");

    public static void NoDamage(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage) => ZyLog.Log(LogModule.Battle,
        $"[ApplyDamage][NoDamage] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} damage={damage.Amount} "
        + $"hp={defender.CurHealthBig}/{defender.MaxHealthBig} shield={defender.ShieldBig} isCritical={damage.IsCritical} cause={damage.Cause}");

    /// <summary>
    /// Runs after the loss is booked: the defender supplies the values right of the arrows, so the
    /// earlier ones must be handed in. Overkill shows as a difference: 100 damage on a shield of 10
    /// and 30 health reads damage=100, effectiveDamage=40.
    /// </summary>
    public static void Hit(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage, BigNumber absorbed, BigNumber healthLost,
        BigNumber healthBefore, BigNumber shieldBefore) => ZyLog.Log(LogModule.Battle,
        $"[ApplyDamage] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} damage={damage.Amount} "
        + $"effectiveDamage={absorbed + healthLost} shieldAbsorbed={absorbed} hpDamage={healthLost} "
        + $"hp={healthBefore}->{defender.CurHealthBig}/{defender.MaxHealthBig} shield={shieldBefore}->{defender.ShieldBig} "
        + $"isCritical={damage.IsCritical} cause={damage.Cause}");

    public static void Death(UnitAttributes? attacker, UnitAttributes defender, DamageStruct damage, BigNumber effective) =>
        ZyLog.Log(LogModule.Battle, $"[ApplyDamage][Death] attacker={UnitAttributes.GetUnitLogName(attacker)} defender={defender.LogName} "
            + $"damage={damage.Amount} effectiveDamage={effective} maxHealth={defender.MaxHealthBig} cause={damage.Cause}", "red");

    /// <summary>
    /// Others have taken more than all of its speed. Many towers do so together, and speed is asked for in every frame, so a battle tells it
    /// only when it is worse than before.
    /// </summary>
    public static void TooSlow(UnitAttributes unit, float slow)
    {
        // The lookup does not depend on the unit, so all units share one record. After a slow of
        // 1.2 is told, 1.1 on another unit stays silent and 1.3 is told again.
        var worst = BattleMemory.Of<WorstSlow>();
        if (slow > worst.Value)
        {
            worst.Value = slow;
            ZyLog.LogError(LogModule.Battle, $"减速效果大于100% {slow} 持有者: {unit.OwnerTransform?.Name}");
        }
    }

    /// <summary>Such as "InGameSelection=0.4000 (x1.4000)".</summary>
    public static string FormatModifierGroups(Dictionary<string, float> groups) =>
        Join(", ", groups.Select(static group => $"{group.Key}={group.Value:F4} (x{1 + group.Value:F4})"));

    /// <summary>
    /// The contribution type is compared as exact text; a name that matches no entry yields "none"
    /// and no error.
    /// </summary>
    public static string FormatAttackBuffDebugEntries(List<AttackBuffDebugEntry> entries, string contributionType) =>
        Join("; ", entries.Where(entry => entry.ContributionType == contributionType).Select(static entry =>
            $"{entry.BuffTypeName}(csv:{(int)entry.BuffCsvId}, value:{entry.Value:F4}{(entry.GroupKey.Length > 0 ? $", group:{entry.GroupKey}" : "")}"
            + $", source:{entry.SourceGroup}, bucket:{entry.BucketKey}, sourceId:{entry.SourceId}, runtimeId:{entry.RuntimeId})"));

    private static string Join(string separator, IEnumerable<string> words) =>
        string.Join(separator, words) is { Length: > 0 } text ? text : "none";

    // Towers tell their own attack from what the player's things add.
    private static string PointsOf(UnitAttributes attacker, AttackValue attack, DamageCalcContext? calc)
    {
        // The sum is rebuilt here for display, while the damage uses the points from
        // CalculateAttackValue. A change to how attack points come about has to be repeated here,
        // or the text will no longer match.
        var own = attacker.m_baseStats;
        var buffs = attacker.m_buff.GetAttackBase();
        var context = calc?.AttackBase ?? 0;
        var factor = 1 + (double)own.AttackExternalModifier;
        // With csv 100, external base 20, external modifier 0.25, buffs 5 and context 10 this is
        // 1.25 * 120 + 15 = 165.
        var raw = (factor * ((double)own.AttackCsvBase + own.AttackExternalBase)) + buffs + context;
        // Without the two parts there is nothing to break down, so the plain attack is shown
        // instead; rawBase then holds no more than buffs and context.
        return own.AttackCsvBase == 0 && own.AttackExternalBase == 0
            ? $"base=({own.Attack}+buffBase:{buffs:F4}+ctxBase:{context:F4})={attack.Points} rawBase={raw:F6}"
            : $"base=((csv:{own.AttackCsvBase:F4}+outBase:{own.AttackExternalBase:F4})*outTowerLevel:{factor:F4}[raw:{factor:F8}]"
                + $"+buffBase:{buffs:F4}+ctxBase:{context:F4})={attack.Points}[raw:{raw:F6}]";
    }

    /// <summary>
    /// A class, so that writing Value in TooSlow changes the remembered object and not a copy.
    /// Value starts at 0, so the first slow reported is always told.
    /// </summary>
    private sealed class WorstSlow
    {
        public float Value { get; set; }
    }
}
