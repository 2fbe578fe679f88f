/*
 * Compares the hall's texts for attack, attack speed, range and critical hits, and its health
 * value, with what the hero's unit holds once a battle has begun. Both sides read the one account
 * set through UserManager, so it must be in place before the hall's calculators are asked and
 * before Begin. Somebody builds that account from a seeded Random, which gives a row the same
 * equipment on each run.
 */
using Game;
using MessageStruct;

namespace Battle.Tests;

/// <summary>What the hall names as a hero's numbers against what he has in the battle that follows.</summary>
public sealed class HeroNumbersTests
{
    /// <summary>
    /// One of these takes the first place in the equip list, which gets the fixed buff_id 101; the
    /// places after it draw theirs from MainAffixes.
    /// </summary>
    private static readonly int[] Weapons = [2100, 2102, 2301, 2302, 2402, 2602];
    private static readonly int[] MainAffixes = [1, 2, 3, 4, 5, 6, 7, 8, 19, 20];

    [Theory]
    [InlineData(7001, 1)]
    [InlineData(7004, 2)]
    [InlineData(7005, 12)]
    [InlineData(7012, 50)]
    [InlineData(7014, 7)]
    [InlineData(7006, 3)]
    public void A_hero_fights_with_the_numbers_that_the_hall_names(int hero, int level)
    {
        // Skills come on top in the battle, and the hall says so in words.
        Field field = new([.. Field.Waves("1 60 1 5 11 1 1 20 1"), ("CsvSkill", "ID\nint")]);
        UserManager.SetUserData(Somebody(new Random(hero), hero, level));
        string[] named =
        [
            HeroOutGameAttackCalculator.FormatAttackText(hero),
            HeroOutGameAttackSpeedCalculator.FormatAttacksPerSecondText(HeroOutGameAttackSpeedCalculator.CalculateAttacksPerSecond()),
            HeroOutGameWeaponStats.FormatAttackRangeText(),
            HeroOutGameCritDamageCalculator.FormatCritDamageText(hero, 0),
            HeroOutGameCritRateCalculator.FormatCritRateText(0),
        ];
        // Taken as a double before the battle starts. The unit's health may be up to 1 lower, and
        // the -0.01 leaves room for floating-point error.
        var health = HeroOutGameHealthCalculator.CalculateMaxHealth(hero).ToDoubleClamped();
        field.Run.Begin(Field.Stage, seed: 1);
        var unit = RoleManager.Instance.m_unit!;
        // Same order as in the hall's list. The comparison is of shown text, so a crit rate of
        // 0.05 must read "5%" and differences below the shown digits pass.
        Assert.Equal(
            [unit.Attack.ToPlainIntegerString(), $"{unit.AttackSpeed:F1}", $"{unit.AttackRange:0}", $"{unit.CritDamage * 100:0}%", $"{unit.CritRate * 100:0}%"],
            named);
        // A battle rounds it down.
        Assert.InRange(health - unit.MaxHealthBig.ToDoubleClamped(), -0.01, 1);
    }

    /// <summary>Somebody with things, a statue and talents of all sorts.</summary>
    private static CustomUser Somebody(Random chance, int hero, int level) => new()
    {
        name = "Test",
        user_id = 7,
        scratch = [],
        item = [],
        tower = [],
        hero = [new MsgHero { id = hero, level = level, in_use = 1 }],
        ability = [1, .. Enumerable.Range(101, 25).Where(_ => chance.Next(3) > 0)],
        equip = [.. new[] { One(chance, Weapons), 3101, 4101, 5101, 11101 }.Select((tid, place) => new Equip
        {
            id = place + 1, tid = tid, in_use = 1, level = chance.Next(1, 60), rarity = chance.Next(1, 9),
            buff_id = place == 0 ? 101 : One(chance, MainAffixes), equip_skill = [chance.Next(1001, 1004), 1004, 6010, chance.Next(1005, 1012)],
        })],
        statue =
        [
            new Statue
            {
                // Next leaves out its upper bound, so level runs from 0 to 8 and rarity from 1 to
                // 8.
                id = 9, tid = 12001, pos = 1, level = chance.Next(0, 9), rarity = chance.Next(1, 9), buff_id = One(chance, MainAffixes),
                statue_skill = [new StatueSkill { skill_id = 2, up_random_value = [1.5f, 2] }, new StatueSkill { skill_id = 4 }],
            },
        ],
    };

    private static int One(Random chance, int[] ids) => ids[chance.Next(ids.Length)];
}
