namespace Game;

// Why a value is what it is: for logs and tools, which may take their time.
public sealed partial class BuffController
{
    /// <summary>What <see cref="GetAttackModifierFactor"/> multiplies: the sum of each group by its name, such as InGameSelection.</summary>
    public Dictionary<string, float> GetAttackModifierGroupsByKey() => SumGroups<IAttackModifier>(static buff => buff.ModifyAttack());

    /// <summary>The same for <see cref="GetAttackSpeedModifierFactor"/>.</summary>
    public Dictionary<string, float> GetAttackSpeedModifierGroupsByKey() =>
        SumGroups<IAttackSpeedModifier>(static buff => buff.ModifyAttackSpeed());

    /// <summary>The same for <see cref="GetHealthModifierFactor"/>.</summary>
    public Dictionary<string, float> GetHealthModifierGroupsByKey() => SumGroups<IHealthModifier>(static buff => buff.ModifyMaxHealth());

    /// <summary>Each buff that takes part in the attack, once for each way in which it does.</summary>
    public List<AttackBuffDebugEntry> GetAttackDebugEntries()
    {
        List<AttackBuffDebugEntry> entries = [];
        foreach (var buff in m_buffs)
        {
            Add(buff, "AttackBase", "", (buff as IAttackBaseStat)?.AttackBase());
            Add(buff, "AttackModifier", ModifierGroupKey.Of(buff).ToString(), (buff as IAttackModifier)?.ModifyAttack());
            Add(buff, "AttackFactor", "", (buff as IAttackFactorStat)?.AttackFactor());
        }
        return entries;

        void Add(BuffBase buff, string contribution, string group, float? value)
        {
            if (value is not (null or 0))
            {
                entries.Add(new AttackBuffDebugEntry(contribution, group, value.Value, buff.CsvID, buff.GetType().Name, buff.SourceGroup,
                    buff.ModifierBucketKey, buff.SourceID, buff.RuntimeID));
            }
        }
    }

    private Dictionary<string, float> SumGroups<T>(Func<T, float> valueOf) where T : class
    {
        Dictionary<string, float> sums = [];
        foreach (var buff in With<T>())
        {
            if (valueOf(buff) is var value and not 0)
            {
                var group = ModifierGroupKey.Of((BuffBase)(object)buff).ToString();
                sums[group] = sums.GetValueOrDefault(group) + value;
            }
        }
        return sums;
    }
}
