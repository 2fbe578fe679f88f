using Game;

namespace Battle.Tests;

/// <summary>A boost as players meet it: where, its row, and its values in place of the row's own.</summary>
/// <param name="IsAffix">Then it is a row of affixes, not of boosts.</param>
internal sealed record BuffUse(string Where, int Row, float[]? Values = null, bool IsAffix = false)
{
    private const int FirstTalent = 30000;
    private const int TowerItems = 6;
    private const int OneTowerAffix = 7;

    /// <summary>Else the player brings it along.</summary>
    public bool IsFromBattle => Values == null;

    public bool IsTalent => !IsAffix && Row is > FirstTalent and < FirstTalent + 1000;

    /// <summary>All rows, each at least once. Needs the tables.</summary>
    public static List<BuffUse> All()
    {
        List<BuffUse> uses = [.. OfGear(), .. OfSkills(), .. OfTalents()];
        uses.AddRange(CsvConfigManager.GetConfig<CsvBuff>().Select(static row => row.ID).Except(uses.Select(static use => use.Row))
            .Select(static id => new BuffUse(TowerOf(id) ?? "battle", id)));
        return [.. uses.DistinctBy(static use => (use.Where, use.Row, string.Join(" ", use.Values ?? []))).OrderBy(static use => use.Row), .. OfAffixes()];
    }

    /// <param name="values">In place of its own.</param>
    public BuffBase Make(float[]? values = null) => IsAffix
        ? LoadoutBuffs.BaseValueTemplateToBuff(Row, (values ?? Values!)[0], TowerType.Cannon)!
        : BuffManager.CsvIdToBuff(Row, values ?? Values)!;

    /// <summary>What the player reads of it.</summary>
    public string TextOf(BuffBase buff) => IsAffix && CsvConfigManager.GetConfig<CsvBaseValueTemplate>(Row) is { Type: OneTowerAffix } row
        ? FastFormatter.FastFormat(row.Name_L, [CsvConfigManager.GetConfig((int)TowerType.Cannon, 1)!.Name_L, buff.ToString().Split(' ')[0]])
        : buff.ToString();

    private static string? TowerOf(int id) =>
        CsvConfigManager.GetConfig<CsvBuff>(id) is { TowerType: > 0 } row ? CsvConfigManager.GetConfig(row.TowerType, 1)?.Name_L : null;

    private static IEnumerable<BuffUse> OfGear() => CsvConfigManager.GetConfig<CsvItem>().Where(static item => item.Type != TowerItems).SelectMany(static item =>
        item.GetExtraBuffs().Select(extra => new BuffUse(item.Name_L, extra.Buff, extra.Values)));

    private static IEnumerable<BuffUse> OfSkills() => CsvConfigManager.GetConfig<CsvSkill>().SelectMany(static skill =>
    {
        var hero = CsvConfigManager.GetConfig<CsvHero>(skill.ID / 10)!.Name_L;
        (int Row, int[]? Values)[] boosts = [(skill.BuffId1, skill.Args1), (skill.BuffId2, skill.Args2), (skill.BuffId3, skill.Args3), (skill.BuffId4, skill.Args4)];
        return boosts.Where(static boost => boost.Row > 0).Select(boost => new BuffUse(hero, boost.Row, boost.Values?.Select(static value => (float)value).ToArray()));
    });

    // The dearest of each kind.
    private static IEnumerable<BuffUse> OfTalents() => CsvConfigManager.GetConfig<CsvAbilityTree>()
        .Where(static node => node.AbilityType != CsvAbilityTree.Root).GroupBy(static node => node.AbilityType).Select(static kind => new BuffUse(
            "talent", FirstTalent + kind.Key, [CsvConfigManager.GetConfig<CsvAbilityNode>(kind.Key)!.ValueAt(kind.Max(static node => node.AbilityLevel))]));

    // Of the best pieces.
    private static IEnumerable<BuffUse> OfAffixes() => CsvConfigManager.GetConfig<CsvBaseValueTemplate>().DistinctBy(static row => row.Type)
        .Select(static row => new BuffUse("affix", row.ID, [row.QualityBonus![^1]], IsAffix: true));
}
