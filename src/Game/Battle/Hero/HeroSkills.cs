/*
 * Works out which skills a hero has at a level and turns skill ids into buffs. Of collects the ids
 * and applies the replacement rules; MakeBuffs takes such a list and looks up each skill's row.
 * Neither keeps any state, so both can be called again whenever the level changes.
 */
namespace Game;

/// <summary>What a hero can do at his level, and the boosts that it means in a battle.</summary>
public static class HeroSkills
{
    /// <summary>Some skills of a high level take the place of lower ones. The rules follow one another.</summary>
    private static readonly (int Has, int[] Loses, int Gets)[] s_replacements =
    [
        (70015, [70011], 70016),
        (70033, [70031], 70036),
        (70042, [70041], 70046),
        (70052, [70051], 70056),
        (70055, [70051, 70056], 70057),
        (70062, [70061], 70066),
        (70063, [70061, 70066], 70067),
        (70065, [70061, 70066, 70067], 70068),
        (70082, [70081], 70086),
        (70085, [70081, 70086], 70087),
        (70092, [70091], 70096),
        (70114, [70111], 0),
        (70115, [70111, 70114], 0),
        (70122, [70121], 70126),
        (70123, [70121, 70126], 70127),
        (70125, [70121, 70126, 70127], 70128),
        (70135, [70131], 70136),
        (70145, [70141, 70142], 70146),
    ];

    public static List<int> Of(int heroId, int level)
    {
        List<int> skills = [HeroRaise.GetHeroSkillId(heroId)];
        // Stops at the first extra skill whose level is not reached, so the needed levels must not
        // fall as the index rises.
        for (var i = 0; i < HeroRaise.ExtraSkillCount && level >= HeroRaise.GetExtraSkillLevel(i); i++)
        {
            skills.Add(HeroRaise.GetExtraSkillId(heroId, i));
        }
        // Order matters, as a later rule removes what an earlier one added: with 70062, 70063 and
        // 70065 present, 70061 becomes 70066, then 70067, then 70068. The skill that triggers a
        // rule stays.
        foreach (var (has, loses, gets) in s_replacements)
        {
            if (!skills.Contains(has))
            {
                continue;
            }
            skills.RemoveAll(skill => loses.Contains(skill));
            // A 0 means that the rule only removes.
            if (gets != 0 && !skills.Contains(gets))
            {
                skills.Add(gets);
            }
        }
        return skills;
    }

    public static List<BuffBase> MakeBuffs(List<int> skills)
    {
        List<BuffBase> buffs = [];
        foreach (var skill in skills)
        {
            ZyLog.Log(LogModule.Tmp, $"<color=orange>添加技能 {skill}</color>");
            if (CsvConfigManager.GetConfig<CsvSkill>(skill) is { } row)
            {
                Add(row.BuffId1, row.Args1);
                Add(row.BuffId2, row.Args2);
                Add(row.BuffId3, row.Args3);
                Add(row.BuffId4, row.Args4);
            }
        }
        return buffs;

        void Add(int id, int[]? arguments)
        {
            // Ids of 0 or less are empty slots; missing arguments are passed on as null.
            if (id > 0 && BuffManager.CsvIdToBuff(id, arguments?.Select(static value => (float)value).ToArray()) is { } buff)
            {
                buffs.Add(buff);
                ZyLog.Log(LogModule.Tmp, $"<color=orange>添加BUFF：{buff}</color>");
            }
        }
    }
}
