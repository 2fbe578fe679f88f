/*
 * Turns an item or a statue into a new list of buffs; nothing is kept here between calls. Both Of
 * methods gather ids from the thing itself and from its config row, then make the buffs through
 * BaseValueTemplateToBuff or straight through BuffManager.CsvIdToBuff. The strength comes from the
 * template's numbers for the rarity, from stored rolls or from the item's row. Ids that give no
 * buff are dropped by Add, so the lists hold no null.
 */
using MessageStruct;

namespace Game;

/// <summary>The buffs that worn things stand for: what a battle puts on its units is also what the hall names as the hero's numbers.</summary>
public static class LoadoutBuffs
{
    /// <summary>The affix that strengthens one kind of tower; the entry behind it names the kind.</summary>
    private const int OneTowerAffix = 1004;

    public static List<BuffBase> Of(InventoryItem piece)
    {
        List<BuffBase> buffs = [];
        // Without a config row the whole piece gives nothing, its affixes and extra value
        // included.
        if (CsvConfigManager.GetConfig<CsvItem>(piece.ItemID) is { } row)
        {
            AddBuiltIn(buffs, row);
            AddAffixes(buffs, piece.equipSkill ?? [], piece.rarity);
            Add(buffs, BaseValueTemplateToBuff(piece.extra.buffID, piece.extra.value));
        }
        return buffs;
    }

    /// <summary>Nothing while the statue has no place.</summary>
    public static List<BuffBase> Of(in Statue statue)
    {
        List<BuffBase> buffs = [];
        // Position 1 is the only one that counts; a default statue, with tid 0, also ends here.
        if (statue is not { tid: not 0, pos: 1 })
        {
            return buffs;
        }
        if (statue.buff_id != 0)
        {
            var growth = CsvConfigManager.GetConfig<CsvBaseValueTemplate>(statue.buff_id)?.ItemLevelBonus.OfRarity(statue.rarity) ?? 0;
            // Level 0 already brings one step of growth, and a negative level counts as 0: quality
            // 10 with growth 2 gives 12 at level 0 and 18 at level 3.
            var value = QualityOf(statue.buff_id, statue.rarity) + growth * (Math.Max(0, statue.level) + 1);
            Add(buffs, BaseValueTemplateToBuff(statue.buff_id, value));
        }
        foreach (var skill in statue.statue_skill ?? [])
        {
            Add(buffs, skill.skill_id == 0 ? null : OfSkill(skill));
        }
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) is { } row)
        {
            AddBuiltIn(buffs, row);
        }
        else
        {
            // Only the built-in buffs are missing then; those added above stay in the list.
            ZyLog.LogError(LogModule.Battle, $"statue item config is null, tid:{statue.tid}");
        }
        return buffs;
    }

    /// <summary>The buff that an affix stands for. Ids that are no affix are those of buffs.</summary>
    public static BuffBase? BaseValueTemplateToBuff(int baseValueId, float value, TowerType towerType = TowerType.Empty)
    {
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(baseValueId) is not { } row)
        {
            return BuffManager.CsvIdToBuff(baseValueId, [value]);
        }
        float[] values = [value];
        // The type picks both the buff's class and its target: 2, 5, 6 and 7 all make an
        // AttackBoostBuff and differ only in whom it reaches. An unknown type is logged and gives
        // null.
        BuffBase? buff = row.Type switch
        {
            1 => new AttackBaseBuff(row.Name_L, BuffTargetType.Role, values),
            2 => new AttackBoostBuff(row.Name_L, BuffTargetType.Role, values),
            3 => new HealthBaseBuff(row.Name_L, BuffTargetType.Role, values),
            4 => new HealthBoostBuff(row.Name_L, BuffTargetType.Role, values),
            5 => new AttackBoostBuff(row.Name_L, BuffTargetType.RoleAndTower, values),
            6 => new AttackBoostBuff(row.Name_L, BuffTargetType.AllTower, values),
            7 => new AttackBoostBuff(row.Name_L, BuffTargetType.Tower, values),
            8 => new CriticalChanceBuff(row.Name_L, BuffTargetType.Role, values),
            9 => new CriticalDamageBuff(row.Name_L, BuffTargetType.Role, values),
            10 => new AttackSpeedBuff(row.Name_L, BuffTargetType.Role, values),
            11 => new AttackSpeedBuff(row.Name_L, BuffTargetType.AllTower, values),
            12 => new CriticalChanceBuff(row.Name_L, BuffTargetType.AllTower, values),
            13 => new CriticalDamageBuff(row.Name_L, BuffTargetType.AllTower, values),
            14 => new AttackBaseBuff(row.Name_L, BuffTargetType.AllTower, values),
            15 => new AttackFactorBuff(row.Name_L, BuffTargetType.AllTower, values),
            _ => null,
        };
        if (buff == null)
        {
            ZyLog.LogError(LogModule.Battle, $"base value template type error :{row.Type}");
        }
        else if (row.Type == 7)
        {
            // Type 7 is the only one to use towerType; for the others the argument has no effect.
            buff.SetTowerType(towerType);
        }
        return buff;
    }

    private static void AddAffixes(List<BuffBase> buffs, List<int> affixes, int rarity)
    {
        for (var i = 0; i < affixes.Count; i++)
        {
            var affix = affixes[i];
            // The loop also visits the entry that names a tower kind, and this check is what
            // passes over it. With 1001, 1004, 5 the first stands alone, 1004 takes 5 as its kind,
            // and 5 itself is then skipped.
            if (affix is < 1000 or >= 2000)
            {
                continue;
            }
            if (affix != OneTowerAffix)
            {
                Add(buffs, BaseValueTemplateToBuff(affix, QualityOf(affix, rarity)));
            }
            else if (i + 1 < affixes.Count)
            {
                Add(buffs, BaseValueTemplateToBuff(affix, QualityOf(affix, rarity), ItemIds.TowerOf(affixes[i + 1])));
            }
            else
            {
                ZyLog.LogError(LogModule.Battle, $"rarity buffs out of range  count: {affixes.Count}  index: {i + 1}");
            }
        }
    }

    private static BuffBase? OfSkill(in StatueSkill skill)
    {
        var rolls = skill.up_random_value is { Count: > 0 } list ? list : null;
        // With a template, its base value is added once for each roll: base 10 with rolls 1 and 2
        // gives 11 + 12 = 23, and without rolls it is 10. Without a template the id is a buff's
        // own, and the rolls become its arguments unchanged, or null if there are none.
        return CsvConfigManager.GetConfig<CsvBaseValueTemplate>(skill.skill_id) is { } row
            ? BaseValueTemplateToBuff(skill.skill_id, rolls?.Sum(roll => row.BaseValue + roll) ?? row.BaseValue)
            : BuffManager.CsvIdToBuff(skill.skill_id, rolls?.ToArray());
    }

    private static void AddBuiltIn(List<BuffBase> buffs, CsvItem row)
    {
        foreach (var (buff, values) in row.GetExtraBuffs())
        {
            // An id of 0 marks an empty slot.
            if (buff != 0)
            {
                Add(buffs, BuffManager.CsvIdToBuff(buff, values));
            }
        }
    }

    private static void Add(List<BuffBase> buffs, BuffBase? buff)
    {
        if (buff != null)
        {
            buffs.Add(buff);
        }
    }

    /// <summary>
    /// Gives 0 when the affix has no template row.
    /// </summary>
    private static float QualityOf(int affix, int rarity) =>
        CsvConfigManager.GetConfig<CsvBaseValueTemplate>(affix)?.QualityBonus.OfRarity(rarity) ?? 0;
}
