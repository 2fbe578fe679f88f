using MessageStruct;
using Tables;

namespace Server;

/// <summary>Rolls what makes two pieces of one kind different.</summary>
internal sealed class Affixes(TableStore tables)
{
    private const int MostOnEquipment = 3;
    private const int MostOnStatue = 4;

    /// <summary>This affix strengthens one kind of tower, whose item id follows it in the list.</summary>
    private const int TowerBound = 1004;

    /// <summary>The template that stands in for a missing one.</summary>
    private const int Fallback = 1;

    /// <summary>The template of a piece's main value.</summary>
    public int Main(int tid) => tables.Find<CsvItem>(tid)?.BonusID is { Length: > 0 } choices ? OneOf(choices) : Fallback;

    public List<int> OfEquipment(int rarity)
    {
        var affixes = new List<int>();
        foreach (var affix in Roll(Math.Min(rarity, MostOnEquipment)))
        {
            affixes.Add(affix);
            if (affix == TowerBound)
            {
                affixes.Add(OneOf([.. tables.Rows<CsvItem>().Where(row => row.Type == (int)ItemType.Tower).Select(row => row.ID)]));
            }
        }
        return affixes;
    }

    public List<StatueSkill> OfStatue(int rarity) =>
        Roll(Math.Min(rarity, MostOnStatue), except: TowerBound)
            .Select(affix => Raised(new StatueSkill { skill_id = affix }, rarity))
            .ToList();

    /// <summary>Rolls new affixes which are raised as often as the old ones were.</summary>
    public List<StatueSkill> Reforged(in Statue statue)
    {
        var skills = OfStatue(statue.rarity);
        for (var i = 0; i < skills.Count; i++)
        {
            var times = i < statue.statue_skill!.Count ? statue.statue_skill[i].up_count : 1;
            while (skills[i].up_count < times)
            {
                skills[i] = Raised(skills[i], statue.rarity);
            }
        }
        return skills;
    }

    /// <summary>Adds one roll to the value of a statue's affix.</summary>
    public StatueSkill Raised(StatueSkill skill, int rarity)
    {
        var most = (tables.Find<CsvBaseValueTemplate>(skill.skill_id)?.QualityBonus).OfRarity(rarity);
        skill.up_count++;
        skill.up_random_value = [.. skill.up_random_value ?? [], MathF.Round(Random.Shared.NextSingle() * most, 1)];
        return skill;
    }

    /// <summary>Draws different affixes. The other templates are main values.</summary>
    private IEnumerable<int> Roll(int count, int except = 0)
    {
        var choices = tables.Rows<CsvBaseValueTemplate>()
            .Where(row => row.IsBase == 0 && row.ID != except)
            .Select(row => row.ID)
            .ToArray();
        Random.Shared.Shuffle(choices);
        return choices.Take(count);
    }

    private static int OneOf(int[] choices) => choices[Random.Shared.Next(choices.Length)];
}
