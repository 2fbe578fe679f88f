using MessageStruct;

namespace Game;

/// <summary>Fills columns of affix lines: how many there are, and what stands in them.</summary>
public static class AffixDisplayRule
{
    public const int WeaponMaxAffixCount = 3;
    public const int StatueMaxAffixCount = 4;

    /// <summary>The affix for a single tower, whose id follows it in the list.</summary>
    private const int TowerAffix = 1004;

    public static List<AffixItem> FindLines(SceneObject root) => [.. root.Children.Select(static line => new AffixItem(line))];

    /// <summary>Shows as many lines as there may be, and tells how many that are.</summary>
    public static int ApplyMaxVisibleCount(List<AffixItem>? affixItems, int maxCount)
    {
        var visible = Math.Min(maxCount, affixItems?.Count ?? 0);
        for (var i = 0; i < affixItems?.Count; i++)
        {
            affixItems[i].SetVisible(i < visible);
        }
        return visible;
    }

    /// <summary>Copies the last line until there are enough.</summary>
    public static void EnsureCapacity(SceneObject? root, List<AffixItem>? affixItems, int count)
    {
        if (root is not { Children: [.., var last] })
        {
            return;
        }
        while (affixItems?.Count < count)
        {
            affixItems.Add(new AffixItem(SceneCopy.Make(last, root)));
        }
    }

    /// <param name="equipSkill">The affixes as the server sends them. Null leaves only empty places.</param>
    public static void ShowEquipment(List<AffixItem> lines, List<int>? equipSkill, int rarity)
    {
        var visible = ApplyMaxVisibleCount(lines, WeaponMaxAffixCount);
        var filled = 0;
        foreach (var (template, towerId) in Affixes(equipSkill).Take(visible))
        {
            lines[filled++].SetData(template.ID, template.QualityBonus.OfRarity(rarity), towerId);
        }
        foreach (var line in lines.Skip(filled))
        {
            line.SetData(0, 0, 0);
        }
    }

    public static void ShowStatue(SceneObject root, List<AffixItem> lines, List<StatueSkill>? skills)
    {
        EnsureCapacity(root, lines, StatueMaxAffixCount);
        var visible = ApplyMaxVisibleCount(lines, StatueMaxAffixCount);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].SetStatueData(i < visible && i < skills?.Count ? skills[i] : default);
        }
    }

    /// <summary>The known affixes of a piece of equipment, each with the tower that it is for, or 0.</summary>
    public static IEnumerable<(CsvBaseValueTemplate Template, int TowerId)> Affixes(List<int>? equipSkill)
    {
        for (var i = 0; i < equipSkill?.Count; i++)
        {
            if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(equipSkill[i]) is { } template)
            {
                var towerId = template.ID == TowerAffix && i + 1 < equipSkill.Count ? equipSkill[++i] : 0;
                yield return (template, towerId);
            }
        }
    }
}
