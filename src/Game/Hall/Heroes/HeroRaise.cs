namespace Game;

/// <summary>How heroes grow: what a level adds, and the ids of their skills.</summary>
public static class HeroRaise
{
    public const int ExtraSkillCount = 4;

    private const int BonusPerRarity = 10;

    /// <summary>In percent.</summary>
    public static int GetAttackBonus(int level, int rarity) => level < 2 ? 0 : rarity * BonusPerRarity * (level - 1);

    /// <summary>In percent.</summary>
    public static int GetHpBonus(int level, int rarity) => GetAttackBonus(level, rarity);

    public static int GetHeroSkillId(int heroId) => heroId * 10 + 1;

    /// <param name="index">From 0; each comes with a higher level.</param>
    public static int GetExtraSkillId(int heroId, int index) => heroId * 10 + 2 + index;
}
