/*
 * Checks the hero figures shown outside battle by formatting six of them and comparing one joined
 * string. The constructor resets the static services, loads the tables and only then initialises
 * the inventory and ability managers. Each case sets a player with a level, a weapon, a statue and
 * talents, then calls the calculators, which read that shared player. Two smaller theories cover
 * invalid attack speeds and the rounding of percentages.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class HeroNumbersTests
{
    private const int Hero = 7001;
    private const int Sword = 2101;
    private const int Bow = 2501;

    public HeroNumbersTests()
    {
        StaticServices.Reset();
        TestTables.Load(
            ("CsvHero", "ID,Rarity,RoleId\nint,int,int\n7001,2,7\n"),
            ("CsvRole", "ID,Health,CriticalChance,CriticalDamage\nint,int,int,int\n7,500,5,150\n"),
            ("CsvItem", "ID,Type,RarityType,WeaponAtkType,AttackInterval,Range\nint,int,int,int,float,float\n2101,2,1,1,0.8,2.5\n2501,2,1,2,0.5,8\n12001,12,1,0,0,0\n"),
            // Attack points, then percents: attack, health, attack speed, critical damage.
            ("CsvBaseValueTemplate", "ID,Type,BaseValue,QualityBonus\nint,int,float,int[]\n1,1,100,[0]\n1002,2,0,[20]\n1004,7,0,[99]\n1010,10,0,[25]\n1009,9,0,[25]\n4,4,0,[10]\n"),
            ("CsvAbilityTree", "ID,ParentNode,AbilityType,AbilityLevel\nint,int,int,int\n1,0,100,0\n2,1,11,1\n3,1,3,1\n"),
            ("CsvAbilityNode", "ID,Value_1\nint,float\n11,10\n3,50\n"),
            ("CsvBuff", "ID\nint\n30011\n30003\n"));
        InventoryManager.Instance.Init();
        AbilityManager.Instance.Init();
    }

    /// <summary>
    /// In the first case attack is 100 * (1 + 0.2 weapon + 0.1 talent + 0.4 level) = 170, and
    /// health is 500 * (1 + 0.1 statue + 0.4 level) = 750. Speed is 1 / 0.8 * 1.25 = 1.5625, shown
    /// as 1.6, and critical damage is 150 + 25. At level 1 the 0.4 falls away, which leaves 130 and
    /// 550.
    /// </summary>
    [Theory]
    [InlineData(3, Sword, "170 1.6 3 750 175% 0%", 2)]
    [InlineData(1, Sword, "130 1.6 3 550 175% 0%", 2)]
    // Talents for one sort of weapon multiply with all the rest.
    [InlineData(3, Sword, "255 1.6 3 750 175% 0%", 2, 3)]
    [InlineData(3, Bow, "170 2.5 8 750 175% 0%", 2, 3)]
    [InlineData(3, 0, "0 1.0 0 750 150% 0%", 2, 3)]
    public void A_heros_numbers_follow_from_level_weapon_statue_and_talents(int level, int weapon, string numbers, params int[] talents)
    {
        UserManager.SetUserData(new CustomUser
        {
            hero = [new MsgHero { id = Hero, level = level, in_use = 1 }],
            ability = [1, .. talents],
            equip = weapon == 0 ? [] : [new Equip { id = 1, tid = weapon, in_use = 1, level = 1, rarity = 1, buff_id = 1, equip_skill = [1002, 1004, 6010, 1010, 1009] }],
            statue = [new Statue { id = 2, tid = 12001, pos = 1, rarity = 1, buff_id = 4 }],
        });
        string[] named =
        [
            HeroOutGameAttackCalculator.FormatAttackText(Hero),
            HeroOutGameAttackSpeedCalculator.FormatAttacksPerSecondText(HeroOutGameAttackSpeedCalculator.CalculateAttacksPerSecond()),
            HeroOutGameWeaponStats.FormatAttackRangeText(),
            HeroOutGameHealthCalculator.FormatHealthText(Hero),
            HeroOutGameCritDamageCalculator.FormatCritDamageText(Hero, 0),
            HeroOutGameCritRateCalculator.FormatCritRateText(0),
        ];
        Assert.Equal(numbers, string.Join(' ', named));
    }

    /// <summary>
    /// A boost of -1 would stop the attacks, -1.5 would make the rate negative, and an interval of
    /// 0 would divide by zero. All three give 1.
    /// </summary>
    [Theory]
    [InlineData(0.8f, 0.25f, 1.5625f)]
    [InlineData(0.8f, -1, 1)]
    [InlineData(0.8f, -1.5f, 1)]
    [InlineData(0, 0.25f, 1)]
    public void Numbers_that_make_no_sense_count_as_one_blow_a_second(float interval, float boost, float blows) =>
        Assert.Equal(blows, HeroOutGameAttackSpeedCalculator.CalculateAttacksPerSecond(interval, boost));

    /// <summary>
    /// These fractions are exact in binary, so 12.5 and 37.5 are true ties: one goes down to 12,
    /// the other up to 38.
    /// </summary>
    [Theory]
    [InlineData(0.125f, 0, "12%")]
    [InlineData(0.375f, 0, "38%")]
    [InlineData(0.125f, 2, "12.5%")]
    public void Percentages_round_to_the_even_neighbour_and_end_without_zeros(float fraction, int decimals, string text) =>
        Assert.Equal(text, UiHeroAttribute.FormatPercent(fraction, decimals));
}
