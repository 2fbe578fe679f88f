/*
 * Checks that the build finds pictures, rows and values that nothing uses. Something counts as
 * used when code, an object, a scene or another table leads to it, and kept.txt excuses the rest.
 * Each test writes tables and scraps of code beside the content, with some entries reached in
 * different ways and some not at all, and expects only the latter to be named.
 */
namespace Content.Tests;

public sealed class LooseEndsTests : IDisposable
{
    private readonly ContentTrial _trial = new();

    public void Dispose() => _trial.Dispose();

    [Fact]
    public void A_build_fails_for_what_nothing_leads_to_unless_it_is_kept_on_purpose()
    {
        // Each picture but the last has another way to be used: a string in code, a string with a
        // number put in, an object, a scene and kept.txt.
        _trial.Write("art/sprites.txt", "coded : square\nstep_1 : square\nshown : square\npainted : square\nkept : square\nloose : square");
        _trial.Write("art/scenes.txt", "scene land\nput painted 0 0 10");
        _trial.Write("objects/Thing.xml", """<Object at="0 0"><SpriteRenderer sprite="shown"/></Object>""");
        _trial.Write("tables/CsvReward.csv", "ID,ItemList\nint,int[][]\n7,\n8,\n9,\n");
        _trial.Write("tables/CsvShop.csv", "ID,RewardId\nint,int\n1,7\n");
        _trial.Write("tables/CsvMonster.csv", "ID,Health,Defense,Attack,AttackRange\nint,float,float,float,float\n1,5,0,5,\n2,5,50,5,\n");
        _trial.Write("kept.txt", "kept gone CsvMonster.Attack : for later");
        _trial.Write("../src/Game/Thing.cs", """
            class Thing { string[] names = ["coded", $"step_{1}", "land", "Thing"]; int reward = 8; float health = GetConfig<CsvMonster>()[0].Health; }
            class CsvMonster { public float Defense { get; set; } }
            """);
        _trial.Write("../src/Game/Shop.cs", "class Shop { Thing thing; }");
        // Lines about components, screens and the shop are left out, as this small trial has loose
        // ends there that are not meant here.
        Assert.Equal(
            [
                "art/sprites.txt:6: Nothing leads to the picture 'loose'. Use it, take it away, or say in kept.txt why it stays.",
                "kept.txt:1: 'gone' is in use or gone. Take it off this list.",
                "tables/CsvMonster.csv:4: No code reads 'CsvMonster.Defense', so this value does nothing. Take it away, or say in kept.txt why it stays.",
                "tables/CsvReward.csv:5: Nothing leads to the row 'CsvReward/9'. Use it, take it away, or say in kept.txt why it stays.",
            ],
            _trial.Build().Where(static line => !line.Contains("component") && !line.Contains("screen") && !line.Contains("CsvShop")));
    }

    /// <summary>The numbers of all boosts stand in the tables of their kinds, battles go through all rows, and the bench does what it likes.</summary>
    [Fact]
    public void A_boost_needs_somebody_who_gives_it_and_a_shot_somebody_who_fires_it()
    {
        _trial.Write("kept.txt", "");
        // Of those in a battle's price, a piece of gear, a skill, a talent and the code.
        _trial.Write("tables/CsvBuff.csv", "ID,BuffType,ReplaceBuff\nint,int,int\n103,100,\n20016,,\n10250,,\n30005,,\n20014,,\n2,,\n20021,,\n20023,,20021\n");
        _trial.Write("tables/CsvItem.csv", "ID,ExtraBuffs\nint,int[]\n2102,[20016]\n");
        _trial.Write("tables/CsvHero.csv", "ID\nint\n7001\n");
        // Skill 70011 belongs to hero 7001, whose number it begins with, so it and its boost 10250
        // are in use. There is no hero for 70991.
        _trial.Write("tables/CsvSkill.csv", "ID,BuffId1\nint,int\n70011,10250\n70991,\n");
        _trial.Write("tables/CsvAbilityTree.csv", "ID,AbilityType\nint,int\n1,5\n");
        _trial.Write("tables/CsvAbilityNode.csv", "ID\nint\n5\n");
        _trial.Write("tables/CsvBullet.csv", "ID\nint\n7\n8\n");
        // The number is a constant here and is given in the other half of the class, so the check
        // has to follow the name across both files.
        _trial.Write("../src/Game/Gifts.cs", "class Gifts { const int ForAll = 20014; int pick = (int)BuffCSVID.AddSomeTypeTowerAttack; }");
        _trial.Write("../src/Game/Gifts.Give.cs", "class Gifts { void Give() => BuffManager.CsvIdToBuff(ForAll); }");
        // These numbers only sort boosts into kinds. Nobody gives a boost here, so 20021 and 20023
        // stay loose, and that 20023 replaces 20021 does not help either of them.
        _trial.Write("../src/Game/Kinds.cs", "class Kinds { object table = new() { [20021] = 8, [20023] = 8 }; }");
        _trial.Write("../src/Game/Staff.cs", "class Staff { const int Bullet = 7; }");
        // Reading all rows counts as a use of heroes, items and talents, but not of boosts, which
        // somebody must give.
        _trial.Write("../src/Game/Lists.cs", "class Lists { object all = (Rows<CsvBuff>(), Rows<CsvHero>(), Rows<CsvItem>(), Rows<CsvAbilityTree>()); }");
        // Code of the bench does not count: it reads all bullets and gives 20021, and still bullet
        // 8 and that boost are named.
        _trial.Write("../src/Bench/Fight.cs", "class Fight { object all = GetConfig<CsvBullet>(), boost = BuffManager.CsvIdToBuff(20021); }");
        // Takes the name between the first two quotes of each line, such as CsvBullet/8.
        Assert.Equal(
            ["CsvBuff/20021", "CsvBuff/20023", "CsvBullet/8", "CsvSkill/70991"],
            _trial.Build().Where(static line => line.Contains("to the row")).Select(static line => line.Split('\'')[1]));
    }
}
