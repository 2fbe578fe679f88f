using MessageStruct;

namespace Game;

// What a statue and its affixes are worth.
public sealed partial class UiInventoryStatueTips
{
    private const string TakeOffKey = "592983dd-709e-42dc-85f9-c684e69c8a22";
    private const string SellKey = "17304cbd-a52a-4b41-ae11-52daaffbe261";

    /// <summary>The main value of a statue.</summary>
    public static float GetBaseValue(CsvBaseValueTemplate template, Statue statue) =>
        template.ItemLevelBonus.OfRarity(statue.rarity) * (Math.Max(0, statue.level) + 1) + template.QualityBonus.OfRarity(statue.rarity);

    /// <summary>Less than nothing, since the player pays it.</summary>
    public static int GetUpgradeCost(int upgradeBase, int currentLevel, int count) =>
        -Enumerable.Range(currentLevel + 1, count).Sum(level => upgradeBase * level);

    /// <summary>The basic price, and half of what the levels have cost.</summary>
    public static int GetSellPrice(int sellBase, int upgradeBase, int level) =>
        (int)MathF.Floor(upgradeBase * 0.25f * level * (level + 1) + sellBase);

    /// <summary>0 for one that nobody buys.</summary>
    public static int GetSellPrice(Statue statue) =>
        CsvConfigManager.GetConfig<CsvStatue>(statue.tid) is { } row && row.SellingPrice.OfRarity(statue.rarity) is > 0 and var price
            ? GetSellPrice(price, row.UpgradeCoins.OfRarity(statue.rarity), statue.level)
            : 0;

    public static string GetStatueItemLevelText(int level) => level > 0 ? $"+{level}" : "";

    /// <summary>The value of an affix: all of it, the first roll, and what its levels have added.</summary>
    public static (float Total, float First, float Added) GetStatueSkillValueParts(StatueSkill skill)
    {
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(skill.skill_id) is not { } template)
        {
            return default;
        }
        var first = template.BaseValue;
        float added = 0;
        if (skill.up_random_value is [var roll, .. var more])
        {
            first += roll;
            more.ForEach(raise => added += template.BaseValue + raise);
        }
        return (first + added, first, added);
    }

    /// <summary>The second text tells the two parts of an affix that has grown.</summary>
    public static (string Value, string? Extra) GetStatueSkillValueText(StatueSkill skill)
    {
        var (total, first, added) = GetStatueSkillValueParts(skill);
        var parts = $"<color=#02E707>[{FormatFloatValue(first)}+{FormatFloatValue(added)}]</color>";
        return (FormatFloatValue(total), skill.up_count > 1 ? parts : null);
    }

    private static string Signed(int amount) => amount.ToString("+0;-0;0");
}
