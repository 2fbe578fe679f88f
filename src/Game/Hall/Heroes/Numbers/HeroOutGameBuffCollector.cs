namespace Game;

/// <summary>A buff that the hero will have in his next battle, and where it comes from.</summary>
public readonly record struct HeroOutGameBuffSource(BuffBase Buff, bool FromWeapon, bool FromTalent);

/// <summary>Gathers what equipment, statue and talents do for the hero, from the same places as a battle.</summary>
public static class HeroOutGameBuffCollector
{
    public static List<HeroOutGameBuffSource> Collect()
    {
        var inventory = InventoryManager.Instance;
        List<HeroOutGameBuffSource> sources = [];
        foreach (var piece in inventory.GetEquipent())
        {
            Add(LoadoutBuffs.Of(piece), fromWeapon: piece.Type == ItemType.PrimaryWeapon);
        }
        Add(LoadoutBuffs.Of(inventory.GetEquipmentStatue()));
        Add(AbilityManager.Instance.GetAbilityBuffs(), fromTalent: true);
        return sources;

        void Add(List<BuffBase> buffs, bool fromWeapon = false, bool fromTalent = false) =>
            sources.AddRange(buffs.Where(static buff => buff.TargetType.HasFlag(BuffTargetType.Role))
                .Select(buff => new HeroOutGameBuffSource(buff, fromWeapon, fromTalent)));
    }

    /// <summary>What the buffs for the hero alone add to one of his numbers, as a fraction.</summary>
    public static float SumForHero<T>(Func<T, float> valueOf)
        where T : class
    {
        var sum = 0f;
        foreach (var source in Collect())
        {
            sum += source.Buff is { TargetType: BuffTargetType.Role } and T able ? valueOf(able) : 0;
        }
        return sum;
    }
}
