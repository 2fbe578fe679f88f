namespace Game;

/// <summary>How heroes grow: what a level adds, and the ids of their skills.</summary>
public static class HeroRaise
{
    public const int ExtraSkillCount = 4;

    private const int BonusPerRarity = 10;
    private const int LevelsPerSkill = 3;

    /// <summary>In percent.</summary>
    public static int GetAttackBonus(int level, int rarity) => level < 2 ? 0 : rarity * BonusPerRarity * (level - 1);

    /// <summary>In percent.</summary>
    public static int GetHpBonus(int level, int rarity) => GetAttackBonus(level, rarity);

    /// <summary>What each level after the first adds, as a fraction.</summary>
    public static float GetLevelAttackBonusRate(int rarity) => rarity * 0.1f;

    public static float GetLevelHealthBonusRate(int rarity) => GetLevelAttackBonusRate(rarity);

    /// <summary>1 for a hero who has not grown.</summary>
    public static float GetLevelStatMultiplier(int level, int rarity) => 1 + GetLevelBonusRate(level, rarity);

    public static float GetLevelAttackMultiplier(int level, int rarity) => GetLevelStatMultiplier(level, rarity);

    public static float GetLevelHealthMultiplier(int level, int rarity) => GetLevelStatMultiplier(level, rarity);

    /// <summary>What the levels of one of the player's heroes add to his attack and health, as a fraction.</summary>
    public static float GetLevelBonusRate(int heroId) => GetLevelBonusRate(HeroManager.Instance.GetHeroLevelAndExp(heroId).Level, GetRarity(heroId));

    public static int GetRarity(int heroId) => CsvConfigManager.GetConfig<CsvHero>(heroId)?.Rarity ?? 1;

    /// <summary>His numbers before anything is added.</summary>
    public static CsvRole? GetRole(int heroId) =>
        CsvConfigManager.GetConfig<CsvHero>(heroId) is { } row ? CsvConfigManager.GetConfig<CsvRole>(row.RoleId) : null;

    public static int GetHeroSkillId(int heroId) => heroId * 10 + 1;

    /// <param name="index">From 0; each comes with a higher level.</param>
    public static int GetExtraSkillId(int heroId, int index) => heroId * 10 + 2 + index;

    /// <summary>The level at which a hero learns one of his further skills.</summary>
    public static int GetExtraSkillLevel(int index) => (index + 1) * LevelsPerSkill;

    private static float GetLevelBonusRate(int level, int rarity) => level < 2 ? 0 : GetLevelAttackBonusRate(rarity) * (level - 1);
}
